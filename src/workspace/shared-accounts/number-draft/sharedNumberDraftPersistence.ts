/*
 * Keeps a published map with one scope per shared account; a scope is good only while that very
 * object is in the map. start() has to run before confirm() can add a scope, and reconcile(),
 * revoke() or a refused save take scopes out. Saving goes in two steps, admit() and then the
 * function it returns, and both check the scope.
 */
import { workspaceAccessDenied } from '@/data';
import type { NumberDiscoveryDraft, WorkspaceDirectoryView, WorkspaceOverview } from '@/domain';
import { createClientPublication } from '@/state';

export type SaveSharedDraft = (
  workspaceId: string,
  membershipId: string,
  draft: NumberDiscoveryDraft,
  guard: () => void,
) => Promise<NumberDiscoveryDraft>;

export type DraftAccess = { workspaceId: string; membershipId: string };

/** One membership's right to save an account's number choices. */
export type DraftScope = DraftAccess & {
  accountId: string;
  isCurrent(): boolean;
  admit(draft: NumberDiscoveryDraft): () => Promise<NumberDiscoveryDraft>;
};

/** Holds, for each shared account, the right to save its number choices while the member manages it. */
export function createSharedNumberDraftPersistence(accountId: string, save: SaveSharedDraft) {
  const { publish, subscribe, getSnapshot } = createClientPublication<
    ReadonlyMap<string, DraftScope>
  >(new Map());
  let started: object | undefined;

  function revoke(workspaceId: string): void {
    const scopes = new Map(getSnapshot());
    if (scopes.delete(workspaceId)) publish(scopes);
  }

  function createScope(workspaceId: string, membershipId: string): DraftScope {
    // Compares the object, not the membership: after a revoke and a new confirm, saves admitted
    // under the old scope stay refused.
    const isCurrent = () => getSnapshot().get(workspaceId) === scope;
    function guard() {
      if (!isCurrent())
        throw new Error('These number choices no longer have access to this account.');
    }
    const scope: DraftScope = {
      accountId,
      workspaceId,
      membershipId,
      isCurrent,
      admit(draft) {
        guard();
        // Edits made to the draft or its shortlist entries after admitting don't reach a save that
        // is still waiting.
        const copy = { ...draft, shortlist: draft.shortlist.map((number) => ({ ...number })) };
        return async () => {
          guard();
          return save(workspaceId, membershipId, copy, guard).catch((error: unknown) => {
            // A late refusal of an old scope must not revoke a newer one of the same account.
            if (workspaceAccessDenied(error) && isCurrent()) revoke(workspaceId);
            throw error;
          });
        };
      },
    };
    return scope;
  }

  return {
    subscribe,
    getSnapshot,
    revoke,
    start(): () => void {
      // A stop that belongs to an earlier start finds another token here and leaves the newer
      // scopes alone.
      const token = (started = {});
      publish(new Map());
      return () => {
        if (started !== token) return;
        started = undefined;
        publish(new Map());
      };
    },
    confirm(workspaceId: string, membershipId: string): void {
      // Confirming a membership that is already held keeps its scope, and with it the saves it has
      // admitted.
      if (!started || getSnapshot().get(workspaceId)?.membershipId === membershipId) return;
      publish(new Map(getSnapshot()).set(workspaceId, createScope(workspaceId, membershipId)));
    },
    reconcile(directory: WorkspaceDirectoryView, overview: WorkspaceOverview | null): void {
      // revoke() publishes a changed copy, so the map walked here stays as it is.
      for (const scope of getSnapshot().values()) {
        if (!mayManage(scope, directory, overview)) revoke(scope.workspaceId);
      }
    },
  };
}

/** The overview of another account says nothing about this one. */
export function mayManage(
  { workspaceId, membershipId }: DraftAccess,
  directory: WorkspaceDirectoryView,
  overview: WorkspaceOverview | null,
): boolean {
  const listed = directory.workspaces.find(({ id }) => id === workspaceId);
  if (!listed || listed.role === 'member') return false;
  if (overview?.workspace.id !== workspaceId) return true;
  // Somebody who left and joined again has another membership id, and a missing own row counts as
  // no right.
  const own = overview.members.find(({ isYou }) => isYou);
  return own?.id === membershipId && own.role !== 'member';
}
