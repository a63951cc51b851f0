/**
 * Turns a seed into a repeatable series of numbers from 0 up to, but not including, 1. Every draw
 * advances one shared state, so adding or skipping one shifts all that follow.
 */
export type Chance = ReturnType<typeof createChance>;

/** The same seed gives the same luck. */
export function createChance(seed: number) {
  let state = Math.imul(seed, 0x9e3779b1);

  function next(): number {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), state | 1);
    mixed ^= mixed + Math.imul(mixed ^ (mixed >>> 7), mixed | 61);
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  }

  const upTo = (end: number) => Math.floor(next() * end);
  const pick = <Item>(items: readonly Item[]) => items[upTo(items.length)]!;
  return { next, upTo, pick, happens: (likelihood: number) => next() < likelihood };
}
