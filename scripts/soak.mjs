// `npm run soak`: the seeded test of soak/ with 1,000 seeds, or with `npm run soak -- 200-300`.
import { spawn } from 'node:child_process';
import { mkdirSync, readFileSync, rmSync } from 'node:fs';
import { setPriority } from 'node:os';
import { installPackages } from './prepare.mjs';

const PROCESSES = 3;
/** Each batch has a process of its own, which gives its memory back. */
const BATCH = 50;

installPackages();
mkdirSync('dist/results', { recursive: true });
setPriority(5);

/**
 * A lone number is both ends: `7` runs seed 7 alone.
 */
const [first, last = first] = (process.argv[2] ?? '1-1000').split('-').map(Number);
/**
 * Fewer seeds make smaller batches, so that the processes share them: 200-300 is 101 seeds, a
 * third rounded up is 34, and the batches are 200-233, 234-267 and 268-300. From 148 seeds on, the
 * cap of 50 holds.
 */
const size = Math.min(BATCH, Math.ceil((last - first + 1) / PROCESSES));
const began = Date.now();
const failed = [];
let passed = 0;
let next = first;

await Promise.all(Array.from({ length: PROCESSES }, work));
const minutes = ((Date.now() - began) / 60_000).toFixed(1);
console.log(`${passed} passed, ${failed.length} failed (${minutes} min) ${failed.join(' ')}`);
process.exit(failed.length === 0 && passed > 0 ? 0 : 1);

async function work() {
  while (next <= last) {
    const seeds = `${next}-${Math.min(next + size - 1, last)}`;
    // Moved on before the first await, so no two workers take the same seeds.
    next += size;
    await runBatch(seeds).catch((error) => {
      console.error(`Seeds ${seeds} did not run: ${error.message}`);
      failed.push(seeds);
    });
    console.log(`Seeds ${seeds} are through. So far ${passed} passed, ${failed.length} failed.`);
  }
}

async function runBatch(seeds) {
  const report = `dist/results/soak-${seeds}.json`;
  // A report left from an earlier run would otherwise be read as this one's when jest dies before
  // writing.
  rmSync(report, { force: true });
  const jest = ['jest', 'soak/', '--selectProjects', 'unit', '--json', '--outputFile', report];
  const env = { ...process.env, SEEDS: seeds };
  await new Promise((ended) => spawn('npx', jest, { stdio: 'ignore', env }).on('exit', ended));

  const [{ assertionResults, message }] = JSON.parse(readFileSync(report, 'utf8')).testResults;
  // A test file that could not load has no assertions, only a message. Thrown here, it makes
  // `work` list the whole range as failed.
  if (assertionResults.length === 0) throw new Error(message);
  for (const { title, status, failureMessages } of assertionResults) {
    if (status === 'passed') passed += 1;
    else {
      failed.push(title.match(/\d+$/)[0]);
      console.error(`✗ ${title}\n${failureMessages.join('\n')}\n`);
    }
  }
}
