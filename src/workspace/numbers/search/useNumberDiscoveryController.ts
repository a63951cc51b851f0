/*
 * Builds one store for a number search and hands its fields and actions to the calling screen as
 * one object. Search, shortlist and draft saving share that store through a scope, which also
 * carries the activation and a way to the latest props. A new activation or account number brings
 * a new scope and an empty store, into which `followPhone` is called before the screen can be
 * used.
 */
import { useLayoutEffect, useMemo, useState } from 'react';
import { emptyNumberDiscoveryDraft, type NumberDiscoveryResult } from '@/domain';
import { createStore, patchStore, useLatest, useStore } from '@/state';
import type { WorkspaceActivation } from '../../session/usePersonalSource';
import { useNumberActivation } from '../useNumberActivation';
import type { DiscoveryPhone, DiscoveryScope, DiscoveryState } from './discoveryScope';
import { createInventorySearch, noSearch } from './inventorySearch';
import { createNumberChoices } from './numberChoices';
import { preferredNumberCountry } from './numberCountries';
import { createNumberDiscoveryDraftWriter, type NumberDraftWriter } from './numberDraftWriter';
import { numberSearchReady, sameNumberSearch, type NumberSearch } from './numberSearchRules';

type ShownPhone = DiscoveryPhone & {
  account: { vizezNumber?: string };
  workspaceIdentity: string;
  workspaceActivation: WorkspaceActivation | undefined;
};

export type NumberDiscoveryController = ReturnType<typeof useNumberDiscoveryController>;

/** The state behind every screen on which a new number is looked for. */
export function useNumberDiscoveryController(
  vizez: ShownPhone,
  setFormError: (text: string | null) => void,
) {
  const activation = useNumberActivation(vizez.workspaceIdentity, vizez.workspaceActivation);
  const accountNumber = vizez.account.vizezNumber;
  const [writer] = useState(createNumberDiscoveryDraftWriter);
  const [locale] = useState(() => Intl.DateTimeFormat().resolvedOptions().locale);
  // Read through a ref, so that a new `vizez` object or callback on a render reaches the actions
  // without rebuilding the store and losing the results in it.
  const drawn = useLatest({ vizez, setFormError });

  const { state, followPhone, actions } = useMemo(() => {
    const scope: DiscoveryScope = {
      activation,
      state: createStore<DiscoveryState>({
        ...noSearch,
        country: preferredNumberCountry(accountNumber, locale),
        numberDraft: emptyNumberDiscoveryDraft(),
      }),
      phone: () => drawn.current.vizez,
      setFormError: (text) => drawn.current.setFormError(text),
    };
    return createController(scope, writer);
  }, [accountNumber, activation, drawn, locale, writer]);

  // Before any screen can act, or its first change would be saved over an empty shortlist.
  const { dataProvenance, numberDiscoveryDraft, numberDraftPersistence } = vizez;
  // The listed draft values are not read here; a change in one of them is what calls `followPhone`
  // again.
  useLayoutEffect(
    () => followPhone(),
    [dataProvenance, followPhone, numberDiscoveryDraft, numberDraftPersistence],
  );

  return { ...useStore(state), ...actions };
}

function createController(scope: DiscoveryScope, writer: NumberDraftWriter) {
  const { activation, state } = scope;
  const { searchInventory, cancelNumberSearch } = createInventorySearch(scope);
  const { followPhone, writeNumberDraft, updateNumberDraft, toggleNumberShortlist } =
    createNumberChoices(scope, writer, cancelNumberSearch);

  async function searchNumberCountry(
    country: string,
    overrides: Partial<Omit<NumberSearch, 'country'>> = {},
  ): Promise<void> {
    if (!activation.isCurrent()) return;
    const draft = state.get().numberDraft;
    // What the caller leaves out comes from the saved draft, so a change of country alone keeps
    // the mode and the query.
    const { mode = draft.mode, query = draft.query, state: region = draft.state ?? '' } = overrides;
    const hasStates = mode === 'place' && country === 'US';
    // A state counts only for a place search in the US: with a draft state of 'TX', a place search
    // in 'CA' goes out with ''.
    const search = { country, mode, query, state: hasStates ? region : '' };
    if (!sameNumberSearch(draft, search)) updateNumberDraft(search);
    patchStore(state, { country });
    await searchInventory(search);
  }

  function openNumberSearch(): void {
    cancelNumberSearch();
    const { numberDraft, country } = state.get();
    // A draft that names no country yet takes the one in the store, which starts as the preferred
    // country.
    const search = { ...numberDraft, country: numberDraft.country || country };
    if (numberSearchReady(search)) void searchInventory(search);
  }

  const actions = {
    // The caller can keep this across an await and ask `isCurrent` again afterwards; null means
    // the workspace has already gone.
    captureNumberDiscoveryActivation: () => (activation.isCurrent() ? activation : null),
    setNumberResults: (numberResults: readonly NumberDiscoveryResult[]) =>
      patchStore(state, { numberResults }),
    updateNumberDraft,
    persistNumberDraft: writeNumberDraft,
    toggleNumberShortlist,
    searchNumberCountry,
    openNumberSearch,
    cancelNumberSearch,
  };
  return { state, followPhone, actions };
}
