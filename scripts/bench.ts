import { readdirSync } from 'node:fs';
import { type Figure, type Measure, median, ratioOf } from '../bench/measure';

/** `npm run bench`, or `npm run bench NAME` for the files whose name holds it. */
async function bench(wanted = '') {
  const files = readdirSync('bench').filter(
    (name) => name.endsWith('.bench.ts') && name.includes(wanted),
  );
  for (const file of files) {
    const { measures = [], figures = [] } = (await import(`../bench/${file}`)) as {
      measures?: Measure[];
      figures?: Figure[];
    };
    for (const measure of measures) {
      const ratio = await ratioOf(measure);
      report(measure.name, `${ratio.toFixed(2)} × the baseline`, ratio, measure.atMost);
    }
    for (const { name, unit, take, atMost } of figures) {
      const figure = await settledFigure(take, atMost);
      report(name, `${figure.toFixed(2)} ${unit}`, figure, atMost);
    }
  }
}

/** One take may meet the machine in a bad mood: when it is over the limit, the median of three counts. */
async function settledFigure(take: Figure['take'], atMost: number): Promise<number> {
  const first = await take();
  return first > atMost ? median([first, await take(), await take()]) : first;
}

function report(name: string, result: string, figure: number, atMost: number) {
  const slow = figure > atMost;
  if (slow) process.exitCode = 1;
  console.log(`${slow ? '✗' : '✓'} ${name}: ${result} (at most ${atMost})`);
}

void bench(process.argv[2]);
