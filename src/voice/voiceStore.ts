import type { VoiceState } from '@/native';

/** The app places and takes no calls yet, so its voice is always idle. */
const idle: VoiceState = { status: 'idle' };

/** Calls the listener at once with the current state, and with every one after it. */
export function subscribeVoiceState(listener: (state: VoiceState) => void): () => void {
  listener(idle);
  return () => {};
}

export async function retrySystemCallEnd(_systemCallId: string): Promise<void> {
  throw new Error('The call is no longer available.');
}

/** Closes the voice session; never fails. */
export async function disposeVoice(): Promise<void> {}
