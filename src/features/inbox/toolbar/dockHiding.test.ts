/*
 * Feeds a run of scroll offsets through `dockAfterScroll`, each result going into the next call,
 * and checks only whether the dock ends up shown.
 */
import { dockAfterScroll, type Dock } from './dockHiding';

// In the first two rows the offset 8 becomes the anchor, so 32 is exactly 24 away and stays, while
// 33 is 25 away and leaves.
it.each([
  ['stays for a little way', [8, 32], false, true],
  ['leaves beyond it', [8, 33], false, false],
  ['measures from the highest point', [300, 200, 100, 125], false, false],
  ['stays away for a little way back', [100, 300, 276], false, false],
  ['returns beyond it', [100, 300, 275], false, true],
  ['is always there at the top', [25, 8], false, true],
  ['never leaves while pinned', [100, 900], true, true],
])('the dock %s', (_, offsets, pinned, shown) => {
  const start: Dock = { shown: true, anchor: 0 };
  expect(offsets.reduce((dock, y) => dockAfterScroll(dock, y, pinned), start).shown).toBe(shown);
});
