/*
 * Checks which calls are followed and, on a fake clock, when the reads for a followed call take
 * place.
 */
import { needsLiveRefresh, startLiveCallRefresh } from './liveCallRefresh';

test.each([
  [{ mode: 'direct' }, true],
  [{ mode: 'delegate', participation: 'device_ringing' }, true],
  [{ mode: 'delegate', participation: 'assistant_active' }, false],
] as const)('a call that is %j is followed: %s', (call, followed) => {
  expect(needsLiveRefresh(call)).toBe(followed);
});

test('it reads every two seconds, waits for a busy service, and ends with the call', async () => {
  jest.useFakeTimers({ now: 0 });
  // The second read fails with a wait of 30 seconds, so the third comes at 4000 + 30,000 = 34,000.
  // That one's failure names no wait, and the next read follows after the usual 2000.
  const failures = [undefined, { status: 503, retryAfter: '30' }, { status: 503 }];
  const times: number[] = [];
  const stop = startLiveCallRefresh(async () => {
    const failure = failures[times.push(Date.now()) - 1];
    if (times.length === 4) stop();
    if (failure) throw failure;
  });
  await jest.advanceTimersByTimeAsync(100_000);
  expect(times).toEqual([2000, 4000, 34_000, 36_000]);
  jest.useRealTimers();
});
