/*
 * Checks that part seconds round up and a past moment gives 0.
 */
import { resendSecondsRemaining } from './useSecondsUntil';

test('the wait for a new code counts down to nothing', () => {
  expect([0, 999, 1000, 5000].map((now) => resendSecondsRemaining(1001, now))).toEqual([
    2, 1, 1, 0,
  ]);
});
