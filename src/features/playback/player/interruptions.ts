import { voiceCallActive } from '@/native';
import { onAppStateChange } from '@/platform/foreground';
import { subscribeVoiceState } from '@/voice';

/**
 * Hears when the owner leaves the app, and when a call begins on this device: once, for a recording
 * may be played during the call. The function that comes back ends the listening.
 */
export function onInterruption(listener: () => void): () => void {
  let inCall: boolean | undefined;
  const stopApp = onAppStateChange((state) => {
    if (state === 'background') listener();
  });
  const stopVoice = subscribeVoiceState(({ status }) => {
    // Of a state that couldn't be read nothing is known, a new call least of all.
    if (status === 'unknown') return;
    const begins = inCall === false && voiceCallActive(status);
    inCall = voiceCallActive(status);
    if (begins) listener();
  });
  return () => {
    stopApp();
    stopVoice();
  };
}
