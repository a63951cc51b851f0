/*
 * Checks that losing the network again ends the wait for `onOfflineOver`.
 */
import { simulatedPhone } from '@/platform/simulated/phone';
import { onOfflineOver } from './onceOnline';

jest.useFakeTimers();

test('a phone that is offline again has not come back', () => {
  const { network } = simulatedPhone;
  const over = jest.fn();
  const stop = onOfflineOver(over);
  network.set('NONE');
  network.set('WIFI');
  // Halfway through the 4000 ms the timer is dropped, so even a minute later nothing is called.
  jest.advanceTimersByTime(2000);
  network.set('NONE');
  jest.advanceTimersByTime(60_000);
  expect(over).not.toHaveBeenCalled();
  network.set('CELLULAR');
  jest.advanceTimersByTime(4000);
  expect(over).toHaveBeenCalledTimes(1);
  stop();
});
