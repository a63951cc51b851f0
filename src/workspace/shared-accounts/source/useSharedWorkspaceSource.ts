import { useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import type { BusyDeadlines } from '@/data';
import type { WorkspaceSnapshot } from '@/domain';
import type { Update } from '@/state';
import { startForegroundReads } from './foregroundReads';
import {
  createSharedLinePreference,
  createSharedWorkspaceSource,
  type SharedReadOutcome,
  type SharedSourceState,
  type SharedWorkspaceSource,
  type SourceLease,
  type WorkspaceChange,
} from './sharedWorkspaceSource';

export const NO_ACCOUNT = 'Choose an available account first.';

const POLL_MS = 5000;

export type SourceRoad = {
  load(groupId: string, signal: AbortSignal, membershipId: string): Promise<WorkspaceSnapshot>;
  foreground: { isActive(): boolean; subscribe(onActive: () => void): () => void };
  busy: BusyDeadlines;
};

/** Its functions stay the same for as long as the lease does. */
export type SharedSource = SharedSourceState & ReturnType<typeof leaseActions>;

export function createUseSharedWorkspaceSource(road: SourceRoad) {
  return function useSharedWorkspaceSource(
    groupId: string | undefined,
    membershipId: string | undefined,
    contextKey: string,
    enabled: boolean,
    refreshOverview: () => Promise<unknown>,
  ): SharedSource {
    const [linePreference] = useState(createSharedLinePreference);
    const source = useMemo(() => {
      async function loadSnapshot(signal: AbortSignal) {
        if (!enabled || !contextKey || !groupId || !membershipId) throw new Error(NO_ACCOUNT);
        return road.busy.read(groupId, signal, () => road.load(groupId, signal, membershipId));
      }
      const account = { groupId, membershipId, linePreference };
      return createSharedWorkspaceSource({ ...account, loadSnapshot, refreshOverview });
    }, [groupId, membershipId, contextKey, enabled, linePreference, refreshOverview]);
    // Before the paint, so that nothing pressed in the next account can still act in the last.
    useLayoutEffect(() => (enabled ? source.start() : undefined), [source, enabled]);

    const state = useSyncExternalStore(source.subscribe, source.getSnapshot);
    const { lease } = state;
    useEffect(
      () => (lease && groupId ? keepFresh(source, lease, groupId, road) : undefined),
      [source, lease, groupId],
    );
    const hasMember = Boolean(groupId && membershipId);
    const actions = useMemo(
      () => leaseActions(source, lease, hasMember),
      [source, lease, hasMember],
    );
    return { ...state, ...actions };
  };
}

function leaseActions(
  source: SharedWorkspaceSource,
  lease: SourceLease | undefined,
  hasMember: boolean,
) {
  const isCurrent = () => lease?.isCurrent() ?? false;
  return {
    isCurrent,
    /** What was read last, also since the last drawing. */
    latest: () => source.getSnapshot().workspace,
    assertSelected(): void {
      if (!hasMember || !isCurrent()) throw new Error(NO_ACCOUNT);
    },
    /**
     * A quiet read whose failure shows as the `error` alone. The command before it has had its own
     * answer: told as failed, it would be sent a second time.
     */
    async loadAfterCommand(): Promise<void> {
      if (lease) await source.readFor(lease, 'quiet');
    },
    read: async (): Promise<SharedReadOutcome> =>
      lease ? source.readFor(lease, 'quiet') : { _tag: 'Disposed' },
    /** A quiet read; tells whether it worked. */
    refresh: async () =>
      lease !== undefined && (await source.readFor(lease, 'quiet'))._tag !== 'Failed',
    setSelectedLine: (line: Update<string>) => lease && source.selectLineFor(lease, line),
    clearError: () => lease && source.clearErrorFor(lease),
    change: (change: WorkspaceChange) => lease && source.changeFor(lease, change),
  };
}

/** A shared account has no event stream: it is polled, and read again whenever the app comes back. */
function keepFresh(
  source: SharedWorkspaceSource,
  lease: SourceLease,
  groupId: string,
  { foreground, busy }: SourceRoad,
): () => void {
  const busyFor = () => busy.remaining(groupId);
  const stopPolling = startForegroundReads({
    interval: POLL_MS,
    isActive: foreground.isActive,
    busyFor,
    async read() {
      if (!source.isReadingFor(lease)) await source.readFor(lease, 'quiet');
      return busyFor();
    },
  });
  const unsubscribe = foreground.subscribe(() => {
    if (busyFor() === 0 || !source.isReadingFor(lease)) void source.readFor(lease);
  });
  return () => {
    stopPolling();
    unsubscribe();
  };
}
