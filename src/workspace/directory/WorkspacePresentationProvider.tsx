/*
 * Passes one presentation store down the tree and lets components read its rows, controls and
 * actions through hooks. Rows and controls are subscribed to separately, so they can be out of
 * step with each other or with the activation given to the provider. The later hooks compare
 * scope, epoch and sequence before they report that something may be shown or done.
 */
import {
  createContext,
  useContext,
  useLayoutEffect,
  useMemo,
  useSyncExternalStore,
  type PropsWithChildren,
} from 'react';
import type { DirectoryActions } from './store/directoryActions';
import type {
  DirectoryActivation,
  DirectoryControls,
  DirectorySnapshot,
} from './store/directoryRecords';
import type { WorkspacePresentation } from './store/workspacePresentation';

type Presentation = { store: WorkspacePresentation; scope?: string; epoch?: string };

const PresentationContext = createContext<Presentation | null>(null);

export function WorkspacePresentationProvider({
  store,
  activation,
  children,
}: PropsWithChildren<{ store: WorkspacePresentation; activation?: DirectoryActivation }>) {
  const { scope, epoch } = activation ?? {};
  // Depends on the two strings rather than on the activation object, so a new object with the same
  // content does not redraw the consumers.
  const value = useMemo(() => ({ store, scope, epoch }), [epoch, scope, store]);
  // `deactivate` itself is returned as the cleanup: it runs on unmount or when another store comes
  // in, and is called without a `this`.
  useLayoutEffect(() => store.deactivate, [store]);
  return <PresentationContext value={value}>{children}</PresentationContext>;
}

function usePresentation(): Presentation {
  const presentation = useContext(PresentationContext);
  if (!presentation) throw new Error('Workspace presentation is required');
  return presentation;
}

export function useDirectoryRows(): DirectorySnapshot {
  const { subscribe, getSnapshot } = usePresentation().store.directory;
  // React compares snapshots by identity, so the store has to give the same object until something
  // changes.
  return useSyncExternalStore(subscribe, getSnapshot);
}

export function useDirectoryControls(): DirectoryControls {
  const { subscribe, getSnapshot } = usePresentation().store.controls;
  return useSyncExternalStore(subscribe, getSnapshot);
}

export function useDirectoryActions(): DirectoryActions {
  return usePresentation().store.actions;
}

/**
 * Gives the check rather than its result, so a caller can ask again at the moment of an action.
 */
export function useDirectoryRowPublication(): (snapshot: DirectorySnapshot) => boolean {
  return usePresentation().store.isDirectoryCurrent;
}

/** False for the one drawing in which the account has changed and its rows have not followed yet. */
export function useDirectoryPublicationReady(
  rows: DirectorySnapshot,
  controls: DirectoryControls,
): boolean {
  const { scope, epoch } = usePresentation();
  // Without an activation there is nothing to compare with, so whatever the store holds counts as
  // ready.
  if (scope === undefined || epoch === undefined) return true;
  // Matching scope and epoch are not enough: rows with `acceptedSequence` 3 beside controls with 4
  // give false until both show the same one.
  return (
    [rows, controls].every((shown) => shown.scope === scope && shown.activationEpoch === epoch) &&
    controls.acceptedSequence === rows.acceptedSequence
  );
}

function useShownDirectory() {
  const rows = useDirectoryRows();
  const controls = useDirectoryControls();
  const isPublished = useDirectoryPublicationReady(rows, controls);
  const isCurrent = useDirectoryRowPublication()(rows);
  return { rows, controls, isPublished, isCurrent };
}

export function useDirectoryCreateContact(): { enabled: boolean; createContact(): boolean } {
  const { rows, controls, isPublished, isCurrent } = useShownDirectory();
  const { dispatch } = useDirectoryActions();
  const { scope, activationEpoch } = rows;
  const { controlsSequence } = controls;
  return {
    enabled: isPublished && controls.ready && isCurrent,
    // Sends the scope, epoch and sequence of the drawing in which the button was made, so the
    // action names the state that the user saw.
    createContact: () => dispatch({ scope, activationEpoch, action: 'new', controlsSequence }),
  };
}

/** Personal's contacts can be shown but not acted on through the store: the app draws its own list. */
export function usePersonalDirectoryDisplayFallback(): boolean {
  // True only when the contacts are displayable and published, but the controls are not shared and
  // the store does not count these rows as current.
  const { controls, isPublished, isCurrent } = useShownDirectory();
  return isPublished && controls.displayReady && !controls.shared && !isCurrent;
}
