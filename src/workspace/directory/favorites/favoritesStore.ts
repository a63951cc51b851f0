/*
 * Holds the favorites of the mounted activation and keeps what is shown in step with what is
 * stored. Mounting starts a read, and changes are taken only once a read has succeeded and no save
 * has failed since. Choices are numbered by one rising counter; a read or restoration notes the
 * counter when it begins, so that later choices win over its result. Activations are compared by
 * identity, so callers must pass the very object that they mounted.
 */
import { mergeRestoredFavoriteIds, type FavoritePersistence } from '@/data';
import { failureMessage } from '@/domain';
import { createStore, patchStore, shareStructure, type Patch } from '@/state';
import {
  favoritesReady,
  loadingState,
  noFavorites,
  reconcileRead,
  type FavoritesActivation,
  type FavoritesState,
  type Selections,
} from './favoritesState';

const failureText = (failure: unknown) =>
  failureMessage(failure, 'Could not read or save favorites. Try again.');

/** Shows a change at once and saves it in the background. What is asked for another activation is dropped. */
export function createFavoritesStore(persistence: FavoritePersistence) {
  const state = createStore(noFavorites);
  // Apart by scope, so that a choice made in one workspace is not laid over what is read for
  // another.
  const selectionsByScope = new Map<string, Selections>();
  let mounted: FavoritesActivation | null = null;
  let revision = 0;
  let reads = 0;

  function change(activation: FavoritesActivation, patch: Patch<FavoritesState>): void {
    // A save that ends after a switch changes nothing here, not even the count: `loadingState` has
    // started the new activation with zero pending writes.
    if (mounted === activation) patchStore(state, patch);
  }

  function selectionsOf({ scope }: FavoritesActivation): Selections {
    const selections: Selections = selectionsByScope.get(scope) ?? new Map();
    selectionsByScope.set(scope, selections);
    return selections;
  }

  function recordSelection(activation: FavoritesActivation, id: string, selected: boolean): void {
    revision += 1;
    selectionsOf(activation).set(id, { revision, selected });
  }

  /** The value to build a change on, if changes are taken. */
  function acceptedValue(activation: FavoritesActivation) {
    // Null also while a read is running, so `toggle` and `restore` do nothing then.
    return mounted === activation && favoritesReady(state.get()) ? state.get().value : null;
  }

  async function read(activation: FavoritesActivation): Promise<void> {
    if (mounted !== activation) return;
    // Of overlapping reads only the newest may land: when read 1 ends after read 2 has begun, it
    // finds `reads` at 2 and is dropped.
    const ordinal = (reads += 1);
    // Noted before waiting. As `toggle` is refused during a read, later numbers come from a
    // restoration that ends meanwhile: a read begun at 3 keeps an id recorded as 4.
    const readRevision = revision;
    state.set((current) => loadingState(current, activation));
    // Without a scope the state stays at 'loading', so no change is taken.
    if (!activation.scope) return;
    try {
      const stored = await persistence.read(activation.scope, activation.personal);
      if (ordinal !== reads) return;
      const value = reconcileRead(stored, selectionsOf(activation), readRevision);
      // Clearing `writeError` is what opens the store to changes again after a failed save.
      change(activation, (current) => ({
        value: shareStructure(current.value, value),
        readStatus: 'ready',
        writeError: null,
      }));
    } catch (failure) {
      if (ordinal !== reads) return;
      change(activation, { readStatus: 'error', readError: failureText(failure) });
    }
  }

  async function write(activation: FavoritesActivation, save: () => Promise<unknown>) {
    change(activation, ({ pendingWrites }) => ({ pendingWrites: pendingWrites + 1 }));
    try {
      await save();
    } catch (failure) {
      // The change stays in sight, but `favoritesReady` is false from here until a read succeeds.
      change(activation, { writeError: failureText(failure) });
      throw failure;
    } finally {
      change(activation, ({ pendingWrites }) => ({ pendingWrites: pendingWrites - 1 }));
    }
  }

  /** Gives the ids that were toggled while the restoration ran: for those the toggle holds. */
  function recordCompletedRestoration(
    activation: FavoritesActivation,
    restored: readonly string[],
    began: number,
  ): Set<string> {
    const selections = selectionsOf(activation);
    // An id without a recorded choice counts as 0, which is never above `began`, so it is treated
    // as untouched.
    const changed = new Set(restored.filter((id) => (selections.get(id)?.revision ?? 0) > began));
    // Recorded as choices too, so that a read begun before this point cannot drop them again.
    for (const id of restored) if (!changed.has(id)) recordSelection(activation, id, true);
    return changed;
  }

  return {
    state,
    read,

    mount(activation: FavoritesActivation): () => void {
      mounted = activation;
      void read(activation);
      return () => {
        mounted = null;
      };
    },

    /** Given all ids of one person, so that the choice holds whichever they go by. True when saved. */
    async toggle(activation: FavoritesActivation, person: readonly string[]): Promise<boolean> {
      const value = acceptedValue(activation);
      if (!value) return false;
      const others = value.ids.filter((id) => !person.includes(id));
      // True when none of the person's ids was a favorite. With ids a and b, the person b, b2
      // leaves one of two, so both ids are deselected; the person c, c2 leaves both, so c and c2
      // are added at the end.
      const selected = others.length === value.ids.length;
      // Numbered before the save starts, so that a restoration still running sees that this choice
      // is newer.
      for (const id of person) recordSelection(activation, id, selected);
      const ids = selected ? [...others, ...person] : others;
      change(activation, { value: { ...value, ids } });
      const save = () =>
        Promise.all(person.map((id) => persistence.select(activation.scope, id, selected)));
      // A failed save becomes false rather than a rejection; its text is in `writeError`.
      return write(activation, save).then(
        () => true,
        () => false,
      );
    },

    async restore(activation: FavoritesActivation, chosen: readonly string[]): Promise<void> {
      const before = acceptedValue(activation);
      if (!before || !activation.personal) return;
      // Ids that are not on offer are left out before anything is saved.
      const restored = chosen.filter((id) => before.legacyIds.includes(id));
      const began = revision;
      // Unlike in `toggle`, a failure reaches the caller, and the lists below stay as they were.
      await write(activation, () => persistence.restore(activation.scope, restored));

      // Read anew, because toggles may have changed the value during the wait; `before` would undo
      // them.
      const { value } = state.get();
      if (mounted !== activation || !value) return;
      const changed = recordCompletedRestoration(activation, restored, began);
      change(activation, {
        value: {
          ids: mergeRestoredFavoriteIds(value.ids, restored, changed),
          legacyIds: value.legacyIds.filter((id) => !restored.includes(id)),
        },
      });
    },
  };
}
