// Nothing here waits for real time, so a run is the same on a busy machine as on an idle one.

const STEP_MS = 50;
const LONGEST_STEP_MS = 500;

const realImmediate = setImmediate;
const realWork = new Set<Promise<unknown>>();
let immediates = 0;

/** Must run before React loads, which keeps the `setImmediate` that it finds. */
export function stopTheClock(): void {
  jest.useFakeTimers({
    now: new Date('2026-03-04T15:00:00Z'),
    doNotFake: ['setImmediate', 'clearImmediate', 'nextTick', 'queueMicrotask', 'hrtime'],
  });
  Object.assign(globalThis, { setImmediate: countedImmediate });
}

function countedImmediate(task: () => void) {
  immediates += 1;
  return realImmediate(() => {
    immediates -= 1;
    task();
  });
}

/** The clock stands still until this is done. */
export function inNoTime<Value>(work: Promise<Value>): Promise<Value> {
  const settled: Promise<unknown> = work.catch(() => {}).then(() => realWork.delete(settled));
  realWork.add(settled);
  return work;
}

async function untilQuiet(): Promise<void> {
  do {
    await Promise.all(realWork);
    await new Promise((resolve) => realImmediate(resolve));
  } while (immediates > 0 || realWork.size > 0);
}

/** Lets time pass, but no longer than until `enough`. Gives whether that came. */
export async function pass(ms: number, enough: () => unknown = () => false): Promise<boolean> {
  await untilQuiet();
  for (let passed = 0; passed < ms && !enough();) {
    // Long waits are for long timers, and may take longer steps.
    const step = Math.min(Math.max(STEP_MS, Math.floor(passed / 20)), LONGEST_STEP_MS, ms - passed);
    jest.advanceTimersByTime(step);
    passed += step;
    await untilQuiet();
  }
  return Boolean(enough());
}

/** Lets time pass until the work is done. */
export async function finish<Value>(work: Promise<Value>, withinMs = 120_000): Promise<Value> {
  let done = false;
  void work.catch(() => {}).then(() => (done = true));
  if (!(await pass(withinMs, () => done))) throw new Error('Something waits for ever.');
  return work;
}

/** Lets time pass until a check stops throwing. */
export async function comesTrue(check: () => unknown, withinMs: number): Promise<void> {
  const deadline = Date.now() + withinMs;
  for (let wait = 250; ; wait *= 2) {
    try {
      return void (await check());
    } catch (failure) {
      if (Date.now() >= deadline) throw failure;
      await pass(Math.min(wait, deadline - Date.now()));
    }
  }
}
