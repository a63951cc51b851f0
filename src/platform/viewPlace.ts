import type { View } from 'react-native';

export type Place = { x: number; y: number };
export type Area = Place & { width: number; height: number };

/** Where the layout has a view in the window. How far anything is scrolled doesn't count. */
export function placeInLayout(view: View): Place | undefined {
  let place: Place | undefined;
  const window = view.ownerDocument?.documentElement;
  // It answers at once, as the other does.
  if (window) view.measureLayout(window as unknown as View, (x, y) => (place = { x, y }));
  return place;
}

/** Where a view is seen. */
export function areaInWindow(view: View): Area | undefined {
  let area: Area | undefined;
  view.measureInWindow((x, y, width, height) => (area = { x, y, width, height }));
  return area;
}
