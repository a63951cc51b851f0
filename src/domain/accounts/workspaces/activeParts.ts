import type {
  LineAllocation,
  SharedWorkspaceState,
  WorkspaceInvitation,
  WorkspaceMembership,
} from './sharedWorkspace';

/** Whether a membership or an allocation still runs. */
export function isActive(period: { endedAt?: number }): boolean {
  return period.endedAt === undefined;
}

export function activeMembershipOf(
  state: SharedWorkspaceState,
  ownerAccountId: string,
): WorkspaceMembership | undefined {
  return state.memberships.find(
    (membership) => isActive(membership) && membership.ownerAccountId === ownerAccountId,
  );
}

/** An invitation that can still be accepted. */
export function isLiveInvitation(invitation: WorkspaceInvitation, now: number): boolean {
  return invitation.status === 'pending' && invitation.expiresAt > now;
}

export function activeAllocationOf(
  state: SharedWorkspaceState,
  lineAssignmentId: string | undefined,
): LineAllocation | undefined {
  return state.allocations.find(
    (allocation) => isActive(allocation) && allocation.lineAssignmentId === lineAssignmentId,
  );
}

/** Whether a line is shared with everyone or given to this member. */
export function isOpenTo({ audience }: LineAllocation, membershipId: string): boolean {
  return audience.kind === 'shared' || audience.membershipId === membershipId;
}
