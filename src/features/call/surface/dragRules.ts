/** Whether a finger that has come this far is pulling the call down. */
export function takesDrag(across: number, down: number): boolean {
  'worklet';
  return down > 8 && down > 1.5 * Math.abs(across);
}

/** The speed is in points per millisecond. */
export function dragMinimizes(down: number, speed: number): boolean {
  'worklet';
  return down > 140 || (down > 40 && speed > 0.9);
}
