const FIRST_PAGE_TURNS = 30;
const FIRST_PAGE_CHARACTERS = 4000;

/** What each "Show more" adds. */
export const PAGE_TURNS = 50;

/** How many turns show at first: few where they are long, but always one. */
export function firstPageLength(turns: readonly { text: string }[]): number {
  const page = turns.slice(0, FIRST_PAGE_TURNS);
  let characters = 0;
  const tooLong = page.findIndex(({ text }) => (characters += text.length) > FIRST_PAGE_CHARACTERS);
  return tooLong === -1 ? page.length : Math.max(tooLong, 1);
}
