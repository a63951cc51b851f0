/*
 * Turns touches into placements, with its state in a closure: `current` is the latest placement,
 * `began` the snapshot that moves are measured from, and `frame` the bounds for a zoomed picture.
 * Moves are placed freely and without animation; `end` then settles, bounds or dismisses.
 * `measure` has to run before a zoomed gesture ends, as a zero frame would pull the picture to the
 * centre.
 */
import { clamp } from '@/domain';

/**
 * `none` lies just above `least`, so a pinch that ends at 1.005 still counts as unzoomed.
 */
const ZOOM = { least: 1, most: 4, none: 1.01 };
const DISMISS_DRAG = 120;

export type Placement = { scale: number; x: number; y: number };

/** The fingers on the picture, and how far the gesture has come since it began. */
export type Touch = {
  fingers: readonly { pageX: number; pageY: number }[];
  dx: number;
  dy: number;
};

type ViewerOutput = { place(placement: Placement, animated: boolean): void; dismiss(): void };

const atRest: Placement = { scale: 1, x: 0, y: 0 };

function spreadOf({ fingers: [one, other] }: Touch): number {
  return one && other ? Math.hypot(one.pageX - other.pageX, one.pageY - other.pageY) : 0;
}

/** Pinch to zoom, drag to look around, and drag down to put an unzoomed picture away. */
export function createViewer({ place, dismiss }: ViewerOutput) {
  let frame = { width: 0, height: 0 };
  let current = atRest;
  let began = { ...atRest, spread: 0, dx: 0, dy: 0, fingers: 0 };

  function start(touch: Touch) {
    const { dx, dy, fingers } = touch;
    began = { ...current, spread: spreadOf(touch), dx, dy, fingers: fingers.length };
  }

  function moveTo(placement: Placement, animated: boolean) {
    current = placement;
    place(placement, animated);
  }

  return {
    measure: (size: typeof frame) => void (frame = size),
    start,
    move(touch: Touch) {
      // A finger landing or lifting would make the picture jump, so this touch only sets a new
      // starting point.
      if (touch.fingers.length !== began.fingers) return start(touch);
      if (began.fingers === 1) {
        const x = current.scale > 1 ? began.x + touch.dx - began.dx : 0;
        moveTo({ ...current, x, y: began.y + touch.dy - began.dy }, false);
      } else if (began.spread > 0) {
        // From scale 1, a spread that grows from 100 to 200 gives 2.
        const scale = (began.scale * spreadOf(touch)) / began.spread;
        moveTo({ ...current, scale: clamp(scale, ZOOM.least, ZOOM.most) }, false);
      }
    },
    end() {
      const { scale, x, y } = current;
      if (scale <= ZOOM.none) return y > DISMISS_DRAG ? dismiss() : moveTo(atRest, true);
      // The picture overhangs each side by half its growth: at scale 2 in a width of 400, x stays
      // within -200 and 200.
      const within = (shift: number, side: number) =>
        clamp(shift, ((1 - scale) * side) / 2, ((scale - 1) * side) / 2);
      moveTo({ scale, x: within(x, frame.width), y: within(y, frame.height) }, true);
    },
    cancel: () => moveTo(atRest, true),
  };
}
