import type { VoiceState, VoiceStatus } from './contract/voiceState';

const active: readonly VoiceStatus[] = [
  'connecting',
  'ringing',
  'incoming',
  'reconnecting',
  'connected',
];

/** A call is known to be on this device. */
export function voiceCallActive(status: VoiceStatus): boolean {
  return active.includes(status);
}

/** A call may be on this device: a state that couldn't be read counts too. */
export function voiceMayHaveCall(status: VoiceStatus): boolean {
  return status === 'unknown' || voiceCallActive(status);
}

export function voiceCallEnded(status: VoiceStatus): boolean {
  return status === 'ended' || status === 'failed';
}

/** Android holds a call of ours, which may outlive the leg it carried. */
export function holdsSystemCall(state: VoiceState): boolean {
  return state.hasSystemCall === true || state.systemCallId !== undefined;
}

/** Neither a leg nor a system call is left. */
export function voiceShowsNoCall(state: VoiceState): boolean {
  return !voiceMayHaveCall(state.status) && !holdsSystemCall(state);
}

export function voiceBlocksAccountChange(state: VoiceState): boolean {
  return !voiceShowsNoCall(state);
}

export type SystemCallCleanup = 'pending' | 'failed' | null;

/** How it stands with a system call whose leg is over. */
export function systemCallCleanupFor(state: VoiceState): SystemCallCleanup {
  if (!holdsSystemCall(state) || voiceMayHaveCall(state.status)) return null;
  return state.teardownError ? 'failed' : 'pending';
}

/** The call that the phone's system still holds although the app has let go of it. */
export function retainedSystemCallId(state: VoiceState): string | null {
  return (systemCallCleanupFor(state) === 'failed' && state.systemCallId) || null;
}
