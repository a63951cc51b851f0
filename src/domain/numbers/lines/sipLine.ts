import { taggedError } from '../../base/taggedError';
import { sendOnce, type SentStepsStore, wasSent } from '../sentSteps';

const steps = [
  'inbound',
  'inbound-headers',
  'outbound',
  'dispatch',
  'dispatch-media',
  'carrier',
] as const;
export type SipLineStep = (typeof steps)[number];

export type SipLineState = {
  readonly sent: readonly SipLineStep[];
  /** All steps were found in place in one pass. */
  readonly ready: boolean;
};

export type SipLineStore = SentStepsStore<SipLineStep, SipLineState> & {
  /** Whether the service may still change this line at the provider. */
  readonly authorized: () => Promise<boolean>;
  readonly publish: () => Promise<void>;
  readonly inspect: (step: SipLineStep) => Promise<boolean>;
  readonly prepare: (step: SipLineStep) => Promise<void>;
  /** Any failure but `SipLineNotDispatched` leaves open whether the step left. */
  readonly dispatch: (step: SipLineStep) => Promise<void>;
};

export class SipLineNotDispatched extends taggedError('SipLineNotDispatched')<object> {}

export class SipLineUnconfirmed extends taggedError('SipLineUnconfirmed')<{
  step: SipLineStep;
  message: string;
}> {}

/**
 * Sets up calls on a line at the provider, sending only what is missing and nothing twice. Throws
 * `SipLineUnconfirmed` for the first step that the provider doesn't show.
 */
export async function provisionSipLine(store: SipLineStore): Promise<SipLineState> {
  for (const step of steps) {
    if (await isInPlace(store, step).catch(() => false)) continue;
    throw new SipLineUnconfirmed({
      step,
      message: 'Line setup is unconfirmed. Reconcile its provider state before retrying.',
    });
  }
  const ready = { ...store.load(), ready: true };
  store.save(ready);
  return ready;
}

async function isInPlace(store: SipLineStore, step: SipLineStep): Promise<boolean> {
  if (!(await store.authorized())) return false;
  if (step === 'carrier') await store.publish();
  if (await store.inspect(step)) return true;
  if (wasSent(store, step)) return false;
  await store.prepare(step);
  const notReady = {
    ...store,
    save: (state: SipLineState) => store.save({ ...state, ready: false }),
  };
  const left = await sendOnce(
    notReady,
    step,
    async () => {
      const authorized = await store.authorized().catch(() => false);
      if (!authorized) throw new SipLineNotDispatched({});
      await store.dispatch(step);
    },
    (failure) => failure instanceof SipLineNotDispatched,
  );
  return left && store.inspect(step);
}
