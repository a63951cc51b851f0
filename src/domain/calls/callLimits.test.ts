/*
 * Unusable settings give 14,400 seconds; whole numbers are held between 3,600 and 14,400.
 */
import { callHardLimitSeconds } from './callLimits';

test.each([
  [undefined, 14_400],
  ['  ', 14_400],
  ['5400.5', 14_400],
  ['600', 3600],
  ['20000', 14_400],
  [' 7200 ', 7200],
])('a configured hard limit of %j', (configured, seconds) => {
  expect(callHardLimitSeconds(configured)).toBe(seconds);
});
