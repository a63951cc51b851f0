import { phoneIsFree, type VoiceState } from '@/native';
import { readVoiceStateSnapshot } from '@/voice';

const RETRY_MS = 1000;

/** A state that can't be read counts as a call: nothing may interrupt one on a guess. */
export const noCallOnDevice = (): Promise<boolean> =>
  readVoiceStateSnapshot().then(phoneIsFree, () => false);

type Voice = {
  getVoiceState(): Promise<VoiceState>;
  subscribeVoiceState(listener: (state: VoiceState) => void): () => void;
};

/** Reports whether the device is free of calls. It says yes only once it has read the device itself. */
export function watchAndroidUpdateCallSafety(
  voice: Voice,
  report: (safe: boolean) => void,
): () => void {
  let phase: 'subscribing' | 'reading' | 'following' | 'stopped' = 'subscribing';
  let callSeen = false;
  let retry: ReturnType<typeof setTimeout> | undefined;

  // What a subscriber is told at once is only what the app remembers.
  const unsubscribe = voice.subscribeVoiceState((state) => {
    const safe = phoneIsFree(state);
    if (phase === 'reading' && !safe) callSeen = true;
    if (phase === 'following' || (phase === 'reading' && !safe)) report(safe);
  });
  phase = 'reading';

  const read = () =>
    voice.getVoiceState().then(
      (state) => {
        if (phase === 'stopped') return;
        phase = 'following';
        report(phoneIsFree(state) && !callSeen);
      },
      () => {
        if (phase !== 'stopped') retry = setTimeout(read, RETRY_MS);
      },
    );
  void read();

  return () => {
    phase = 'stopped';
    clearTimeout(retry);
    unsubscribe();
  };
}
