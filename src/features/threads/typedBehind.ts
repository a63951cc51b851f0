/** What was typed behind a text while it was on its way. Its own words have been said by then. */
export const typedBehind = (sent: string, draft: string): string =>
  draft.startsWith(sent) ? draft.slice(sent.length).trimStart() : draft;
