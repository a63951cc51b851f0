import { createListeners } from '@/state';
import { createDirectoryActions, type DirectoryState } from './directoryActions';
import {
  isSourceCurrent,
  type DirectoryPublication,
  type DirectorySnapshot,
} from './directoryRecords';
import { legacyContacts, noControls, offeredControls } from './nextControls';
import { nextRows, noRows } from './nextRows';

export type WorkspacePresentation = ReturnType<typeof createWorkspacePresentation>;

/** The contacts directory as lists read it: numbered rows and controls, and the actions that name them. */
export function createWorkspacePresentation() {
  let state: DirectoryState = {
    rows: noRows,
    controls: noControls,
    publication: null,
    reviewedIds: [],
  };
  const rowListeners = createListeners();
  const controlListeners = createListeners();

  function accept(publication: DirectoryPublication): void {
    const before = state;
    const rows = nextRows(before.rows, before.publication, publication);
    const legacy = legacyContacts(publication);
    const reviewedIds = legacy.map(({ id }) => id);
    let controls = offeredControls(before.controls, before.publication, publication, legacy);

    const hasChanged = controls !== before.controls || !sameIds(reviewedIds, before.reviewedIds);
    if (hasChanged || rows !== before.rows) {
      const controlsSequence = controls.controlsSequence + (hasChanged ? 1 : 0);
      controls = { ...controls, acceptedSequence: rows.acceptedSequence, controlsSequence };
    }
    // Both are in place before anybody is told, so nobody sees rows with the controls of other rows.
    state = { rows, controls, publication, reviewedIds };
    if (rows !== before.rows) rowListeners.tell();
    if (controls !== before.controls) controlListeners.tell();
  }

  return {
    directory: { getSnapshot: () => state.rows, subscribe: rowListeners.subscribe },
    controls: { getSnapshot: () => state.controls, subscribe: controlListeners.subscribe },
    actions: createDirectoryActions(() => state),
    accept,

    isDirectoryCurrent: (snapshot: DirectorySnapshot): boolean =>
      snapshot === state.rows && state.publication !== null && isSourceCurrent(state.publication),

    /** What is shown stays, but nothing can be done with it any more. */
    deactivate(): void {
      state = { ...state, publication: null, reviewedIds: [] };
    },
  };
}

function sameIds(a: readonly string[], b: readonly string[]): boolean {
  return a.length === b.length && a.every((id) => b.includes(id));
}
