export const waveHeight = 10;
export const waveStroke = 4;

type Bar = { width: number; progress: number | undefined; flat: boolean };

/** The wave and the track beside it, at one moment (0 to 1) of the bar's round. */
export function wavePaths({ width, progress, flat }: Bar, round: number) {
  'worklet';
  const middle = waveHeight / 2;
  const amplitude = flat ? 0 : middle - waveStroke / 2;
  const [first, last] = [waveStroke / 2, width - waveStroke / 2];
  const place = (share: number) => first + (last - first) * Math.min(1, Math.max(0, share));
  const from = progress === undefined ? place(round * 1.6 - 0.6) : first;
  const to = place(progress ?? round * 1.6);

  // Two wavelengths pass in a round, so the end of one round joins the start of the next.
  const point = (x: number) =>
    `${x.toFixed(1)} ${(middle + amplitude * Math.sin(2 * Math.PI * (x / 40 + 2 * round))).toFixed(1)}`;
  let wave = `M${point(from)}`;
  for (let x = from; x < to; x += 3) wave += `L${point(Math.min(to, x + 3))}`;

  const gap = to > from ? 2 * waveStroke : 0;
  const straight = (a: number, b: number) => (b > a ? `M${a} ${middle}H${b}` : '');
  return { wave, track: straight(first, from - gap) + straight(to + gap, last) || 'M0 0' };
}
