import type { VoiceState, VoiceStatus } from './contract/voiceState';

// Android holds a call for a moment after its leg is over. Whether the owner is still in a call is
// therefore asked of the leg, and whether the next one can begin, of the phone.

/** The owner is in no call here. A state that couldn't be read may be one. */
export function legIsOver(status: VoiceStatus): boolean {
  return status === 'idle' || legHasEnded(status);
}

/** The owner is not in that call here, where another one may have begun. */
export function isOutOfCall(callId: string, { sid, status }: VoiceState): boolean {
  return legIsOver(status) || Boolean(sid && sid !== callId);
}

/** There was a leg, while "idle" may also mean that none has begun. */
export function legHasEnded(status: VoiceStatus): boolean {
  return status === 'ended' || status === 'failed';
}

/** The leg is over, and Android has let go of its call too. */
export function phoneIsFree(state: VoiceState): boolean {
  return legIsOver(state.status) && !state.hasSystemCall && state.systemCallId === undefined;
}

export type SystemCallCleanup = 'pending' | 'failed' | null;

/** How it stands with a system call whose leg is over. */
export function systemCallCleanupFor(state: VoiceState): SystemCallCleanup {
  if (phoneIsFree(state) || !legIsOver(state.status)) return null;
  return state.teardownError ? 'failed' : 'pending';
}

/** The call that Android has failed to end, which its owner therefore has to. */
export function keptSystemCallId(state: VoiceState): string | null {
  return (systemCallCleanupFor(state) === 'failed' && state.systemCallId) || null;
}
