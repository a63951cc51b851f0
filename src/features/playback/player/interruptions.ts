import { legIsOver } from '@/native';
import { onEarphonesRemoved } from '@/platform/earphones';
import { onAppStateChange } from '@/platform/foreground';
import { subscribeVoiceState } from '@/voice';

/**
 * Hears when the owner leaves the app or takes the earphones off, and when a call begins on this
 * device: once, for a recording may be played during the call. The function that comes back ends
 * the listening.
 */
export function onInterruption(listener: () => void): () => void {
  let inCall: boolean | undefined;
  const stops = [
    onEarphonesRemoved(listener),
    onAppStateChange((state) => {
      if (state === 'background') listener();
    }),
    subscribeVoiceState(({ status }) => {
      // Of a state that couldn't be read nothing is known, a new call least of all.
      if (status === 'unknown') return;
      const begins = inCall === false && !legIsOver(status);
      inCall = !legIsOver(status);
      if (begins) listener();
    }),
  ];
  return () => stops.forEach((stop) => stop());
}
