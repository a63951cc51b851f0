/*
 * Brings an incoming workspace into the phone's state, whether it was saved or just fetched.
 * Settings are reconciled first, then number choices, and the result goes into the shown data. A
 * network answer also marks the phone fresh and updates the feed, the call tracker and voice. The
 * service issue is passed on for both sources.
 */
import { availableLineId } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import { track } from '@/telemetry';
import { reconcileIncomingVoice } from '@/voice';
import { retainConfirmedWorkspaceSettings } from '../settings/confirmedSettings';
import type { ConnectionRefs, WorkspaceSource } from './connectionRefs';
import { shareWorkspace } from './shareWorkspace';
import type { SyncContext } from './syncContext';
import { belongsTo, hasHistory } from './workspaceState';

/** The one door by which a workspace, from the device or the service, reaches the phone. */
export function applyIncomingWorkspace(
  context: SyncContext,
  incoming: WorkspaceSnapshot,
  source: WorkspaceSource,
): void {
  const { accountId, session, setters, feed, numbers } = context;
  // An answer may arrive after the account has changed. It is dropped here, before anything is
  // reported or stored.
  if (session.currentAccountId.current !== accountId || !belongsTo(incoming, accountId)) return;

  const workspace = numbers.local.reconcile(
    retainConfirmedWorkspaceSettings(incoming, feed.latest(), source, accountId),
    source,
    accountId,
    setters.setLocalStorageError,
  );
  reportFirstOf(source, workspace, context.refs);
  setters.change(({ data, selectedLineId }) => ({
    data: shareWorkspace(data, workspace),
    dataProvenance: source,
    selectedLineId: availableLineId(workspace, selectedLineId),
  }));
  if (source === 'network') networkReached(context, workspace);
  session.notices.serviceIssue(workspace.serviceIssue);
}

/**
 * A saved copy skips all of this: it proves neither that the service can be reached nor which
 * calls are still going on.
 */
function networkReached(context: SyncContext, workspace: WorkspaceSnapshot) {
  const { accountId, session, setters, feed, tracker } = context;
  setters.change({ hydrationState: 'fresh', reachable: true });
  session.notices.networkReached();
  session.notices.reconcileCalls(workspace.calls);
  feed.accept(workspace);
  tracker.dropEnded(workspace);
  reconcileIncomingVoice(workspace.calls, accountId);
  tracker.reconcileVoice(workspace);
}

function reportFirstOf(
  source: WorkspaceSource,
  workspace: WorkspaceSnapshot,
  refs: ConnectionRefs,
) {
  // Each source is reported once for the life of `refs`, so later answers add no events.
  if (refs.trackedHydration.has(source)) return;
  refs.trackedHydration.add(source);
  track('vizez_workspace_ready', {
    source,
    duration_ms: Math.round(performance.now() - refs.startedAt),
    has_history: hasHistory(workspace),
  });
}
