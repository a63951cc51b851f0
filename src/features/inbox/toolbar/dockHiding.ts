/** `anchor` is the furthest that the list has gone in the direction that keeps the dock as it is. */
export type Dock = { shown: boolean; anchor: number };

const NEAR_THE_TOP = 8;
const TRAVEL = 24;

/** The dock once the list has scrolled to `y`. It makes way downwards and comes back upwards. */
export function dockAfterScroll({ shown, anchor }: Dock, y: number, pinned: boolean): Dock {
  'worklet';
  if (pinned || y <= NEAR_THE_TOP) return { shown: true, anchor: y };
  const furthest = shown ? Math.min(anchor, y) : Math.max(anchor, y);
  return Math.abs(y - furthest) > TRAVEL
    ? { shown: !shown, anchor: y }
    : { shown, anchor: furthest };
}
