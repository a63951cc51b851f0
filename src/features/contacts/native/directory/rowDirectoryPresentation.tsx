/*
 * Builds the component that joins the app's directory state to a native list view.
 * `useDirectoryTransport` supplies the snapshot, the controls and the upload state, and the
 * resulting receipt tells the view which rows to show. Events from the view go back to the
 * transport or to the directory actions. When the transport has failed, or the workspace asks for
 * it, the component draws its `fallback` instead and reports that to the provider above.
 */
import { memo, useEffect, useMemo, type ComponentType, type RefObject } from 'react';
import { StyleSheet, View } from 'react-native';
import type { NativeViewEvent } from '@/platform/nativeViews';
import { unrecorded } from '@/platform/unrecorded';
import { recordQaNativeDirectoryActivation } from '@/telemetry';
import { T } from '@/ui';
import {
  useDirectoryActions,
  usePersonalDirectoryDisplayFallback,
  type DirectoryControls,
  type DirectorySnapshot,
} from '@/workspace';
import { FavoritesFailure } from '../../favorites/SavedFavoritesReview';
import {
  useNativeContactsDirectoryInput,
  usePersistentContactsInputVisible,
} from '../input/contactsInput';
import type { DirectoryFilterRequest } from '../input/filterRequests';
import { useDirectoryAppearance } from '../nativeColors';
import {
  createNativeDirectoryRows,
  type RowOperationReport,
} from '../transport/nativeDirectoryRows';
import { ROW_TRANSPORT_VERSION, type DirectoryViewInstance } from '../transport/rowRecords';
import type { DirectoryElement, DirectoryViewProps } from './directoryView';
import { useReportFallback } from './NativeDirectoryFallbackProvider';
import { useDirectoryTransport } from './useDirectoryTransport';

export type ProbeProps = {
  viewRef: RefObject<DirectoryViewInstance | null>;
  snapshot: DirectorySnapshot;
  controls: DirectoryControls;
};

type Reporters = {
  reportFailure?(cause: unknown, snapshot: DirectorySnapshot): void;
  reportPresentation?(record: object): void;
  reportOperation?(record: RowOperationReport): void;
};

type FilterBinding = { request?: DirectoryFilterRequest; onFilter?(event: NativeViewEvent): void };

type Options = Reporters & {
  DirectoryView: ComponentType<DirectoryViewProps>;
  useFilter?(): FilterBinding;
  Probe?: ComponentType<ProbeProps>;
  probePlacement?: 'before' | 'after';
};

/**
 * Kept outside the component so that the view gets the same object on every render.
 */
const rowTransport = { version: ROW_TRANSPORT_VERSION } as const;

/** The element that feeds a native list, and shows its `fallback` while that can't show the rows. */
export function createNativeRowDirectoryPresentation(options: Options): DirectoryElement {
  // Taken once for each created component, so the hook called as `useFilter` can't change between
  // renders, which React's rules forbid.
  const { DirectoryView, Probe, probePlacement = 'before' } = options;
  const useFilter = options.useFilter ?? ((): FilterBinding => ({}));
  // Made outside the component, so mounts of the same created component share these queues and a
  // remount finds them again.
  const queues = createNativeDirectoryRows(options.reportOperation);

  return memo(function NativeRowDirectoryPresentation({ fallback }) {
    const transport = useDirectoryTransport(queues);
    const { snapshot, controls, published, state, viewRef, attach, admit, reject } = transport;
    const { dispatchNative, retryFavorites } = useDirectoryActions();
    const appearance = useDirectoryAppearance();
    const { request, onFilter } = useFilter();
    const viewControls = useViewControls(controls, request);

    const personalFallback = usePersonalDirectoryDisplayFallback();
    // Either reason is enough, so the personal fallback shows even when the rows are ready.
    const showsFallback = state.status === 'failed' || personalFallback;
    // Reported on both paths, with false as well as true, so the provider learns when the native
    // list is back.
    useReportFallback(showsFallback);
    useTraces(options, transport, personalFallback);
    // Has to stay below the hooks, since React needs the same ones on every render. Returning here
    // takes the native view out of the tree.
    if (showsFallback) return fallback;

    // The view stays mounted with a null token while rows are on their way, because it must exist
    // before they can be uploaded to it. The loading line shows until there is a token and the
    // controls are ready for display.
    const rowToken = state.status === 'ready' ? state.receipt : null;
    const probe = Probe && <Probe viewRef={viewRef} snapshot={snapshot} controls={controls} />;
    return (
      <View {...unrecorded} style={styles.fill}>
        {probePlacement === 'before' && probe}
        <DirectoryView
          {...appearance}
          ref={attach}
          rowToken={rowToken}
          rowTransport={rowTransport}
          admitted={published}
          controls={viewControls}
          onAction={({ nativeEvent }) => dispatchNative(nativeEvent)}
          onRowTransportReady={({ nativeEvent }) => admit(nativeEvent)}
          onRowTransportError={({ nativeEvent }) => reject(nativeEvent)}
          onFilter={onFilter}
          style={styles.fill}
        />
        {probePlacement === 'after' && probe}
        {!(controls.displayReady && rowToken) && <T style={styles.line}>Loading contacts…</T>}
        {controls.favoritesError ? (
          <View style={styles.line}>
            <FavoritesFailure error={controls.favoritesError} onRetry={retryFavorites} />
          </View>
        ) : null}
      </View>
    );
  });
}

/**
 * Adds the input state and the filter request to the controls. The memo keeps the object the same
 * until one of them changes, so other renders don't hand the view new controls. An absent input or
 * request leaves its key out altogether.
 */
function useViewControls(controls: DirectoryControls, filterRequest?: DirectoryFilterRequest) {
  const input = useNativeContactsDirectoryInput();
  const externalInputVisible = usePersistentContactsInputVisible();
  return useMemo(
    () => ({
      ...controls,
      externalInputVisible,
      ...(input && { input }),
      ...(filterRequest && { filterRequest }),
    }),
    [controls, externalInputVisible, filterRequest, input],
  );
}

function useTraces(
  { reportFailure, reportPresentation }: Reporters,
  transport: ReturnType<typeof useDirectoryTransport>,
  personalDisplayFallback: boolean,
): void {
  const { snapshot, controls, published, sourceCurrent, admissionMatched, state, viewRef } =
    transport;
  // Runs again when the snapshot changes during a failure, so one cause can be reported for
  // several snapshots.
  useEffect(() => {
    if (state.status === 'failed') reportFailure?.(state.cause, snapshot);
  }, [reportFailure, snapshot, state]);
  // An effect runs after refs are set, so `viewRef.current` shows whether the view was attached by
  // this commit. A later change of the ref alone doesn't run it again.
  useEffect(() => {
    const flags = {
      published,
      sourceCurrent,
      admissionMatched,
      displayReady: controls.displayReady,
      actionReady: controls.ready,
      shared: controls.shared,
      importing: controls.importing,
      favoritesUnavailable: Boolean(controls.favoritesError),
      nativeAttached: viewRef.current !== null,
      rowsReady: state.status === 'ready',
      failed: state.status === 'failed',
      personalDisplayFallback,
    };
    const { acceptedSequence, activationEpoch, rows } = snapshot;
    const nativeTag = viewRef.current?.nativeTag;
    // The flags go to both receivers, but the native tag and the row count go to the reporter
    // alone.
    reportPresentation?.({ acceptedSequence, rowCount: rows.length, nativeTag, ...flags });
    recordQaNativeDirectoryActivation('source-observed', activationEpoch, flags);
  }, [
    admissionMatched,
    controls,
    personalDisplayFallback,
    published,
    reportPresentation,
    snapshot,
    sourceCurrent,
    state,
    viewRef,
  ]);
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  line: { alignItems: 'flex-start', gap: 8, padding: 16 },
});
