/** Whose favorites are shown, and under which directory. Another one has them read again. */
export type FavoritesActivation = {
  /** The workspace identity. Nothing is read or written while it is empty. */
  scope: string;
  /** Personal is shown and connected: only then are the previous version's favorites offered. */
  personal: boolean;
  epoch: string;
};

export type FavoritesValue = {
  /** In the order in which they were added. */
  ids: readonly string[];
  /** Favorites of the app's previous version that were neither restored nor reviewed. */
  legacyIds: readonly string[];
};

export type FavoritesState = {
  activation: FavoritesActivation | null;
  value: FavoritesValue | null;
  readStatus: 'loading' | 'ready' | 'error';
  readError: string | null;
  writeError: string | null;
  pendingWrites: number;
};

/** The last choice made on this device for each contact, numbered in the order they were made. */
export type Selections = Map<string, { revision: number; selected: boolean }>;

export const noFavorites: FavoritesState = {
  activation: null,
  value: null,
  readStatus: 'loading',
  readError: null,
  writeError: null,
  pendingWrites: 0,
};

/** What stays in sight during a read: never the favorites of another account. */
export function loadingState(
  state: FavoritesState,
  activation: FavoritesActivation,
): FavoritesState {
  const { activation: before, value } = state;
  if (before === activation) return { ...state, readStatus: 'loading', readError: null };
  const isSameDirectory = before?.scope === activation.scope && before.epoch === activation.epoch;
  const kept = value && isSameDirectory ? { ids: value.ids, legacyIds: [] } : null;
  return { ...noFavorites, activation, value: kept };
}

/** A read never undoes a choice that was made after it began. */
export function reconcileRead(
  read: FavoritesValue,
  selections: Selections,
  readRevision: number,
): FavoritesValue {
  const ids = new Set(read.ids);
  selections.forEach(({ revision, selected }, id) => {
    if (revision <= readRevision) return;
    if (selected) ids.add(id);
    else ids.delete(id);
  });
  return { ids: [...ids], legacyIds: read.legacyIds.filter((id) => !ids.has(id)) };
}

/** After a failed save, what is shown may not be what is stored, so nothing more is built on it. */
export function favoritesReady({ value, readStatus, writeError }: FavoritesState): boolean {
  return value !== null && readStatus === 'ready' && writeError === null;
}
