/*
 * Checks the layout thresholds by naming, for a given room, every flag that comes out true.
 */
import { callLayout } from './callLayout';

// Several rows sit next to a limit. A width of 360 isn't below 360, so nothing is stacked, while
// 350 is. At a font scale of 1.3 the limit for `cramped` is 600 × 1.3 = 780: a height of 640 falls
// under it and 915 doesn't. A keyboard of 300 leaves 615 of 915, just under the 620 for `tight`.
test.each([
  [{ width: 412, height: 915 }, []],
  [{ width: 412, height: 700 }, ['compact']],
  [{ width: 360, height: 640 }, ['compact', 'constrained']],
  [{ width: 360, height: 400 }, ['compact', 'tight', 'constrained', 'cramped', 'low']],
  [{ width: 350, height: 800 }, ['stacked']],
  [{ width: 412, height: 915, fontScale: 1.3 }, ['compact', 'stacked', 'constrained']],
  [{ width: 320, height: 640, fontScale: 1.3 }, ['compact', 'stacked', 'constrained', 'cramped']],
  [{ width: 915, height: 412 }, ['sideways', 'compact', 'tight', 'constrained']],
  [{ width: 1100, height: 800 }, []],
  // A keyboard takes room, but must not turn the call around under the typing hand.
  [
    { width: 412, height: 915, keyboardHeight: 300 },
    ['compact', 'tight', 'constrained', 'typing', 'hidesCaller'],
  ],
  [{ width: 1100, height: 1100, keyboardHeight: 350 }, []],
  // The keypad takes room from what can be missed, and from the most important last.
  [{ width: 412, height: 915, keypad: true }, ['compact']],
  [{ width: 412, height: 650, keypad: true }, ['compact', 'constrained', 'hidesNotes']],
  [
    { width: 915, height: 412, keypad: true },
    ['sideways', 'compact', 'tight', 'constrained', 'hidesNotes', 'hidesCaller'],
  ],
  [
    { width: 412, height: 590, keypad: true },
    ['compact', 'tight', 'constrained', 'cramped', 'hidesNotes', 'hidesCaller', 'hidesRecording'],
  ],
])('in %j the call is %j', (room, expected) => {
  // The defaults come first, so a row names only what differs from them.
  const layout = callLayout({ keyboardHeight: 0, fontScale: 1, keypad: false, ...room });
  // Names keep the order of the returned object's fields, so reordering those fields breaks the
  // expected lists.
  const classes = Object.entries(layout).flatMap(([name, applies]) => (applies ? name : []));
  expect(classes).toEqual(expected);
});
