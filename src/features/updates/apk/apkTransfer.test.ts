/*
 * Drives a transfer with a fake task and fake timers. Each start or resume of the task is logged
 * in `steps` and stays open until the test finishes it, a pause ends it with false, or an abort
 * rejects it; the end of the whole download is logged last.
 */
import { createAndroidApkTransfer } from './apkTransfer';

beforeEach(() => jest.useFakeTimers());
const pass = (ms: number) => jest.advanceTimersByTimeAsync(ms);

function begin(paused: boolean) {
  const transfer = createAndroidApkTransfer(paused);
  const steps: string[] = [];
  let end: ((whole: boolean) => void) | undefined;
  const run = (step: string) => () =>
    new Promise<boolean>((resolve, reject) => {
      steps.push(step);
      end = (whole) => {
        end = undefined;
        resolve(whole);
      };
      transfer.abort.signal.addEventListener('abort', reject);
    });
  const task = {
    isActive: () => end !== undefined,
    start: run('start'),
    resume: run('resume'),
    // False means held, not failed: the transfer then loops and waits to call `resume`.
    pause: async () => end?.(false),
    release() {},
  };
  transfer.download(task).then(
    () => steps.push('whole'),
    () => steps.push('failed'),
  );
  return { ...transfer, steps, finish: () => end?.(true) };
}

test('a call holds the download for as long as it lasts, before the start too', async () => {
  const { steps, setPaused, finish } = begin(true);
  await pass(60_000);
  expect(steps).toEqual([]);
  // Runs 29 s, is held for 60 s, then runs 29 s more. No running stretch reaches 30 s, and held
  // time doesn't count.
  for (const paused of [false, true, false]) {
    setPaused(paused);
    await pass(paused ? 60_000 : 29_000);
  }
  finish();
  await pass(0);
  expect(steps).toEqual(['start', 'resume', 'whole']);
});

test('thirty seconds without a byte end it', async () => {
  const { steps, progress } = begin(false);
  await pass(29_000);
  progress();
  // 58,999 ms after the start, but 1 ms short of thirty seconds since the last progress.
  await pass(29_999);
  expect(steps).toEqual(['start']);
  await pass(1);
  expect(steps).toEqual(['start', 'failed']);
});

test('a cancel ends a download that waits', async () => {
  const { steps, abort } = begin(true);
  await pass(0);
  abort.abort();
  await pass(0);
  expect(steps).toEqual(['failed']);
});
