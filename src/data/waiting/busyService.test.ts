/*
 * Checks how long a busy answer holds reads back, and that deadlines are kept per key.
 */
import { busyRetryAfterMs, createBusyDeadlines } from './busyService';

const busy = (retryAfter: string) => ({ status: 503, retryAfter });

// Blanks are trimmed and 120 s are cut to 60; a date, or any status but 503, asks for nothing.
test.each([
  [busy(' 5 '), 5000],
  [busy('120'), 60_000],
  [busy('Wed, 21 Oct 2026 07:28:00 GMT'), undefined],
  [{ status: 429, retryAfter: '5' }, undefined],
  [null, undefined],
])('%j asks for %s ms', (error, wait) => {
  expect(busyRetryAfterMs(error)).toBe(wait);
});

test('a key is read only after its latest deadline', async () => {
  jest.useFakeTimers({ now: 0 });
  const deadlines = createBusyDeadlines();
  const { signal } = new AbortController();
  await expect(deadlines.read('family', signal, () => Promise.reject(busy('2')))).rejects.toEqual(
    busy('2'),
  );
  // One second ends before the noted two, so the deadline stays at 2000. The other key has none
  // and runs at 0.
  deadlines.note('family', busy('1'));
  const reads = ['family', 'business'].map((key) =>
    deadlines.read(key, signal, async () => Date.now()),
  );
  await expect(deadlines.read('family', AbortSignal.abort('Left.'), async () => 0)).rejects.toBe(
    'Left.',
  );
  await jest.runAllTimersAsync();
  expect(await Promise.all(reads)).toEqual([2000, 0]);
});
