// Only a service runs this, never the app.

import { isActive } from './activeParts';
import { refusal } from './refusal';
import type { LineAllocation, SharedWorkspaceState, WorkspaceMembership } from './sharedWorkspace';
import { authorizeWorkspaceLine } from './workspaceEntitlement';

/** Whom a call in progress belongs to. */
export type CallAssignment = {
  allocationId: string;
  /** Present when a member started the call. */
  actorMembershipId?: string;
};

/** A call that a member started goes on only while they belong here and the line is still theirs. */
export function authorizeWorkspaceSdkCall(
  state: SharedWorkspaceState,
  call: CallAssignment | undefined,
): LineAllocation {
  const member = call && activeMember(state, call.actorMembershipId);
  if (!member) throw membershipEnded();
  return authorizeWorkspaceLine(state, member.ownerAccountId, call.allocationId);
}

export function authorizeWorkspaceActiveCall(
  state: SharedWorkspaceState,
  assignment: CallAssignment | undefined,
): LineAllocation {
  if (!assignment) throw refusal('forbidden', 'This call has no current assignment.');
  if (assignment.actorMembershipId !== undefined) {
    return authorizeWorkspaceSdkCall(state, assignment);
  }
  const allocation = state.allocations.find(({ id }) => id === assignment.allocationId);
  if (!allocation || !isActive(allocation)) {
    throw refusal('forbidden', "This call's assignment has ended.");
  }
  const { audience } = allocation;
  if (audience.kind === 'member' && !activeMember(state, audience.membershipId)) {
    throw membershipEnded();
  }
  return allocation;
}

function activeMember(
  state: SharedWorkspaceState,
  membershipId: string | undefined,
): WorkspaceMembership | undefined {
  return state.memberships.find((member) => member.id === membershipId && isActive(member));
}

function membershipEnded() {
  return refusal('forbidden', "This call's membership has ended.");
}
