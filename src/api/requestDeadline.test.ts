/*
 * Checks the three ways a run under a deadline can end: by time, by its caller, or by itself.
 */
import { RequestTimeout, withRequestDeadline } from './requestDeadline';

const never = () => new Promise<never>(() => {});

test('a request that takes too long fails, and is told to stop', async () => {
  let told: AbortSignal | undefined;
  // Passing the signal as `this` only serves to keep it while returning a promise that never
  // settles, like a run that doesn't listen.
  const late = withRequestDeadline(undefined, (signal) => never.call((told = signal)), 5);
  await expect(late).rejects.toEqual(new RequestTimeout());
  expect(told?.aborted).toBe(true);
});

test('a caller that gives up gets its own reason', async () => {
  const caller = new AbortController();
  const given = withRequestDeadline(caller.signal, never);
  caller.abort('enough');
  await expect(given).rejects.toBe('enough');

  const run = jest.fn();
  // The signal is already aborted, so the reason is thrown before the run starts.
  await expect(withRequestDeadline(caller.signal, run)).rejects.toBe('enough');
  expect(run).not.toHaveBeenCalled();
});

test('a result or a failure of its own comes through unchanged', async () => {
  const failure = new TypeError('no network');
  await expect(withRequestDeadline(undefined, async () => 'done')).resolves.toBe('done');
  // A network failure becomes a time-out only once the time is over; this one comes at once and
  // stays as it is.
  await expect(withRequestDeadline(undefined, () => Promise.reject(failure))).rejects.toBe(failure);
});
