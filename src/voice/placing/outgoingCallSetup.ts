import { isTerminalCallStatus, type LiveCallRecord } from '@/domain';
import { legHasEnded, legIsOver, type VoiceState } from '@/native';
import { isCallEndMissing } from '../ending/endFailures';
import type { ServerStep } from '../ending/hangUpAndEnd';
import { settle } from '../settlement';
import { createMissingCallCheck, type MissingCallCheck } from './missingCallCheck';
import { createSharedEndRequest, type SharedEndRequest } from './sharedEndRequest';

export type SetupWatchOptions = {
  callId: string;
  /** The account that the call was placed for is still shown. */
  isCurrentAccount(): boolean;
  end: ServerStep;
  /** The call is gone for certain: clear what the dial left behind. */
  release(): void;
  /** Another call had taken the device and is over now; the state names that other call. */
  restoreAfterReplacement?(state: VoiceState): void;
  /** The leg was lost before the service confirmed the call. */
  finish(state: VoiceState, canceled: boolean): void;
  /** The owner has ended the call, and its leg is over: the service may take longer to say so. */
  hungUp(): void;
};

type Leg = { endVoice(sid: string): Promise<void>; getVoiceState(): Promise<VoiceState> };

export type SetupAttempt = {
  end: ServerStep;
  /** The owner has ended the call, and the dial is the first to know. */
  cancel(): void;
  isCanceled(): boolean;
  isEndConfirmed(): boolean;
  isCurrent(): boolean;
  /** After an end that was sent and answered "call_not_found". Gives whether the call was released. */
  releaseMissing(failure: unknown, sent: boolean, leg: Leg): Promise<boolean>;
};

export type OutgoingCallSetup = {
  /** Replaces the call that was watched before. */
  watch(options: SetupWatchOptions): SetupAttempt;
  /** The owner ends the call. Gives the step that does so, also when it is repeated, if it is the watched one. */
  cancel(callId: string): ServerStep | undefined;
  /** Whether the setup keeps this state from the active call. Only the dial's own read names a call. */
  follow(state: VoiceState, callId?: string): boolean;
  reconcileServerCalls(calls: readonly Pick<LiveCallRecord, 'id' | 'status'>[]): void;
  /** While it holds a call, no other can be placed. */
  holds(callId?: string): boolean;
  reset(): void;
};

type Watch = SetupWatchOptions & {
  request: SharedEndRequest;
  nativeSeen?: boolean;
  nativeConnected?: boolean;
  serverConnected?: boolean;
  endConfirmed?: boolean;
  ending?: boolean;
  canceled?: boolean;
  replacement?: { sid: string; invitationId?: string };
  missing?: MissingCallCheck;
};

/** Watches one direct call until phone and service agree that it is connected, or that it is over. */
export function createOutgoingCallSetup(): OutgoingCallSetup {
  let watched: Watch | undefined;

  const shown = () => (watched?.isCurrentAccount() ? watched : undefined);

  async function releaseMissing(watch: Watch, leg: Leg): Promise<boolean> {
    const isCurrent = () => shown() === watch;
    if (!isCurrent()) return false;
    const hangUp = await settle(() => leg.endVoice(watch.callId));
    if (hangUp.status === 'rejected' || !isCurrent()) return false;
    const release = () => {
      watched = undefined;
      watch.release();
    };
    watch.missing ??= createMissingCallCheck({ getState: leg.getVoiceState, isCurrent, release });
    return watch.missing.check();
  }

  function followOwnLeg(watch: Watch, state: VoiceState, readByDial: boolean): boolean {
    const connected = state.status === 'connected';
    const over = legIsOver(state.status);
    if (state.sid && !over) watch.nativeSeen = true;
    if ((watch.canceled && connected) || ((watch.nativeSeen || readByDial) && over)) {
      watch.ending = true;
      watch.finish(state, watch.canceled ?? false);
      return true;
    }
    if (connected) watch.nativeConnected = true;
    if (connected && watch.serverConnected) watched = undefined;
    return false;
  }

  return {
    watch(options) {
      const watch: Watch = { ...options, request: createSharedEndRequest(options.end) };
      watched = watch;
      return {
        end: endStep(watch),
        cancel: () => void (watch.canceled = true),
        isCanceled: () => watch.canceled ?? false,
        isEndConfirmed: () => watch.endConfirmed ?? false,
        isCurrent: () => shown() === watch,
        releaseMissing: async (failure, sent, leg) =>
          sent && isCallEndMissing(failure) && releaseMissing(watch, leg),
      };
    },

    cancel(callId) {
      if (watched?.callId !== callId) return undefined;
      const watch = watched;
      watch.canceled = true;
      return (onSent) => {
        watch.request.allowRestart();
        return endStep(watch)(onSent);
      };
    },

    follow(state, callId) {
      const watch = (watched = shown());
      if (!watch) return false;
      watch.missing?.follow(state);
      if (restoreAfterReplacement(watch, state)) return true;
      if (callId === undefined && state.status !== 'unknown' && isOfAnotherCall(watch, state))
        return false;
      const isOwnLeg = state.sid ? state.sid === watch.callId : state.status !== 'connected';
      if (isOwnLeg && watch.canceled && legHasEnded(state.status)) watch.hungUp();
      if (watch.ending || !isOwnLeg) return true;
      return followOwnLeg(watch, state, callId === watch.callId);
    },

    reconcileServerCalls(calls) {
      const watch = shown();
      const call = watch && calls.find(({ id }) => id === watch.callId);
      if (!watch || !call) return;
      watch.serverConnected = call.status === 'in-progress';
      watch.endConfirmed = isTerminalCallStatus(call.status);
      const agreed = watch.nativeConnected && watch.serverConnected;
      if (watch.endConfirmed || (agreed && !watch.ending && !watch.canceled)) watched = undefined;
    },

    holds(callId) {
      const watch = shown();
      return watch !== undefined && (callId === undefined || callId === watch.callId);
    },

    reset() {
      watched = undefined;
    },
  };
}

function endStep(watch: Watch): ServerStep {
  return (onSent) => {
    watch.ending = true;
    return watch.request.join(onSent);
  };
}

/** A state that names nothing else is taken for that of the call that came last. */
function isOfReplacement({ replacement }: Watch, { sid, invitationId }: VoiceState): boolean {
  return (
    replacement !== undefined &&
    (!sid || sid === replacement.sid) &&
    (!invitationId || invitationId === replacement.invitationId)
  );
}

function restoreAfterReplacement(watch: Watch, state: VoiceState): boolean {
  if (!watch.restoreAfterReplacement) return false;
  if (!legIsOver(state.status) || !isOfReplacement(watch, state)) return false;
  const { replacement } = watch;
  watch.replacement = undefined;
  watch.restoreAfterReplacement({ ...state, ...replacement });
  return true;
}

/** Also keeps note of which other call has taken the device. */
function isOfAnotherCall(watch: Watch, state: VoiceState): boolean {
  const { sid, invitationId, status } = state;
  if (!sid) return legHasEnded(status) && isOfReplacement(watch, state);
  const isWatched = sid === watch.callId;
  if (legIsOver(status)) return !isWatched && legHasEnded(status);
  watch.replacement = isWatched ? undefined : { sid, ...(invitationId && { invitationId }) };
  return !isWatched;
}
