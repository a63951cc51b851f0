/** Moves the clock, and lets everything run that waited for it. Needs Jest's fake timers. */
export const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

/** A promise that the test settles. */
export function held<Value = void>() {
  let resolve!: (value: Value) => void;
  let reject!: (reason: unknown) => void;
  const promise = new Promise<Value>((...both) => ([resolve, reject] = both));
  return { promise, resolve, reject };
}

/** Where a promise stands now: "pending", its value, or "!" and the message of its failure. */
export function watch(promise: Promise<unknown>): { now: unknown } {
  const outcome: { now: unknown } = { now: 'pending' };
  promise.then(
    (value) => (outcome.now = value),
    (error: Error) => (outcome.now = `!${error.message}`),
  );
  return outcome;
}

/** A failure as the service's answer makes it. */
export function answered(status: number, more: { code?: string; retryAfter?: string } = {}) {
  return Object.assign(new Error(String(status)), { status, ...more });
}
