/*
 * Runs the splash holds against a fake screen and a fake clock, on which an animation frame is a
 * 16 ms timeout. Each test begins with a hold already taken, then lets go, joins or waits, and
 * counts the calls to hide.
 */
import { createSplashHolds } from './splashHolds';

const frameMs = 16;

function heldSplash() {
  const screen = { keep: jest.fn(), hide: jest.fn() };
  const accessibility = { answer: () => {} };
  // The promise runs its function at once, so answer is already the real resolver when the helper
  // returns.
  const known = new Promise<void>((resolve) => {
    accessibility.answer = resolve;
  });
  const holds = createSplashHolds(screen, known);
  holds.holdSplash();
  return { ...holds, accessibility, screen };
}

/**
 * The async variant also lets promise callbacks run, which the hold that waits for the settings
 * depends on.
 */
const frames = (count: number) => jest.advanceTimersByTimeAsync(count * frameMs);

beforeEach(() => {
  jest.useFakeTimers();
  globalThis.requestAnimationFrame = (draw) => Number(setTimeout(draw, frameMs, 0));
  globalThis.cancelAnimationFrame = clearTimeout;
});

afterEach(() => {
  jest.useRealTimers();
});

test('the splash goes two frames after the content is there and the settings are known', async () => {
  const { accessibility, releaseSplash, screen } = heldSplash();
  expect(screen.keep).toHaveBeenCalledWith(250);
  releaseSplash();
  // The second call must not count: there are two holders at first, and it would otherwise use up
  // the one that waits for the settings.
  releaseSplash();
  await frames(5);
  expect(screen.hide).not.toHaveBeenCalled();
  accessibility.answer();
  await frames(1);
  expect(screen.hide).not.toHaveBeenCalled();
  await frames(2);
  expect(screen.hide).toHaveBeenCalledTimes(1);
});

test('a view that comes during the last frames keeps it up until it goes', async () => {
  const { accessibility, joinSplashHold, releaseSplash, screen } = heldSplash();
  accessibility.answer();
  releaseSplash();
  await frames(1);
  // One of the two frames has passed. The second finds a holder again and hides nothing, so
  // letting go later starts two new frames.
  const letGo = joinSplashHold();
  await frames(10);
  expect(screen.hide).not.toHaveBeenCalled();
  letGo?.();
  await frames(3);
  expect(screen.hide).toHaveBeenCalledTimes(1);
});

test('nobody keeps it longer than a second and a half, nor brings it back', async () => {
  const { holdSplash, joinSplashHold, releaseSplash, screen } = heldSplash();
  // This holder never lets go and the settings are never answered, so only the time limit can end
  // the hold.
  joinSplashHold();
  await jest.advanceTimersByTimeAsync(1499);
  expect(screen.hide).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(screen.hide).toHaveBeenCalledTimes(1);
  releaseSplash();
  holdSplash();
  expect(joinSplashHold()).toBeUndefined();
  await jest.advanceTimersByTimeAsync(2000);
  expect(screen.hide).toHaveBeenCalledTimes(1);
  expect(screen.keep).toHaveBeenCalledTimes(1);
});
