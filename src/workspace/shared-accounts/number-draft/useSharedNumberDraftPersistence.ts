/*
 * Ties the store of draft rights to what React knows of the selected shared account. Each render
 * works out whether access is confirmed, a layout effect then revokes or confirms scopes, and the
 * published map brings the scope back into the render. The hook hands it on under the lease of the
 * shown account, or gives undefined while no right is held.
 */
import { useLayoutEffect, useMemo, useSyncExternalStore } from 'react';
import type { SharedWorkspaces } from '@/data';
import type { WorkspaceHead } from '@/domain';
import type { NumberDraftPersistence } from '../../numbers';
import type { SourceLease } from '../source/sharedWorkspaceSource';
import { NO_ACCOUNT } from '../source/useSharedWorkspaceSource';
import { postSharedDraft } from './postSharedDraft';
import {
  createSharedNumberDraftPersistence,
  mayManage,
  type DraftAccess,
  type DraftScope,
  type SaveSharedDraft,
} from './sharedNumberDraftPersistence';

export type DraftFacts = Pick<SharedWorkspaces, 'directory' | 'overview' | 'deniedWorkspaceId'> & {
  accountId: string;
  authorized: boolean;
  /** The selected shared account. */
  workspaceId: string | undefined;
  /** Its accepted snapshot, and the lease that it was read under. */
  confirmed: Pick<WorkspaceHead, 'workspaceId' | 'membershipId'> | null;
  source: SourceLease | undefined;
  denied: boolean;
  refresh(): Promise<unknown>;
};

/** Snapshot, overview and directory all have to agree that this member manages the account. */
export function confirmedDraftAccess(facts: DraftFacts): DraftAccess | undefined {
  const { directory, overview } = facts;
  const { workspaceId, membershipId } = facts.confirmed ?? {};
  if (!facts.authorized || facts.denied || !workspaceId || !membershipId) return undefined;
  const access = { workspaceId, membershipId };
  // A missing overview, or one of another account, gives no access here, though mayManage() would
  // let it pass: beginning a right asks for more than keeping it.
  const agreed = overview?.workspace.id === workspaceId && mayManage(access, directory, overview);
  return agreed ? access : undefined;
}

export function createUseSharedNumberDraftPersistence(save: SaveSharedDraft) {
  return function useDraftPersistence(facts: DraftFacts): NumberDraftPersistence | undefined {
    const { accountId, authorized, source, refresh } = facts;
    // Another accountId gets a new store, so no scope of the former person carries over.
    const persistence = useMemo(
      () => createSharedNumberDraftPersistence(accountId, save),
      [accountId],
    );
    // Has to stand before the next effect, because confirm() is ignored until start() has run. Its
    // cleanup empties the map once authorization ends.
    useLayoutEffect(
      () => (authorized ? persistence.start() : undefined),
      [persistence, authorized],
    );

    const access = confirmedDraftAccess(facts);
    // Without a dependency list this runs after every render. Confirming a membership that is
    // already held publishes nothing, so that step doesn't cause another render.
    useLayoutEffect(() => {
      persistence.reconcile(facts.directory, facts.overview);
      if (facts.denied && facts.workspaceId) persistence.revoke(facts.workspaceId);
      if (facts.deniedWorkspaceId) persistence.revoke(facts.deniedWorkspaceId);
      if (access && source?.isCurrent())
        persistence.confirm(access.workspaceId, access.membershipId);
    });

    const scopes = useSyncExternalStore(persistence.subscribe, persistence.getSnapshot);
    const held = access && scopes.get(access.workspaceId);
    // Until the effect has replaced it, the map can still hold the scope of an earlier membership,
    // which is not handed out.
    const scope = held?.membershipId === access?.membershipId ? held : undefined;
    return useMemo(
      () => scope && source && underLease(scope, source, refresh),
      [scope, source, refresh],
    );
  };
}

export const useSharedNumberDraftPersistence = createUseSharedNumberDraftPersistence(
  (workspaceId, expectedMembershipId, draft, guard) =>
    postSharedDraft(workspaceId, draft, guard, { expectedMembershipId }),
);

/** Only admitting needs the lease: what was admitted goes to its own account, whichever is shown. */
function underLease(
  scope: DraftScope,
  lease: SourceLease,
  refresh: () => Promise<unknown>,
): NumberDraftPersistence {
  return {
    scope,
    admit(draft) {
      if (!lease.isCurrent()) throw new Error(NO_ACCOUNT);
      const save = scope.admit(draft);
      return async () => {
        const saved = await save();
        // Not awaited, so the caller has its saved choices without waiting for the read. Once
        // another account is shown, there is no read at all.
        if (lease.isCurrent()) void refresh();
        return saved;
      };
    },
  };
}
