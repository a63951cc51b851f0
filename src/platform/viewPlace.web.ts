/*
 * Finds a view's place by adding up its offsets through one offset parent after another, so 10
 * within 5 gives 15, and its seen area from the bounding rectangle, which follows scrolling.
 */
import type * as Phone from './viewPlace';

export const placeInLayout: typeof Phone.placeInLayout = (view) => {
  const shown = view as unknown as HTMLElement;
  // What a browser hides, as it does covered pages, stands nowhere.
  if (!shown.offsetParent) return undefined;
  const place = { x: 0, y: 0 };
  let element: Element | null = shown;
  while (element instanceof HTMLElement) {
    place.x += element.offsetLeft;
    place.y += element.offsetTop;
    element = element.offsetParent;
  }
  return place;
};

export const areaInWindow: typeof Phone.areaInWindow = (view) =>
  (view as unknown as HTMLElement).getBoundingClientRect();
