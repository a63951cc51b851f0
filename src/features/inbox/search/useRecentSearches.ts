import { perObject } from '@/presentation';
import { useStore } from '@/state';
import { useInboxActions } from '@/workspace';
import { createRecentSearches } from './recentSearches';

/** Each list lives as long as its account's inbox, and in memory only. */
const recentSearchesOf = perObject((_inbox: object) => createRecentSearches());

export function useRecentSearches() {
  const scope = useInboxActions();
  const { list, remember, forget } = recentSearchesOf(scope);
  return { scope, recent: useStore(list), remember, forget };
}
