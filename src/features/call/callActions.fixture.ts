import type { CallViewActions } from './model/callViewActions';
import { spentCallActions } from './screen/frameActions';

/** An action that goes on until the test lets it work or fail. */
export function slowAction() {
  let outcome: { resolve(): void; reject(failure: unknown): void };
  const run = jest.fn(
    (..._args: unknown[]) =>
      new Promise<void>((resolve, reject) => (outcome = { resolve, reject })),
  );
  return Object.assign(run, {
    work() {
      outcome.resolve();
      return drawn();
    },
    fail(failure?: unknown) {
      outcome.reject(failure);
      return drawn();
    },
  });
}

export const actionsWith = (some: Partial<CallViewActions>) => ({ ...spentCallActions, ...some });

/** Waits until React has drawn what was set. */
export async function drawn(): Promise<void> {
  for (let round = 0; round < 3; round += 1) await new Promise((done) => setImmediate(done));
}
