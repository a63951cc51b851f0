/*
 * Checks that stamps go by calendar days, not hours passed.
 */
import { stampDay } from './stamps';

// 3 January is six days back, 2 January seven, so it gets a date.
test.each([
  [new Date(2026, 0, 9, 0, 0), 'Today'],
  [new Date(2026, 0, 8, 23, 59), 'Yesterday'],
  [new Date(2026, 0, 3, 0, 1), 'Saturday'],
  [new Date(2026, 0, 2, 23, 59), 'Jan 2'],
  [new Date(2026, 0, 10), 'Jan 10'],
  [new Date(2025, 11, 31), 'Dec 31, 2025'],
])('on 9 January 2026, %s is %s', (time, day) => {
  expect(stampDay(time.getTime(), new Date(2026, 0, 9, 12).getTime())).toBe(day);
});
