/*
 * Checks how button heights follow the text size and the pixel density.
 */
import { actionHeight, centredInTarget, type ActionSize } from './actionMetrics';

// At 2.625 pixels a unit, 40 units are 105 pixels in a target of 126. The 21 left over can't be
// halved, so the height becomes 106 pixels.
test.each<[ActionSize, number, number, number]>([
  ['s', 1, 3, 40],
  ['s', 1, 2.625, 106 / 2.625],
  ['xs', 1.3, 2.75, 106 / 2.75],
  ['m', 2, 2.625, 80],
  ['l', 1.3, 2.625, 106],
  ['s', 0.85, 3, 40],
])(
  'a button of size %s at font scale %d and %d pixels a unit',
  (size, fontScale, scale, height) => {
    expect(actionHeight(size, { fontScale, scale })).toBeCloseTo(height, 6);
  },
);

test('only a control lower than its target is moved onto the pixels', () => {
  expect(centredInTarget(35, 3)).toBeCloseTo(106 / 3, 6);
  expect(centredInTarget(48.3, 3)).toBe(48.3);
});
