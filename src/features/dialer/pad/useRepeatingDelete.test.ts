/*
 * Holds a key under fake timers and records when each digit goes, to check the shrinking pauses
 * and what ends them.
 */
import { renderHook } from '@/state/renderHook.fixture';
import { useRepeatingDelete } from './useRepeatingDelete';

function hold(digits: number) {
  const deletedAt: number[] = [];
  const key = renderHook(() =>
    useRepeatingDelete(
      () => deletedAt.length < digits,
      () => deletedAt.push(Date.now()),
    ),
  );
  jest.useFakeTimers({ now: 0 });
  key.current.start();
  return { key, deletedAt };
}

afterEach(() => jest.useRealTimers());

test('a held key deletes ever faster, until the number is gone', () => {
  const { deletedAt } = hold(9);
  jest.runAllTimers();
  const pauses = deletedAt.slice(1).map((at, place) => at - deletedAt[place]!);
  expect(pauses).toEqual([160, 131, 107, 88, 72, 59, 50, 50]);
});

test.each(['lifted', 'gone'])('it stops at once when it is %s', (end) => {
  const { key, deletedAt } = hold(9);
  jest.advanceTimersByTime(200);
  if (end === 'lifted') key.current.stop();
  else key.unmount();
  jest.advanceTimersByTime(5000);
  // Digits went at 0 and 160 ms, and the third was due about 131 ms later. A count of two shows
  // that its timer was cleared.
  expect(deletedAt).toHaveLength(2);
});
