import { useEffect, useState } from 'react';
import { useAppActive } from '@/platform/foreground';
import { getVoiceState, subscribeVoiceState } from '@/voice';
import { watchAndroidUpdateCallSafety } from './callSafety';

const voice = { getVoiceState, subscribeVoiceState };

/**
 * Two watches, because they err in opposite ways. `voiceSafe` must be proved anew after every return
 * to the app; `voiceBusy` needs a call to be seen, so a download goes on behind the folder picker.
 */
export function useCallSafety(enabled: boolean) {
  const active = useAppActive();
  const [voiceSafe, setVoiceSafe] = useState(false);
  const [voiceBusy, setVoiceBusy] = useState(false);

  useEffect(() => {
    if (!enabled || !active) return undefined;
    const stop = watchAndroidUpdateCallSafety(voice, setVoiceSafe);
    return () => {
      stop();
      setVoiceSafe(false);
    };
  }, [enabled, active]);

  useEffect(
    () =>
      enabled ? watchAndroidUpdateCallSafety(voice, (safe) => setVoiceBusy(!safe)) : undefined,
    [enabled],
  );

  return { voiceSafe: voiceSafe && active, voiceBusy };
}
