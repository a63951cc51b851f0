/*
 * Cuts search results down to what the list shows and gives hits their row keys.
 */
import type { SearchHit, SearchSection, SearchSectionId } from '@/presentation';

export type ShownSection = Omit<SearchSection, 'hits'> & {
  key: string;
  data: readonly SearchHit[];
};

const shownAtFirst = { contacts: 5, people: 5, calls: 10, messages: 10 };

export const searchLimit = (expanded?: SearchSectionId) => (expanded ? 100_000 : 20);

/** The first hits of every section, or all of the one that is expanded. */
export function shownSections(
  sections: readonly SearchSection[],
  expanded?: SearchSectionId,
): ShownSection[] {
  return sections
    .filter(({ id }) => !expanded || id === expanded)
    .map(({ id, title, hits, more }) => {
      const data = expanded ? hits : hits.slice(0, shownAtFirst[id]);
      // Counts hits cut here besides those the search left out: 20 hits, 3 more and 5 shown give
      // 18.
      return { key: id, id, title, data, more: more + hits.length - data.length };
    });
}

export function hitKey(hit: SearchHit, index: number): string {
  // Prefixes keep equal ids of different kinds apart; the index serves only without either id.
  if ('snippet' in hit) return `said:${hit.callId ?? hit.messageId ?? index}`;
  return 'contactId' in hit ? `contact:${hit.contactId}` : `person:${hit.personKey}`;
}
