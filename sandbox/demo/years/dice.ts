export type Dice = ReturnType<typeof createDice>;

/** Chance that falls the same way every time, so that tests and pictures meet the same history. */
export function createDice() {
  let state = 20_161_226;
  /** From 0 up to 1. */
  const roll = () => {
    state = (state * 48_271) % 2_147_483_647;
    return state / 2_147_483_647;
  };
  const between = (least: number, most: number) => least + Math.floor(roll() * (most - least + 1));
  function pick<Item>(items: readonly Item[]): Item {
    const item = items[between(0, items.length - 1)];
    if (item === undefined) throw new Error('There is nothing to pick from.');
    return item;
  }
  return { roll, between, pick };
}
