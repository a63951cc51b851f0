/*
 * Holds the state behind a number picker. The typed text is read as a token, the token and the
 * country make a request, and useAutomaticSearch sends it. The answers come back through the
 * shared search of the workspace, from which the flags for searching, failed and empty are worked
 * out. Only the text, the choice of place and the rerun flag are kept in the hook itself.
 */
import { useMemo, useState } from 'react';
import type { NumberShortlistEntry } from '@/domain';
import { digitsOf } from '@/presentation';
import { numberSearchReady, type NumberSearch } from '@/workspace';
import { useShortlist } from '../shortlist/useShortlist';
import { orderStates } from './orderStates';
import { readSearchText, requestText, tokenRequest } from './searchText';
import { foundNothing, useSharedSearch } from './sharedSearch';
import { useAutomaticSearch } from './useAutomaticSearch';

export type NumberPickerState = ReturnType<typeof useNumberPicker>;

const ifValid = (request: NumberSearch | null) =>
  request && numberSearchReady(request) ? request : null;

/** Turns what is typed into the workspace's searches. A picker that is `leaving` starts none. */
export function useNumberPicker({ leaving = false } = {}) {
  const search = useSharedSearch();
  const { country, draft, results, acquisitions, checks, lines } = search;
  // The draft only gives the first value. Later changes to it, for example from another device,
  // leave the typed text alone.
  const [text, setText] = useState(requestText(draft));
  const [asPlace, setAsPlace] = useState(draft.mode === 'place');
  const token = useMemo(() => readSearchText(text, asPlace), [text, asPlace]);
  // Memoized because the automatic search starts its wait afresh whenever it gets a new object.
  const request = useMemo(() => ifValid(tokenRequest(token, country)), [token, country]);
  const run = useAutomaticSearch(leaving ? null : request, search);

  // An empty answer from before this picker opened is asked for again, and not shown meanwhile.
  const nothing = foundNothing(search);
  const [rerun, setRerun] = useState(nothing && request !== null);
  // Once the new search is under way the flag goes off for good, so a second empty answer is shown
  // as empty.
  if (rerun && !nothing) setRerun(false);

  const partial = token.kind === 'partial';
  // Covers the wait before a search starts, so the picker doesn't look idle.
  const aboutToSearch = !partial && !search.completed && !search.failed;

  function type(next: string) {
    setText(next);
    // New text is read afresh: "pizza" is a word again, even if the text before it was taken as a
    // place.
    setAsPlace(false);
  }

  return {
    text,
    setText,
    asPlace,
    setAsPlace,
    token,
    country,
    rerun,
    results,
    partial,
    searching: search.searching || aboutToSearch || rerun,
    failed: search.failed && !search.searching,
    empty: nothing && !rerun,
    error: search.error,
    connected: search.connected,
    orders: useMemo(() => orderStates(acquisitions, checks, lines), [acquisitions, checks, lines]),
    ...useShortlist(draft.shortlist, results),
    clear: () => type(''),
    retry() {
      if (request) run(request);
    },
    chooseCountry(code: string) {
      if (code === country) return;
      // A text that can't be searched, such as a single digit, makes the new country start with
      // browsing.
      run(ifValid(tokenRequest(token, code)) ?? { country: code, mode: 'browse', query: '' });
    },
    /** Whether a shortlisted number is still free. */
    checkNumber(entry: NumberShortlistEntry) {
      // Fifteen digits are the most that readSearchText accepts. The last ones are kept.
      const query = digitsOf(entry.number).slice(-15);
      type(query);
      // The text now reads as this same request, so the automatic search finds it already made and
      // doesn't send it twice.
      run({ country: entry.country, mode: 'digits', query });
    },
  };
}
