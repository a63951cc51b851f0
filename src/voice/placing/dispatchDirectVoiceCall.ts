import { failureMessage, type SyncedCall } from '@/domain';
import { legIsOver, type VoiceState } from '@/native';
import type { OutgoingVoice } from '../device/voiceSession';
import { isCallEndRefused, UNCONFIRMED_CALL_END_MESSAGE } from '../ending/endFailures';
import { ignoreFailure } from '../settlement';

export class OutgoingCallEnded extends Error {
  override name = 'OutgoingCallEnded';

  constructor() {
    super('The call ended before it connected. You can try again.');
  }
}

/** Nothing was placed or created. */
export class OutgoingCallNotDispatched extends Error {
  override name = 'OutgoingCallNotDispatched';

  constructor(cause: unknown) {
    super(failureMessage(cause, 'Could not prepare this call.'), { cause });
  }
}

export type DispatchOptions = {
  prepare(): Promise<OutgoingVoice>;
  authorizeMicrophone(): Promise<void>;
  /** The owner has ended the call during its setup. */
  isCanceled(): boolean;
  /** Has the system show the call; `failed` takes it away again. */
  place(): Promise<{ failed(): Promise<void> }>;
  /** Throws for a call that failed or is uncertain. */
  create(): Promise<SyncedCall>;
  connect(call: SyncedCall): Promise<void>;
  getState(): Promise<VoiceState>;
  /** The leg is up, or on its way. */
  onConnected(call: SyncedCall, state: VoiceState): void;
  /** The leg was over by the time it could be read. */
  onTerminated(call: SyncedCall, state: VoiceState): void;
  endCreated(call: SyncedCall): Promise<void>;
};

/** The order of a direct call. What the service has created is ended again when the device fails. */
export async function dispatchDirectVoiceCall(options: DispatchOptions): Promise<SyncedCall> {
  // First: a prompt that goes with its view is never answered, and would hold the device for good.
  await options.authorizeMicrophone();
  const lease = await options.prepare().catch((cause: unknown) => {
    throw new OutgoingCallNotDispatched(cause);
  });
  try {
    return await dial(options, lease);
  } finally {
    lease.release();
  }
}

async function dial(options: DispatchOptions, lease: OutgoingVoice): Promise<SyncedCall> {
  lease.assertCurrent();
  if (options.isCanceled()) throw new OutgoingCallEnded();

  const placement = await options.place();
  const withdraw = () => placement.failed().catch(ignoreFailure);
  let call: SyncedCall | undefined;
  let state: VoiceState;
  try {
    lease.assertCurrent();
    call = await options.create();
    lease.assertCurrent();
    if (call.mode !== 'direct') {
      // The assistant has it: a placement left on the phone would block every later call.
      await withdraw();
      return call;
    }
    state = await connectLeg(call, options, lease);
  } catch (error) {
    await withdraw();
    if (call) await endCreatedCall(call, options, [error]);
    throw call && options.isCanceled() ? new OutgoingCallEnded() : error;
  }

  if (options.isCanceled()) throw new OutgoingCallEnded();
  if (legIsOver(state.status)) {
    await endCreatedCall(call, options);
    throw new OutgoingCallEnded();
  }
  if (state.error && state.sid === call.id) throw new Error(state.error);
  return call;
}

async function connectLeg(
  call: SyncedCall,
  options: DispatchOptions,
  lease: OutgoingVoice,
): Promise<VoiceState> {
  await lease.connect(() => options.connect(call));
  const state = await options.getState();
  lease.assertCurrent();
  if (state.status === 'failed')
    throw new Error(state.error || 'Zandle could not connect the call.');
  if (legIsOver(state.status)) options.onTerminated(call, state);
  else options.onConnected(call, state);
  return state;
}

async function endCreatedCall(
  call: SyncedCall,
  options: DispatchOptions,
  earlier: unknown[] = [],
): Promise<void> {
  try {
    await options.endCreated(call);
  } catch (cause) {
    if (isCallEndRefused(cause)) throw earlier[0] ?? new OutgoingCallEnded();
    throw new AggregateError([...earlier, cause], UNCONFIRMED_CALL_END_MESSAGE, { cause });
  }
}
