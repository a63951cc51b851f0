import { useCallback, useEffect, useRef } from 'react';
import {
  numberSearchReady,
  sameNumberSearch,
  useWorkspaceActions,
  type NumberSearch,
} from '@/workspace';
import { foundNothing, type SharedSearch } from './sharedSearch';

const TYPING_PAUSE_MS = 350;

/**
 * Asks for `wanted` once the typing pauses, and only once, whatever the answer is. The function that
 * comes back asks at once.
 */
export function useAutomaticSearch(wanted: NumberSearch | null, search: SharedSearch) {
  const { searchNumberCountry } = useWorkspaceActions();
  const requested = useRef(alreadyRequested(search));
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  const run = useCallback(
    (request: NumberSearch) => {
      const { country, mode, query } = request;
      clearTimeout(timer.current);
      requested.current = request;
      void searchNumberCountry(country, { mode, query, ...(mode === 'place' && { state: '' }) });
    },
    [searchNumberCountry],
  );

  const { connected, activation } = search;
  // The workspace has dropped what was asked for, or nothing was asked yet.
  const idle = !search.completed && !search.searching && !search.failed;
  useEffect(() => {
    if (!connected || !wanted) return undefined;
    const repeated = sameNumberSearch(requested.current, wanted);
    if (repeated && !idle) return undefined;
    const typed = requested.current !== null && !repeated;
    const waiting = setTimeout(() => run(wanted), typed ? TYPING_PAUSE_MS : 0);
    timer.current = waiting;
    return () => clearTimeout(waiting);
  }, [activation, connected, idle, run, wanted]);

  return run;
}

/** What a picker that opens needn't ask for again. An empty answer may be out of date. */
function alreadyRequested(search: SharedSearch): NumberSearch | null {
  if (search.completed) return foundNothing(search) ? null : search.completed;
  const running = { ...search.draft, country: search.country };
  return search.searching && numberSearchReady(running) ? running : null;
}
