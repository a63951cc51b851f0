/*
 * Checks `menuPlacement` with plain numbers, one case for each side a menu can end up on.
 */
import { menuPlacement, type MenuRoom } from './menuPlacement';

const room = (anchor: Partial<MenuRoom['anchor']>, height = 200): MenuRoom => ({
  anchor: { x: 16, y: 100, width: 60, height: 48, ...anchor },
  menu: { width: 160, height },
  window: { width: 412, height: 800 },
});

// With a margin of 8, a menu must end by 404 across and 792 down. At x 340 it would reach 500, so
// it starts at 340 + 60 - 160 = 240. At y 700 it moves up to 700 - 200 = 500. The one 600 high
// fits neither way and is held at 800 - 8 - 600 = 192.
test.each([
  ['under its anchor', room({}), { left: 16, top: 148 }],
  ['in line with the end of an anchor at the edge', room({ x: 340 }), { left: 240, top: 148 }],
  ['above an anchor at the bottom', room({ y: 700 }), { left: 16, top: 500 }],
  ['inside the window when it fits on neither side', room({ y: 400 }, 600), { left: 16, top: 192 }],
])('a menu stands %s', (_, given, place) => {
  expect(menuPlacement(given)).toEqual(place);
});
