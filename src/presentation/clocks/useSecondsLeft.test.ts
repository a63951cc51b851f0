/*
 * Checks the rounding of the countdown and the timer that moves it.
 */
import { act, renderHook } from '@/state/renderHook.fixture';
import { resendSecondsRemaining, useSecondsLeft } from './useSecondsLeft';

Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

afterEach(() => jest.useRealTimers());

test('the wait for a new code counts down to nothing', () => {
  expect([0, 999, 1000, 5000].map((now) => resendSecondsRemaining(1001, now))).toEqual([
    2, 1, 1, 0,
  ]);
});

test('the countdown drops with each second and then rests', () => {
  jest.useFakeTimers({ now: 0 });
  const left = renderHook(() => useSecondsLeft(2400));
  // The first wait is 2400 % 1000 = 400 ms, so 390 ms still show 3 and 410 ms show 2; whole
  // seconds follow until 2400.
  const seen = [0, 390, 20, 1000, 1000].map((ms) => {
    act(() => void jest.advanceTimersByTime(ms));
    return left.current;
  });
  expect(seen).toEqual([3, 3, 2, 1, 0]);
  expect(jest.getTimerCount()).toBe(0);
});
