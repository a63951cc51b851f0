/*
 * Keeps a short list of past queries in a store.
 */
import { createStore } from '@/state';

const KEPT = 5;

/** Newest first, and none twice. */
export function createRecentSearches() {
  const list = createStore<readonly string[]>([]);
  const without = (query: string) => list.get().filter((one) => one !== query);
  return {
    list,
    remember(typed: string) {
      const query = typed.trim();
      // Blank input is ignored; a repeat moves to the front, compared by exact case.
      if (query) list.set([query, ...without(query)].slice(0, KEPT));
    },
    forget: (query: string) => list.set(without(query)),
  };
}
