/*
 * Builds the first state of a shared workspace, at revision 0, with the creator as its only member
 * and owner. Later commands need an active member to act, so it cannot start empty.
 */
import { z } from 'zod';
import { validRequest, visibleWorkspaceName } from './requestChecks';
import { type SharedWorkspaceState, WorkspaceKind, WorkspaceName } from './sharedWorkspace';
import { WorkspaceChangeContext } from './workspaceCommand';

const NewWorkspace = z.object({ kind: WorkspaceKind, name: WorkspaceName });

export function createSharedWorkspace(
  input: z.infer<typeof NewWorkspace>,
  context: WorkspaceChangeContext,
): SharedWorkspaceState {
  const { newId, now, actorOwnerAccountId } = validRequest(WorkspaceChangeContext, context);
  const { kind, name } = validRequest(NewWorkspace, input);
  // Both ids derive from the one new identity: 'abc' gives 'workspace:abc' and 'creator:abc'.
  return {
    id: `workspace:${newId}`,
    kind,
    name: visibleWorkspaceName(name),
    revision: 0,
    createdAt: now,
    updatedAt: now,
    memberships: [
      { id: `creator:${newId}`, ownerAccountId: actorOwnerAccountId, role: 'owner', joinedAt: now },
    ],
    invitations: [],
    allocations: [],
  };
}
