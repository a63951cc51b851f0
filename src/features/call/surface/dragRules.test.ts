/*
 * Tries both drag rules close to their limits.
 */
import { dragMinimizes, takesDrag } from './dragRules';

// At 25 across, a pull needs more than 37.5 down, so 30 isn't taken.
test.each([
  [0, 8, false],
  [0, 9, true],
  [-25, 30, false],
  [0, -50, false],
])('a finger %d across and %d down pulls the call: %s', (across, down, taken) => {
  expect(takesDrag(across, down)).toBe(taken);
});

// 120 is short of 140, so the speed decides; 40 isn't past 40, however fast.
test.each([
  [120, 0.2, false],
  [120, 1, true],
  [40, 3, false],
  [150, 0, true],
])('letting go after %d at the speed %d minimizes: %s', (down, speed, minimizes) => {
  expect(dragMinimizes(down, speed)).toBe(minimizes);
});
