/*
 * Runs the foreground polling on a fake clock that starts at 0, so each expected number is the
 * millisecond of a read. Microtasks stay real, because `readNow` queues its first read as one.
 */
import { startForegroundReads } from './foregroundReads';

beforeEach(() => jest.useFakeTimers({ now: 0, doNotFake: ['queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

type Story = { readNow?: boolean; away?: number; busy?: number; hint?: number; returns?: number };

// In the last row, the read at 5000 gives a hint of 9000. That is longer than the interval, so the
// return at 7000 is ignored and the next read comes at 14,000.
test.each<[string, Story, number[]]>([
  ['each interval', {}, [5000, 10_000, 15_000]],
  ['at once, even in the background', { readNow: true, away: 12_000 }, [0, 15_000]],
  ['on a return, and from there', { returns: 7000 }, [5000, 7000, 12_000]],
  ['only once the service is free', { readNow: true, busy: 8000, returns: 7000 }, [8000, 13_000]],
  ['after a long hint, return or not', { hint: 9000, returns: 7000 }, [5000, 14_000]],
])('it reads %s', async (_, { readNow, away = 0, busy = 0, hint, returns }, times) => {
  const read: number[] = [];
  const stop = startForegroundReads({
    interval: 5000,
    readNow,
    isActive: () => Date.now() >= away,
    busyFor: () => Math.max(0, busy - Date.now()),
    subscribe(onActive) {
      if (returns) setTimeout(onActive, returns);
      return () => {};
    },
    async read() {
      read.push(Date.now());
      if (!hint) throw new Error('A failure stops nothing.');
      return hint;
    },
  });
  await jest.advanceTimersByTimeAsync(16_000);
  stop();
  // Another minute without reads proves the stop.
  await jest.advanceTimersByTimeAsync(60_000);
  expect(read).toEqual(times);
});
