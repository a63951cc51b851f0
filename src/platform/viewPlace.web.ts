import type * as Phone from './viewPlace';

export const placeInLayout: typeof Phone.placeInLayout = (view) => {
  const place = { x: 0, y: 0 };
  let element: Element | null = view as unknown as HTMLElement;
  if (!element.isConnected) return undefined;
  while (element instanceof HTMLElement) {
    place.x += element.offsetLeft;
    place.y += element.offsetTop;
    element = element.offsetParent;
  }
  return place;
};

export const areaInWindow: typeof Phone.areaInWindow = (view) =>
  (view as unknown as HTMLElement).getBoundingClientRect();
