/*
 * Turns the favorites store into a hook for one workspace. Each change of scope, personal or epoch
 * makes a new activation, which is mounted and read, and actions carry that activation so that
 * late ones can be dropped. Stored ids are translated to the ids that people have at present
 * before they are returned, and a change goes out for all ids of a person.
 */
import { useDeferredValue, useLayoutEffect, useMemo, useState } from 'react';
import { createFavoritePersistence, workspaceCacheStore, type FavoritePersistence } from '@/data';
import type { ContactRecord } from '@/domain';
import { personIds, withPresentIds } from '@/presentation';
import { useStore } from '@/state';
import { emptyList } from '../../sync/workspaceState';
import {
  favoritesReady,
  loadingState,
  type FavoritesState,
  type FavoritesValue,
} from './favoritesState';
import { createFavoritesStore } from './favoritesStore';

/** The favorite contacts of the shown workspace, which are kept on this device alone. */
export type Favorites = Pick<FavoritesState, 'readStatus' | 'writeError'> & {
  activationEpoch: string;
  hasValue: boolean;
  /** Why reading failed, else why saving did. */
  error: string | null;
  ids: readonly string[];
  legacyIds: readonly string[];
  /** Changes are taken. */
  ready: boolean;
  saving: boolean;
  retry(): void;
  toggle(id: string, onDone?: (saved: boolean) => void): void;
  restore(ids: readonly string[]): Promise<void>;
};

/**
 * One shared object, so that the memos below see the same lists while there is no value.
 */
const noValue: FavoritesValue = { ids: emptyList, legacyIds: emptyList };

export function createUseFavorites(persistence: FavoritePersistence) {
  return function useFavorites(
    scope: string,
    personal: boolean,
    epoch: string,
    people: readonly ContactRecord[] = emptyList,
  ): Favorites {
    // Created once for each component that uses the hook and kept for its lifetime.
    const [store] = useState(() => createFavoritesStore(persistence));
    // The store compares activations by identity, so this object may only change when one of its
    // fields does; otherwise each drawing would mount and read again.
    const activation = useMemo(() => ({ scope, personal, epoch }), [epoch, personal, scope]);
    // The old activation is unmounted before the new one is mounted, and the new read starts
    // before the screen is painted.
    useLayoutEffect(() => store.mount(activation), [activation, store]);
    const stored = useStore(store.state);

    // In the drawing right after a switch the store still holds the old activation. Working out
    // the loading state here keeps favorites of another scope off the screen in that drawing.
    const state = useMemo(
      () => (stored.activation === activation ? stored : loadingState(stored, activation)),
      [activation, stored],
    );
    // Later, as it takes a look at everybody: most favorites are stored under the present id, too.
    const { ids: storedIds, legacyIds: storedLegacyIds } = state.value ?? noValue;
    const hasStored = storedIds.length + storedLegacyIds.length > 0;
    // With nothing stored, the people are not looked through at all; otherwise the first drawing
    // uses the empty list and the translation follows in a later one.
    const knownPeople = useDeferredValue(hasStored ? people : emptyList, emptyList);
    const ids = usePresentIds(storedIds, knownPeople);
    const legacyIds = usePresentIds(storedLegacyIds, knownPeople);

    return useMemo(() => {
      const { value, readStatus, readError, writeError } = state;
      return {
        activationEpoch: activation.epoch,
        readStatus,
        hasValue: value !== null,
        error: readError ?? writeError,
        writeError,
        ids,
        legacyIds: activation.personal ? legacyIds : emptyList,
        ready: favoritesReady(state),
        saving: state.pendingWrites > 0,
        // Also the way out after a failed save, since a successful read clears `writeError`.
        retry: () => void store.read(activation),
        // Uses the current people rather than the deferred ones, so a toggle covers the ids known
        // now. `onDone` gets false when the change was refused, too.
        toggle: (id, onDone) => void store.toggle(activation, personIds(id, people)).then(onDone),
        // The promise rejects when saving fails, so the caller has to handle that.
        restore: (chosen) =>
          store.restore(
            activation,
            chosen.flatMap((id) => personIds(id, people)),
          ),
      };
    }, [activation, ids, legacyIds, people, state, store]);
  };
}

function usePresentIds(
  stored: readonly string[],
  people: readonly ContactRecord[],
): readonly string[] {
  // Keeps the same array while its inputs are the same, which the returned object's memo relies
  // on.
  return useMemo(() => withPresentIds(stored, people), [people, stored]);
}

/**
 * Made once at module level, so all users of this hook share one persistence while each has its
 * own store.
 */
export const useFavorites = createUseFavorites(createFavoritePersistence(workspaceCacheStore));
