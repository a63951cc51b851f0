const TOP_INSET = 96;
const BOTTOM_INSET = 48;

/** How far down the visible part a revealed element comes to stand. */
const LEAD = 0.3;

/** Where to scroll for an element of the content; nowhere when it is well in view. */
export function revealOffset(
  element: { y: number; height: number },
  view: { offset: number; height: number },
): number | undefined {
  const inView =
    element.y >= view.offset + TOP_INSET &&
    element.y + element.height <= view.offset + view.height - BOTTOM_INSET;
  return inView ? undefined : Math.max(0, element.y - view.height * LEAD);
}
