/*
 * Matches shortlist entries to current quotes by number and words the detail line of each. Entries
 * without a quote keep their row and their order in the shortlist.
 */
import type { NumberDiscoveryResult, NumberShortlistEntry } from '@/domain';
import { joinPresent } from '@/presentation';
import { numberFacts, numberPlace } from '../search/resultWording';

export type CompareRow = {
  entry: NumberShortlistEntry;
  /** Its quote among the current results. */
  live: NumberDiscoveryResult | undefined;
  detail: string;
};

/** Each shortlisted number with its place and what sets it apart from the others. */
export function compareRows(
  shortlist: readonly NumberShortlistEntry[],
  results: readonly NumberDiscoveryResult[],
): CompareRow[] {
  const rows = shortlist.map((entry) => ({
    entry,
    live: results.find(({ number }) => number === entry.number),
  }));
  const compared = rows.flatMap(({ live }) => (live ? [numberFacts(live)] : []));
  // With a single live quote nothing counts as shared, or it would lose all facts but its first.
  const isShared = (fact: string) =>
    compared.length > 1 && compared.every((facts) => facts.includes(fact));
  return rows.map(({ entry, live }) => {
    // The first fact stays even when shared: [A, x, y] and [A, x, z] become [A, y] and [A, z].
    const facts = live
      ? numberFacts(live).filter((fact, index) => index === 0 || !isShared(fact))
      : [numberPlace(entry), "Not in these results · Check it's still free"];
    return { entry, live, detail: joinPresent(facts) };
  });
}
