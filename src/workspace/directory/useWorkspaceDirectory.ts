/*
 * Builds the contacts' part of the workspace from the selected account and the phone model.
 * Account, context and identity give a scope and a key, these give an activation, and the derived
 * data and favorites are bound to it. The result is published to one store, while the query and
 * the search are returned beside it. The query comes from the contacts input when that is managed,
 * and otherwise from state kept here.
 */
import { useEffect, useMemo, useState } from 'react';
import { useAuthenticatedAccount } from '@/api';
import { isSameContext, useSharedWorkspaces } from '@/data';
import type { VizezModel } from '../phone/vizezModel';
import { emptyList } from '../sync/workspaceState';
import { useFavorites } from './favorites/useFavorites';
import { useOwnerState, useSelectedInputOwner } from './input/useContactsInput';
import { createContactDirectoryDerivations } from './rows/directoryDerivations';
import { contactDirectoryScope } from './rows/directoryScope';
import { createContactFallbackSearch } from './rows/directorySearch';
import type { DirectoryCallbacks } from './store/directoryRecords';
import { createWorkspacePresentation } from './store/workspacePresentation';
import { useDirectoryActivation } from './useDirectoryActivation';
import { usePublishWorkspaceDirectory } from './usePublishWorkspaceDirectory';

type Inputs = {
  vizez: VizezModel;
  importing: boolean;
  /** Those about favorites are added here. */
  actions: Omit<DirectoryCallbacks, 'favorite' | 'restore' | 'retryFavorites'>;
};

/** The contacts' share of the workspace view model: the directory, its search and the favorites. */
export function useWorkspaceDirectory({ vizez, importing, actions }: Inputs) {
  const { selected, contextKey, reviewContextKey } = useSharedWorkspaces();
  const { personalDisplayPermit } = useAuthenticatedAccount();
  const { account, workspaceIdentity, contacts } = vizez;
  const personal = selected.kind === 'personal';
  const scope = contactDirectoryScope(account.id, contextKey, workspaceIdentity);
  // JSON keeps the parts apart: joined plainly, "ab" with "c" and "a" with "bc" would give the
  // same key.
  const requestKey = JSON.stringify([account.id, contextKey, workspaceIdentity]);
  const activation = useDirectoryActivation(requestKey, scope, vizez.workspaceActivation);

  // Made anew for each activation, so nothing cached under one epoch is used in another.
  const derivations = useMemo(
    () => ({ ...createContactDirectoryDerivations(), activation }),
    [activation],
  );
  // The clear function is returned as the cleanup, so it runs when these derivations are replaced
  // or the component goes, not when they are made.
  useEffect(() => derivations.clear, [derivations]);
  const favorites = useFavorites(
    workspaceIdentity,
    personal && vizez.connected,
    activation.epoch,
    vizez.sourceContacts,
  );

  // The store stays the same for the life of the component; a change of account reaches it as a
  // new publication.
  const [directoryStore] = useState(createWorkspacePresentation);
  usePublishWorkspaceDirectory(directoryStore, {
    vizez,
    personal,
    accountName: selected.name,
    activation,
    directoryDerivations: derivations,
    favorites,
    importing,
    actions: {
      ...actions,
      favorite: ({ id }) => favorites.toggle(id),
      // The favorites show the failure themselves.
      restore: (ids) => void favorites.restore(ids).catch(() => {}),
      retryFavorites: favorites.retry,
    },
  });

  const contactsInput = useSelectedInputOwner(
    personal ? personalDisplayPermit : null,
    account.id,
    scope,
    JSON.stringify([account.id, contextKey, reviewContextKey, workspaceIdentity, scope]),
  );
  const contactsInputState = useOwnerState(contactsInput);
  const [ownQuery, setQuery] = useQueryOf(reviewContextKey);
  const query = contactsInputState.managed ? contactsInputState.query : ownQuery;
  const search = useMemo(
    () => createContactFallbackSearch(contacts, derivations.searchText),
    [contacts, derivations],
  );

  return {
    directoryStore,
    directoryActivation: activation,
    contactsInput,
    contactsInputState,
    query,
    setQuery,
    /** By name; the same list until the contacts or the query change. */
    getFilteredContacts: () => search(query),
    favoritesState: favorites,
    toggleFavorite: favorites.toggle,
    favoriteContacts: useMemo(() => {
      // The result follows the order of the contacts, not of the favorites, and an id without a
      // contact drops out. Without favorites the shared empty list keeps the result's identity
      // stable.
      const ids = new Set(favorites.ids);
      return ids.size > 0 ? contacts.filter(({ id }) => ids.has(id)) : emptyList;
    }, [contacts, favorites.ids]),
  };
}

/** What was typed in one account is not searched for in another. */
function useQueryOf(contextKey: string): [string, (query: string) => void] {
  const [typed, setTyped] = useState({ contextKey, query: '' });
  // Setting state while rendering makes React render again before it draws, so the old query never
  // appears in the new account. Two keys of the same context keep the text.
  if (typed.contextKey !== contextKey) {
    const stays = isSameContext(typed.contextKey, contextKey);
    setTyped({ contextKey, query: stays ? typed.query : '' });
  }
  // A setter kept from an earlier context stores that context's key, so the check above drops its
  // text.
  return [typed.query, (query) => setTyped({ contextKey, query })];
}
