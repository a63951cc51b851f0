import { isPlainObject } from '@/domain';
import { parseCallSurfaceActionEvent, type CallSurfaceAction, type CommonModule } from '@/native';
import {
  deferred,
  discarded,
  dropStale,
  isStale,
  type ActionOutcome,
  type ActionVerdict,
} from './actionOutcome';

export type ActionSource = Pick<
  CommonModule,
  'addListener' | 'getPendingCallSurfaceActions' | 'acknowledgeCallSurfaceAction'
>;

type Attempt = {
  /** The subscription that made it. */
  owner: object;
  receivedAt: number;
  outcome: Promise<ActionOutcome>;
  acknowledged?: boolean;
};

/** They outlive a subscription, so that the next one doesn't run a tap again. */
const attemptsByModule = new WeakMap<ActionSource, Map<string, Attempt>>();

/**
 * Runs each tap on the call card at most once. The phone keeps a tap until it is acknowledged, so one
 * may come twice, or long after it was made. `replay` judges again those that had to wait.
 */
export function subscribeCallSurfaceActions(
  native: ActionSource,
  judge: (event: CallSurfaceAction) => ActionVerdict,
  { onError = () => {} }: { onError?(error: unknown): void } = {},
) {
  const attempts = attemptsByModule.get(native) ?? new Map<string, Attempt>();
  attemptsByModule.set(native, attempts);
  const pending = new Map<string, CallSurfaceAction>();
  const delivering = new Set<string>();
  let active = true;
  let generation = 0;

  async function acknowledge(id: string): Promise<boolean> {
    try {
      await native.acknowledgeCallSurfaceAction(id);
      return true;
    } catch (error) {
      onError(error);
      return false;
    }
  }

  async function deliver(raw: unknown): Promise<void> {
    if (!active) return;
    const event = parseCallSurfaceActionEvent(raw);
    if (!event) {
      if (isPlainObject(raw) && typeof raw.id === 'string') await acknowledge(raw.id);
      return;
    }
    if (delivering.has(event.id)) return;
    const began = generation;
    delivering.add(event.id);
    pending.set(event.id, event);
    await settle(event.id, attemptFor(event));
    delivering.delete(event.id);
    if (pending.has(event.id) && generation !== began) await deliver(event);
  }

  function attemptFor(event: CallSurfaceAction): Attempt {
    dropStale(attempts);
    const attempt: Attempt = attempts.get(event.id) ?? {
      owner: pending,
      receivedAt: event.receivedAt,
      outcome: Promise.resolve()
        .then(() => evaluate(event, attempt))
        .catch((cause: unknown) => ({ _tag: 'Unknown', cause })),
    };
    attempts.set(event.id, attempt);
    return attempt;
  }

  async function evaluate(event: CallSurfaceAction, attempt: Attempt): Promise<ActionOutcome> {
    if (!active) return deferred;
    const verdict = isStale(event) ? discarded : judge(event);
    if (verdict._tag !== 'Ready') return verdict;
    // First, so that a crash in the middle of the action can't have it run again.
    attempt.acknowledged = await acknowledge(event.id);
    if (!attempt.acknowledged) return deferred;
    return active ? verdict.execute() : discarded;
  }

  async function settle(id: string, attempt: Attempt): Promise<void> {
    const outcome = await attempt.outcome;
    if (outcome._tag === 'Deferred') {
      if (attempts.get(id) === attempt) attempts.delete(id);
      if (attempt.owner !== pending) generation += 1;
      return;
    }
    pending.delete(id);
    if (outcome._tag === 'Unknown') onError(outcome.cause);
    attempt.acknowledged ||= await acknowledge(id);
  }

  async function deliverInTurn(events: readonly unknown[]): Promise<void> {
    for (const event of events) await deliver(event);
  }

  const listening = native.addListener('onCallSurfaceAction', (raw) => void deliver(raw));
  native.getPendingCallSurfaceActions().then(deliverInTurn).catch(onError);

  function stop(): void {
    active = false;
    listening.remove();
  }
  function replay(): void {
    generation += 1;
    void deliverInTurn([...pending.values()]);
  }
  return Object.assign(stop, { replay });
}
