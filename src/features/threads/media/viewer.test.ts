/*
 * Plays whole gestures through a viewer in a 400 by 800 frame and compares the last thing it
 * reported.
 */
import { createViewer, type Placement, type Touch } from './viewer';

const finger = (dx: number, dy: number): Touch => ({ fingers: [{ pageX: 0, pageY: 0 }], dx, dy });
const pinch = (spread: number): Touch => ({
  fingers: [0, spread].map((pageX) => ({ pageX, pageY: 0 })),
  dx: 0,
  dy: 0,
});

/**
 * Each report overwrites `result`, so the outcome of `end` comes back, not the placements made
 * during the moves.
 */
function after(first: Touch, ...moves: Touch[]) {
  let result: Placement | 'dismissed' | undefined;
  const viewer = createViewer({
    place: (to) => (result = to),
    dismiss: () => (result = 'dismissed'),
  });
  viewer.measure({ width: 400, height: 800 });
  viewer.start(first);
  for (const touch of moves) viewer.move(touch);
  viewer.end();
  return result;
}

const atRest = { scale: 1, x: 0, y: 0 };

// When a finger lifts, the touch at (70, 70) only restarts the gesture, so the next at (80, 200)
// shifts by 10 and 130. Past the edge, scale 2 allows 200 sideways and 400 down.
test.each([
  ['a long drag down', after(finger(0, 0), finger(0, 121)), 'dismissed'],
  ['a short one', after(finger(0, 0), finger(90, 120)), atRest],
  ['a drag up', after(finger(0, 0), finger(0, -500)), atRest],
  ['a pinch inwards', after(pinch(100), pinch(20)), atRest],
  ['a wide pinch', after(pinch(100), pinch(900)), { ...atRest, scale: 4 }],
  [
    'a pan by the finger that stayed',
    after(pinch(100), pinch(200), finger(70, 70), finger(80, 200)),
    { scale: 2, x: 10, y: 130 },
  ],
  [
    'a pan past the edge',
    after(pinch(100), pinch(200), finger(0, 0), finger(-900, 900)),
    { scale: 2, x: -200, y: 400 },
  ],
])('%s', (_, result, expected) => expect(result).toEqual(expected));
