/*
 * Decides when the mounted view may be sent rows, and publishes the outcome. Snapshots arrive
 * through accept, views through attach and the view's consent through admit; each change ends in
 * refresh, which decides anew whether to close, wait or request. Rows are requested once this is
 * started, a view with row methods is attached, the snapshot is admitted and current, and the view
 * has named that same snapshot. The outcome is published together with its snapshot, so readers
 * can tell whether it is still theirs.
 */
import { createClientPublication } from '@/state';
import type { DirectorySnapshot } from '@/workspace';
import type { NativeDirectoryRows } from './nativeDirectoryRows';
import {
  admissionOf,
  failedRows,
  hasNativeDirectoryRowMethods,
  NATIVE_LIMIT_MS,
  pendingRows,
  sameRows,
  type DirectoryRowState,
  type DirectoryViewInstance,
  type RowsStamp,
} from './rowRecords';
import type { RowRequest } from './viewQueue';

type Accepted = {
  snapshot: DirectorySnapshot;
  admitted: boolean;
  isCurrent: (snapshot: DirectorySnapshot) => boolean;
};

type Published = { snapshot?: DirectorySnapshot; state: DirectoryRowState };

const nothing: Published = { state: pendingRows };

/** Brings the store's rows into the view that is mounted now, once that has said it is ready for them. */
export function createMountedDirectoryRows(queues: NativeDirectoryRows) {
  const published = createClientPublication(nothing);
  // Keyed weakly by view, so the consent of one view does not count for another and goes when the
  // view goes.
  const admissions = new WeakMap<DirectoryViewInstance, RowsStamp>();
  let started = false;
  let view: DirectoryViewInstance | null = null;
  let accepted: Accepted | undefined;
  let displayReady = false;
  let admissionTimer: ReturnType<typeof setTimeout> | undefined;
  let request: RowRequest | undefined;
  let unsubscribe: (() => void) | undefined;

  const workingSnapshot = () =>
    accepted?.admitted && accepted.isCurrent(accepted.snapshot) ? accepted.snapshot : undefined;

  // A failure counts for the snapshot it was published with; once another snapshot is current,
  // admissions are taken again.
  function hasFailed(): boolean {
    const { snapshot, state } = published.getSnapshot();
    return state.status === 'failed' && snapshot === workingSnapshot();
  }

  function publish(snapshot: DirectorySnapshot, state: DirectoryRowState): void {
    const shown = published.getSnapshot();
    if (shown.snapshot !== snapshot || shown.state !== state)
      published.publish({ snapshot, state });
  }

  /** A failure stays: it is what removed the view, and a new view would be tried at once. */
  function closeEverything(): void {
    clearTimeout(admissionTimer);
    unsubscribe?.();
    request?.close();
    request = unsubscribe = undefined;
    if (!hasFailed()) published.publish(nothing);
  }

  // Callers close everything first, which clears the earlier timer. The snapshot is checked again
  // on expiry, since it may have gone stale without a refresh.
  function awaitAdmission(snapshot: DirectorySnapshot): void {
    publish(snapshot, pendingRows);
    admissionTimer = setTimeout(() => {
      if (workingSnapshot() === snapshot) publish(snapshot, failedRows('native-admission-timeout'));
    }, NATIVE_LIMIT_MS);
  }

  function refresh(): void {
    const snapshot = workingSnapshot();
    if (!started || !view || !snapshot) return closeEverything();
    if (!hasNativeDirectoryRowMethods(view)) {
      closeEverything();
      return publish(snapshot, failedRows('row-methods-unavailable'));
    }
    if (!sameRows(admissions.get(view), snapshot)) {
      closeEverything();
      // Rows not ready for display leave the state pending without a timer, so the wait for
      // consent cannot run out before they are wanted.
      return displayReady ? awaitAdmission(snapshot) : undefined;
    }
    clearTimeout(admissionTimer);
    const askedFor = accepted;
    const isCurrent = () => started && accepted === askedFor && workingSnapshot() === snapshot;
    const next = queues.request(view, snapshot, isCurrent, () => displayReady);
    const show = () => publish(snapshot, next.getSnapshot());
    unsubscribe?.();
    unsubscribe = next.subscribe(show);
    // The new request is in place before the old one closes, so a refresh for the same snapshot
    // does not leave the view without a request in between.
    request?.close();
    request = next;
    show();
  }

  return {
    getSnapshot: published.getSnapshot,
    subscribe: published.subscribe,

    /** Whether the view has said that it is ready for these rows. */
    isAdmitted: (snapshot: DirectorySnapshot) =>
      view !== null && sameRows(admissions.get(view), snapshot),

    attach(mounted: DirectoryViewInstance | null): void {
      view = mounted;
      refresh();
    },

    accept(
      snapshot: DirectorySnapshot,
      admitted: boolean,
      isCurrent: Accepted['isCurrent'],
      ready = true,
    ): void {
      const isSame =
        accepted?.snapshot === snapshot &&
        accepted.admitted === admitted &&
        accepted.isCurrent === isCurrent;
      if (isSame && ready === displayReady) return;
      displayReady = ready;
      // A change of readiness alone keeps the accepted record, so a request already made for it
      // stays current.
      if (!isSame) accepted = { snapshot, admitted, isCurrent };
      // A snapshot that is not admitted cancels the view's consent, and the view has to admit
      // again before rows are sent.
      if (!admitted && view) admissions.delete(view);
      refresh();
    },

    /** Takes the native list's leave to send it rows, which may be anything: it comes from outside. */
    admit(record: unknown): void {
      if (!hasNativeDirectoryRowMethods(view) || hasFailed()) return;
      const admission = admissionOf(record, view);
      if (!admission || sameRows(admissions.get(view), admission)) return;
      // Consent may come before the first snapshot and is then kept for it; after that it must
      // name the current rows.
      if (accepted && !sameRows(workingSnapshot(), admission)) return;
      admissions.set(view, admission);
      refresh();
    },

    /** Takes its refusal of rows, likewise. */
    reject: (record: unknown): void => request?.reject(record),

    start(): () => void {
      started = true;
      refresh();
      return () => {
        // View, snapshot and consent are kept, so a later start can request the rows again.
        started = false;
        refresh();
      };
    },
  };
}
