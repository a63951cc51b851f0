/*
 * Takes one watcher through a failed read, its retry and live states, and checks what is reported.
 */
import type { VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { watchAndroidUpdateCallSafety } from './callSafety';

test('only a read of the device says "safe", and not over a call that came meanwhile', async () => {
  jest.useFakeTimers();
  const reports: boolean[] = [];
  let tell = (_: VoiceState) => {};
  const stop = watchAndroidUpdateCallSafety(
    {
      getVoiceState: jest
        .fn()
        .mockRejectedValueOnce(new Error('Busy'))
        .mockResolvedValue(leg('idle')),
      subscribeVoiceState(listener) {
        tell = listener;
        // Told while still subscribing, so this busy state is not reported.
        listener(leg('connected'));
        return () => {};
      },
    },
    (safe) => reports.push(safe),
  );
  tell(leg('idle'));
  expect(reports).toEqual([]);
  // Reported at once as false. It also turns the retry's idle read into a second false; only
  // `ended` then gives true.
  tell(leg('incoming'));
  await jest.advanceTimersByTimeAsync(1000);
  tell(leg('ended'));
  stop();
  tell(leg('incoming'));
  expect(reports).toEqual([false, false, true]);
});
