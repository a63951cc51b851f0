/*
 * Compares searches and tells whether one can be sent, without changing either.
 */
import { parseNumberSearch, type NumberDiscoveryDraft } from '@/domain';

export type NumberSearch = Pick<NumberDiscoveryDraft, 'country' | 'mode' | 'query' | 'state'>;

/**
 * No search equals none, and a missing region counts the same as an empty one.
 */
export function sameNumberSearch(a: NumberSearch | null, b: NumberSearch): boolean {
  return (
    a !== null &&
    a.country === b.country &&
    a.mode === b.mode &&
    a.query === b.query &&
    (a.state ?? '') === (b.state ?? '')
  );
}

/** Whether the service would take the search as it stands. */
export function numberSearchReady(search: NumberSearch, blocked = false): boolean {
  if (blocked) return false;
  try {
    // Only whether this throws matters here; the parsed search is dropped.
    parseNumberSearch(search);
    return true;
  } catch {
    return false;
  }
}
