/*
 * Counts search results by locality to offer filters, and narrows the results to the filter whose
 * id was chosen.
 */
import type { NumberDiscoveryResult } from '@/domain';

export type ResultFilter = { id: string; label: string; count: number };

/**
 * Keeps a locality that is itself called "all" apart from the id of the unfiltered list.
 */
const PLACE = 'place:';

/** All results, and then each locality, if there are several: the one with most numbers first. */
export function resultFilters(results: readonly NumberDiscoveryResult[]): ResultFilter[] {
  const counts = new Map<string, number>();
  for (const { locality } of results) {
    // A result without a locality counts towards All alone, so the places may add up to less.
    if (locality) counts.set(locality, (counts.get(locality) ?? 0) + 1);
  }
  const all = { id: 'all', label: `All ${results.length}`, count: results.length };
  if (counts.size < 2) return [all];
  const places = [...counts].map(([label, count]) => ({ id: PLACE + label, label, count }));
  return [all, ...places.toSorted((a, b) => b.count - a.count || a.label.localeCompare(b.label))];
}

/**
 * An id without the place prefix gives back the same array, uncopied.
 */
export function applyResultFilter(
  results: readonly NumberDiscoveryResult[],
  id: string,
): readonly NumberDiscoveryResult[] {
  return id.startsWith(PLACE) ? results.filter(({ locality }) => PLACE + locality === id) : results;
}
