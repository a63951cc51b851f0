/*
 * Feeds the workspace's directory snapshot to the native list and reads back how its rows stand.
 * The snapshot and its readiness go in through accept in a layout effect, the view goes in through
 * its ref, and the row state comes back as an external store. One mounted-rows object is kept
 * across renders, so these paths meet in the same state.
 */
import { useCallback, useLayoutEffect, useRef, useState, useSyncExternalStore } from 'react';
import {
  useDirectoryControls,
  useDirectoryPublicationReady,
  useDirectoryRowPublication,
  useDirectoryRows,
} from '@/workspace';
import { createMountedDirectoryRows } from '../transport/mountedDirectoryRows';
import type { NativeDirectoryRows } from '../transport/nativeDirectoryRows';
import { pendingRows, type DirectoryViewInstance } from '../transport/rowRecords';

/** Sends the store's rows to the view that is given `attach` as its ref, and tells how that stands. */
export function useDirectoryTransport(queues: NativeDirectoryRows) {
  const snapshot = useDirectoryRows();
  const controls = useDirectoryControls();
  const published = useDirectoryPublicationReady(snapshot, controls);
  const isCurrent = useDirectoryRowPublication();
  const { displayReady } = controls;

  const [mounted] = useState(() => createMountedDirectoryRows(queues));
  const rows = useSyncExternalStore(mounted.subscribe, mounted.getSnapshot);
  useLayoutEffect(() => mounted.start(), [mounted]);
  useLayoutEffect(
    () => mounted.accept(snapshot, published, isCurrent, displayReady),
    [displayReady, isCurrent, mounted, published, snapshot],
  );

  const viewRef = useRef<DirectoryViewInstance>(null);
  const attach = useCallback(
    (view: DirectoryViewInstance | null) => {
      viewRef.current = view;
      mounted.attach(view);
    },
    [mounted],
  );

  // A row state that belongs to an earlier snapshot is told as pending: in the render that brings
  // a new snapshot, the layout effect has not yet handed it on.
  return {
    snapshot,
    controls,
    published,
    sourceCurrent: isCurrent(snapshot),
    state: published && rows.snapshot === snapshot ? rows.state : pendingRows,
    admissionMatched: mounted.isAdmitted(snapshot),
    viewRef,
    attach,
    admit: mounted.admit,
    reject: mounted.reject,
  };
}
