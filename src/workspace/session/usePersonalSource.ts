/*
 * Builds a workspace source for the session's account, starts it while the component is mounted,
 * and tells callers which of its phases still counts. A phase that begins goes through the start
 * callback to the tracker and the screening, while the source's snapshot comes back through
 * useSyncExternalStore as `committed`. So a caller can hold both the phase of its own render and
 * the one adopted last, and compare them. The feed is made once and outlives every source that is
 * built here.
 */
import { useEffect, useLayoutEffect, useMemo, useState, useSyncExternalStore } from 'react';
import { track } from '@/telemetry';
import { newId } from './newId';
import { createPersonalWorkspaceSource, type SourcePhase } from './personalWorkspaceSource';
import type { VizezSession } from './useVizezSession';
import { createWorkspaceFeed, type WorkspaceFeed } from './workspaceFeed';

/** Compared by identity: another object means that the workspace is read under another right. */
export type WorkspaceActivation = { isCurrent(): boolean };

export type PersonalSource = {
  /** The phase that this drawing was made under. */
  committed: SourcePhase | null;
  /** The phase begun last. */
  current(): SourcePhase | null;
  isCurrent(phase: SourcePhase | null | undefined): boolean;
  activation: WorkspaceActivation;
  feed: WorkspaceFeed;
};

type Screening = { adopt(phase: SourcePhase): void };

export function usePersonalSource(session: VizezSession, screening: Screening): PersonalSource {
  const { accountHydrated, serverAuthorized } = session;
  const accountId = session.account.id;
  const permit = session.personalDisplayPermit;
  // useState keeps the first tracker, so its functions never change identity and never make the
  // effect or the memo below run again.
  const [{ adopt, current, isCurrent }] = useState(createPhaseTracker);
  const [feed] = useState(createWorkspaceFeed);

  const source = useMemo(
    () =>
      createPersonalWorkspaceSource({
        accountId,
        enabled: accountHydrated && serverAuthorized,
        createId: newId,
        // Asks the permit again at each call, so a permit that lapses without being replaced by
        // another object is noticed too.
        isAuthorized: () => permits(permit, accountId),
      }),
    [accountHydrated, accountId, permit, serverAuthorized],
  );
  const committed = useSyncExternalStore(source.subscribe, source.getSnapshot);

  useLayoutEffect(
    () =>
      source.start((phase) => {
        // The tracker comes first: when the screening hears of the phase, `current()` already
        // gives that same phase.
        adopt(phase);
        screening.adopt(phase);
      }),
    [adopt, screening, source],
  );

  const waitsFor = sourceStep(session);
  useEffect(() => {
    track('vizez_onboarding_step', { step: 'workspace_source', source: waitsFor });
  }, [waitsFor]);

  // Apart from `committed`, what this depends on never changes, so `activation` becomes another
  // object exactly when the rendered phase does.
  return useMemo(
    () => ({
      committed,
      current,
      isCurrent,
      activation: { isCurrent: () => isCurrent(committed) },
      feed,
    }),
    [committed, current, feed, isCurrent],
  );
}

function createPhaseTracker() {
  let adopted: SourcePhase | null = null;
  return {
    adopt(phase: SourcePhase) {
      adopted = phase;
    },
    current: () => adopted,
    // The null check matters before anything is adopted, when null would otherwise equal null. The
    // phase adopted last also stops being current once it is no longer active.
    isCurrent: (phase: SourcePhase | null | undefined) =>
      phase != null && phase === adopted && phase.isActive(),
  };
}

function permits(permit: VizezSession['personalDisplayPermit'], accountId: string): boolean {
  return permit?.ownerAccountId === accountId && permit.isCurrent();
}

/**
 * Names the first thing still missing, in this order: with neither the cache read nor the server's
 * authorization, it gives 'waiting_for_cache'.
 */
function sourceStep(session: VizezSession): string {
  if (!session.accountHydrated) return 'waiting_for_cache';
  if (!session.serverAuthorized) return 'waiting_for_auth';
  const permitted = permits(session.personalDisplayPermit, session.account.id);
  return permitted ? 'ready' : 'waiting_for_display_permission';
}
