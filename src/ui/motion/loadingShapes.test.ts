/*
 * Checks the drawn outline by reading the coordinates back out of the path string and comparing
 * them from frame to frame.
 */
import { loadingPath } from './loadingShapes';

/**
 * Gives x and y in turn. The path writes every number with three decimals, so the pattern finds
 * them all.
 */
const corners = (position: number) =>
  loadingPath(position)
    .match(/-?\d+\.\d+/g)!
    .map(Number);

/** The farthest that any point of the outline moves between two positions. */
const jump = (from: number, to: number) => {
  const start = corners(from);
  // Measured on x and y apart, not as a straight distance.
  return Math.max(...corners(to).map((value, index) => Math.abs(value - start[index]!)));
};

test('the indicator never jumps, at the end of its round neither', () => {
  // A frame of 16 ms as a share of the round, which lasts 7 shapes × 650 ms = 4550 ms.
  const frame = 16 / 4550;
  for (let position = 0; position < 1; position += frame) {
    expect(jump(position, Math.min(1, position + frame))).toBeLessThan(0.3);
  }
  // Position 1 wraps to the first shape again.
  expect(jump(0, 1)).toBeLessThan(0.01);
});

test('a frame from before the start draws the start', () => {
  expect(loadingPath(-0.001)).toBe(loadingPath(0));
});
