export type Box = { x: number; y: number; width: number; height: number };

export type MenuRoom = {
  anchor: Box;
  menu: { width: number; height: number };
  window: { width: number; height: number };
};

/** The least distance between a menu and the edges of the window. */
export const menuMargin = 8;

/**
 * Where a menu stands: under its anchor and in line with its start, else with its end; above it
 * where there is no room beneath; and always inside the window.
 */
export function menuPlacement({ anchor, menu, window }: MenuRoom): { left: number; top: number } {
  const inside = (place: number, size: number, room: number) =>
    Math.max(menuMargin, Math.min(place, room - menuMargin - size));
  const fits = (place: number, size: number, room: number) =>
    place >= menuMargin && place + size <= room - menuMargin;
  const below = anchor.y + anchor.height;
  const above = anchor.y - menu.height;
  const top = !fits(below, menu.height, window.height) && above >= menuMargin ? above : below;
  const left = fits(anchor.x, menu.width, window.width)
    ? anchor.x
    : anchor.x + anchor.width - menu.width;
  return {
    left: inside(left, menu.width, window.width),
    top: inside(top, menu.height, window.height),
  };
}
