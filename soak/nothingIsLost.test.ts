import { plugInSimulatedPhone } from '@/platform/simulated/phone';
import { hurryCrypto, restoreCrypto } from './world/hurryCrypto';
import { stopTheClock } from './world/time';

/** `SEEDS=17` runs one seed, `SEEDS=1-50` several, and `npm run soak` a thousand. */
const [first = 1, last = first] = (process.env.SEEDS ?? '1-5').split('-').map(Number);
const seeds = Array.from({ length: last - first + 1 }, (_, index) => first + index);
// The assistant's call is still waiting for an answer when the app's view ends.
if (!process.env.SEEDS) seeds.push(105);

const SLOWEST_MS = 180_000;

let runSeed: (seed: number) => Promise<void>;

beforeAll(async () => {
  stopTheClock();
  hurryCrypto();
  plugInSimulatedPhone();
  const runs = await import('./runSeed');
  await runs.warmUp();
  runSeed = runs.runSeed;
}, SLOWEST_MS);
afterAll(restoreCrypto);

// oxlint-disable-next-line jest/expect-expect -- the run checks its promises itself
test.each(seeds)(
  'nothing is lost, doubled or misreported: seed %i',
  (seed) => runSeed(seed),
  SLOWEST_MS,
);
