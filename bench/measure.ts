import { performance } from 'node:perf_hooks';

/**
 * One measured path beside something plain that does the least the path could get away with. Both
 * run in turns in one process, so the ratio says the same on a slow machine and on a quick one.
 */
export type Measure = {
  name: string;
  run(): unknown;
  baseline(): unknown;
  /** The ratio above which the path has become too slow. */
  atMost: number;
};

/** A figure that needs no baseline, such as the longest task while a list scrolls. */
export type Figure = { name: string; unit: string; take(): Promise<number>; atMost: number };

const ROUNDS = 7;

export async function ratioOf({ run, baseline }: Measure): Promise<number> {
  const ratios: number[] = [];
  // Whatever else the machine does slows both halves of a round. The first round only warms up.
  for (let round = 0; round <= ROUNDS; round += 1) {
    const plain = await timed(baseline);
    const ratio = (await timed(run)) / plain;
    if (round > 0) ratios.push(ratio);
  }
  return median(ratios);
}

async function timed(work: () => unknown): Promise<number> {
  const began = performance.now();
  await work();
  return performance.now() - began;
}

export function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[values.length >> 1]!;
}
