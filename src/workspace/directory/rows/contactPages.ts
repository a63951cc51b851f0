// No screen shows its contacts by pages.

export const CONTACT_PAGE_SIZE = 100;

/** How many contacts a paged list was asked to show, and for what. */
export type ContactPageState = { ownerId: string; query: string; count: number };

/** Another account or another query begins with one page again. */
export function visibleContactCount(
  page: ContactPageState,
  ownerId: string,
  query: string,
  total: number,
): number {
  const isSameList = page.ownerId === ownerId && page.query === query;
  return Math.min(isSameList ? page.count : CONTACT_PAGE_SIZE, total);
}
