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
  const taken = { run: [] as number[], baseline: [] as number[] };
  // The first round only warms both up.
  for (let round = 0; round <= ROUNDS; round += 1)
    for (const [side, work] of [
      ['baseline', baseline],
      ['run', run],
    ] as const) {
      const began = performance.now();
      await work();
      if (round > 0) taken[side].push(performance.now() - began);
    }
  return median(taken.run) / median(taken.baseline);
}

function median(values: number[]): number {
  return values.toSorted((a, b) => a - b)[values.length >> 1]!;
}
