import type { WorkspaceReadOutcome } from '@/data';
import { positivelyObservedNumberPurchases } from '@/domain';
import { createClientPublication } from '@/state';
import type { SourcePhase } from '../../session/personalWorkspaceSource';

/** A purchase that left the device and whose outcome never came back. */
export type NumberPurchaseCheck = { number: string; checking: boolean; message: string };

export type PublishedPurchaseChecks = {
  phase: SourcePhase | null;
  owner: string;
  checks: readonly NumberPurchaseCheck[];
};

type CheckHost = { isCurrent(phase: SourcePhase | null): boolean; publish(): void };

/** One look for an order. It runs until it has its outcome, and may leave a sentence behind. */
type Check = { phase: SourcePhase; running?: Promise<WorkspaceReadOutcome>; message?: string };

/** Made anew each time a number is recorded, so that checks of an earlier purchase stop counting. */
type Observation = { check?: Check };

const outcomeMessages: Partial<Record<WorkspaceReadOutcome['_tag'], string>> = {
  Accepted: 'Order status is still unconfirmed. Check again later.',
  Failed: 'Could not check the order. Check again.',
};

export type NumberPurchaseChecks = ReturnType<typeof createNumberPurchaseChecks>;

export function createNumberPurchaseChecks() {
  const accounts = new Map<string, Map<string, Observation>>();
  const presentation = createClientPublication<PublishedPurchaseChecks>({
    phase: null,
    owner: '',
    checks: [],
  });

  function unconfirmed(accountId: string): Map<string, Observation> {
    const numbers = accounts.get(accountId) ?? new Map<string, Observation>();
    accounts.set(accountId, numbers);
    return numbers;
  }

  /** Only seeing the order or its line settles a purchase: one that is missing may still be on its way. */
  function check(
    host: CheckHost,
    phase: SourcePhase | null,
    number: string,
  ): Promise<WorkspaceReadOutcome> {
    const publisher = phase?.getPublisher();
    if (!phase || !publisher || !host.isCurrent(phase))
      return Promise.resolve({ _tag: 'Disposed' });
    const numbers = unconfirmed(phase.accountId);
    const observation = numbers.get(number);
    if (!observation) return Promise.resolve({ _tag: 'Superseded' });
    const earlier = observation.check;
    if (earlier?.phase === phase && earlier.running) return earlier.running;

    const started: Check = { phase };
    observation.check = started;
    const task = publisher.readAfterCommand((workspace) => {
      const counts = host.isCurrent(phase) && numbers.get(number)?.check === started;
      if (counts && positivelyObservedNumberPurchases(workspace).has(number)) {
        numbers.delete(number);
      }
    });
    started.running = task.result
      .then((read): WorkspaceReadOutcome => {
        const outcome = host.isCurrent(phase)
          ? task.requalify(read)
          : { _tag: 'Disposed' as const };
        started.message = outcomeMessages[outcome._tag];
        return outcome;
      })
      .finally(() => {
        started.running = undefined;
        if (observation.check === started) host.publish();
      });
    host.publish();
    return started.running;
  }

  return {
    presentation,
    check,

    unknownNumbers: (accountId: string) => new Set(unconfirmed(accountId).keys()),

    remember(accountId: string, number: string): void {
      unconfirmed(accountId).set(number, {});
    },

    publish(phase: SourcePhase | null, owner: string): void {
      const checks = [...unconfirmed(owner)].map(([number, observation]) => {
        const last = observation.check?.phase === phase ? observation.check : undefined;
        return {
          number,
          checking: last?.running !== undefined,
          message: last?.message ?? 'Order status is unconfirmed.',
        };
      });
      presentation.publish({ phase, owner, checks });
    },
  };
}
