/*
 * Switches between suggestions and results as the query changes, and runs the search itself. The
 * typed text is deferred, then searched together with the inputs and cut into sections for the
 * list. Presses come back through one set of handlers, which store the query before they open
 * something that was found.
 */
import { useDeferredValue, useEffect, useMemo } from 'react';
import {
  foldAhead,
  homeEntry,
  resumedConversation,
  searchHome,
  type HomeFilter,
  type SearchHit,
  type SearchSectionId,
} from '@/presentation';
import { useLatestHandler } from '@/state';
import { useInboxActions, useWorkspaceActions } from '@/workspace';
import { SearchResults } from './SearchResults';
import { searchLimit, shownSections } from './shownSections';
import { Suggestions, type RecentSearches } from './Suggestions';
import { useSearchInputs } from './useSearchInputs';

type Props = RecentSearches & {
  query: string;
  expanded?: SearchSectionId;
  onExpand: (id: SearchSectionId) => void;
  /** Called by whatever leaves the results for something that was found. */
  onRemember: () => void;
  onClose: () => void;
};

export function SearchBody({
  query: typed,
  expanded,
  onExpand,
  onRemember,
  onClose,
  ...recent
}: Props) {
  // The field shows each key at once, and the results follow when there is time.
  const deferred = useDeferredValue(typed);
  // An emptied field counts at once: typed '' with deferred 'ana' gives '', so old results do not
  // linger while the deferred value catches up.
  const query = typed && deferred;
  const active = query.trim() !== '';
  const inputs = useSearchInputs(active);
  const actions = useResultActions(inputs, onRemember, onClose);
  useEffect(() => foldAhead(inputs.people, inputs.now), [inputs.people, inputs.now]);

  const results = useMemo(() => {
    // An expanded section raises the limit from 20 to 100,000 and drops the filter suggestions.
    const found = searchHome({ ...inputs, query, filter: 'All', limit: searchLimit(expanded) });
    return {
      sections: shownSections(found.sections, expanded),
      filterTokens: expanded ? [] : found.filterTokens,
    };
  }, [expanded, inputs, query]);

  const entryOf = useMemo(() => {
    // The query is blank and the filter is All, so an entry does not depend on what is being
    // searched.
    const context = { ...inputs, query: '', filter: 'All' as const };
    return (personKey: string) => {
      const person = inputs.people.find(({ key }) => key === personKey);
      return person && homeEntry(person, context);
    };
  }, [inputs]);

  const { onOpenPerson, ...resultActions } = actions;
  // The asked text joins section and query, so expanding contacts turns "undefined ana" into
  // "contacts ana" and counts as another list.
  return active ? (
    <SearchResults
      {...results}
      {...resultActions}
      asked={`${expanded} ${query}`}
      entryOf={entryOf}
      onExpand={onExpand}
    />
  ) : (
    <Suggestions
      {...recent}
      people={inputs.people}
      favourites={inputs.favourites}
      onOpenPerson={onOpenPerson}
    />
  );
}

function useResultActions(
  { people, lines }: Pick<ReturnType<typeof useSearchInputs>, 'people' | 'lines'>,
  remember: () => void,
  close: () => void,
) {
  const { callContact, openConversation, showContactById } = useWorkspaceActions();
  const { unsentTexts, setFilter } = useInboxActions();
  return {
    onOpen: useLatestHandler((hit: SearchHit) => {
      remember();
      if ('snippet' in hit) return openConversation(hit.number, hit.lineId, hit.callId);
      // A person's conversation is opened only if it has a line. Otherwise a hit with a contactId
      // shows the contact, and a hit without one does nothing beyond storing the query.
      const conversation =
        hit.personKey && resumedConversation({ key: hit.personKey }, people, unsentTexts(), lines);
      if (conversation && conversation.lineId) {
        openConversation(conversation.number, conversation.lineId);
      } else if ('contactId' in hit) showContactById(hit.contactId);
    }),
    onCall: useLatestHandler((number: string, lineId: string) => {
      remember();
      callContact(number, lineId);
    }),
    onOpenPerson: useLatestHandler((contactId: string) => {
      remember();
      showContactById(contactId);
    }),
    onFilter: useLatestHandler((filter: HomeFilter) => {
      // Choosing a filter does not store the query, unlike the other handlers here.
      setFilter(filter);
      close();
    }),
  };
}
