/*
 * Pins the key widths, the status line's height and the pad's arrangement for given windows and
 * font scales.
 */
import { expectedPadWidth, padArrangement, padSizes, statusLineHeight } from './padSizes';

test.each([
  [800, 96, 96, 136],
  [360, 96, 84, 136],
  [320, 86, 64, 136],
  [300, 80, 64, 116],
])('a window of %i has keys of %i, side keys of %i and a call key of %i', (window, ...sizes) => {
  const [key, sideKey, callKey] = sizes;
  expect(padSizes(expectedPadWidth(window))).toEqual({ key, sideKey, callKey });
});

test('the status line follows the font size within its limits', () => {
  expect([0.85, 1.15, 2].map(statusLineHeight)).toEqual([22, 26, 29]);
});

// A window 388 high leaves 388 × 0.95 − 64 = 304.6. The call column needs 302 and just fits, but
// at font scale 1.3 it needs 329, so the choices go last.
test.each<[number, number, object, number?]>([
  [380, 915, { sideways: false, scrolls: false, keyHeight: 64, rowGap: 10, sectionGap: 18 }],
  [288, 480, { sideways: false, scrolls: true, keyHeight: 44 }],
  [608, 388, { sideways: true, choicesLast: false, column: 296 }],
  [608, 388, { sideways: true, choicesLast: true }, 1.3],
  [608, 336, { sideways: true, choicesLast: true }],
])(
  'a pad %i wide in a window %i high is %j',
  (width, safeWindowHeight, arranged, fontScale = 1) => {
    expect(padArrangement({ width, safeWindowHeight, fontScale })).toMatchObject(arranged);
  },
);
