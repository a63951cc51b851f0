import { useLayoutEffect, useMemo, useState } from 'react';
import { createFavoritePersistence, workspaceCacheStore, type FavoritePersistence } from '@/data';
import { useStore } from '@/state';
import { emptyList } from '../../sync/workspaceState';
import { favoritesReady, loadingState, type FavoritesState } from './favoritesState';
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

export function createUseFavorites(persistence: FavoritePersistence) {
  return function useFavorites(scope: string, personal: boolean, epoch: string): Favorites {
    const [store] = useState(() => createFavoritesStore(persistence));
    const activation = useMemo(() => ({ scope, personal, epoch }), [epoch, personal, scope]);
    useLayoutEffect(() => store.mount(activation), [activation, store]);
    const stored = useStore(store.state);

    return useMemo(() => {
      const state = stored.activation === activation ? stored : loadingState(stored, activation);
      const { value, readStatus, readError, writeError } = state;
      return {
        activationEpoch: activation.epoch,
        readStatus,
        hasValue: value !== null,
        error: readError ?? writeError,
        writeError,
        ids: value?.ids ?? emptyList,
        legacyIds: (activation.personal && value?.legacyIds) || emptyList,
        ready: favoritesReady(state),
        saving: state.pendingWrites > 0,
        retry: () => void store.read(activation),
        toggle: (id, onDone) => void store.toggle(activation, id).then(onDone),
        restore: (ids) => store.restore(activation, ids),
      };
    }, [activation, store, stored]);
  };
}

export const useFavorites = createUseFavorites(createFavoritePersistence(workspaceCacheStore));
