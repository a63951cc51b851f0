/** How many points an outline has: enough to look round at the size of a button. */
const points = 80;

type Outline = readonly number[];

/** The distance of each point from the centre, the farthest being 1. */
function outline(radius: (angle: number) => number): Outline {
  const radii = Array.from({ length: points }, (_, i) => radius((2 * Math.PI * i) / points));
  const farthest = Math.max(...radii);
  return radii.map((r) => r / farthest);
}

const lobes = (count: number, depth: number) =>
  outline((angle) => 1 - (depth * (1 - Math.cos(count * angle))) / 2);

const roundedBox = (width: number, height: number, squareness: number) =>
  outline((angle) => {
    const x = Math.abs(Math.cos(angle)) / width;
    const y = Math.abs(Math.sin(angle)) / height;
    return (x ** squareness + y ** squareness) ** (-1 / squareness);
  });

const roundedPolygon = (sides: number, sharpness: number) =>
  outline((angle) => {
    let sum = 0;
    for (let side = 0; side < sides; side++) {
      sum += Math.max(0, Math.cos(angle - (2 * Math.PI * side) / sides)) ** sharpness;
    }
    return sum ** (-1 / sharpness);
  });

/** What Material's loading indicator turns into, one after the other. */
export const loadingShapes: readonly Outline[] = [
  lobes(10, 0.22),
  lobes(9, 0.12),
  roundedPolygon(5, 14),
  roundedBox(1, 0.62, 2.8),
  lobes(8, 0.16),
  lobes(4, 0.26),
  roundedBox(1, 0.74, 2),
];

const stepMs = 650;

/** One round through every shape. */
export const loadingRoundMs = stepMs * loadingShapes.length;

/** Three whole turns a round, so that its end meets its beginning. */
const turnPerStep = (3 * 2 * Math.PI) / loadingShapes.length;
const springTurn = Math.PI / 2;

/** How far a soft spring has come after a share of a step: a little beyond 1, then back to it. */
function settled(share: number): number {
  'worklet';
  const time = (share * stepMs) / 1000;
  const [decay, swing] = [8.5, 11.3];
  return (
    1 -
    Math.exp(-decay * time) * (Math.cos(swing * time) + (decay / swing) * Math.sin(swing * time))
  );
}

/** The path of the indicator in a box of 2 × 2 around 0, at a position from 0 to 1 in its round. */
export function loadingPath(position: number): string {
  'worklet';
  // The first frame of an animation may lie a moment before its start.
  const steps = Math.max(0, position) * loadingShapes.length;
  const step = Math.floor(steps) % loadingShapes.length;
  const share = steps - Math.floor(steps);
  const morph = settled(share);
  const from = loadingShapes[step]!;
  const to = loadingShapes[(step + 1) % loadingShapes.length]!;
  const turn = step * turnPerStep + morph * springTurn + share * (turnPerStep - springTurn);
  let path = '';
  for (let i = 0; i < from.length; i++) {
    const radius = from[i]! + (to[i]! - from[i]!) * morph;
    const angle = turn + (2 * Math.PI * i) / from.length;
    path += `${i ? 'L' : 'M'}${(radius * Math.cos(angle)).toFixed(3)} ${(radius * Math.sin(angle)).toFixed(3)}`;
  }
  return `${path}Z`;
}
