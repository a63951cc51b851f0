/**
 * Runs steps one after another in the order they were asked for, so that what one has read still
 * holds when it writes. A step that fails doesn't hold up the next.
 */
export function createTurns(): <Value>(step: () => Promise<Value>) => Promise<Value> {
  let last: Promise<unknown> = Promise.resolve();
  return (step) => {
    const turn = last.then(step);
    last = turn.catch(() => undefined);
    return turn;
  };
}
