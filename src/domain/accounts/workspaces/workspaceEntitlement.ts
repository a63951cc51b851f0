import { activeMembershipOf, isActive, isOpenTo } from './activeParts';
import { instant } from './fields';
import { refusal } from './refusal';
import { validRequest } from './requestChecks';
import type { LineAllocation, SharedWorkspaceState, WorkspaceMembership } from './sharedWorkspace';

/** The allocation under which the account may use a line now. */
export function authorizeWorkspaceLine(
  state: SharedWorkspaceState,
  ownerAccountId: string,
  allocationId: string,
): LineAllocation {
  const { allocation } = entitlement(state, ownerAccountId, allocationId);
  if (!isActive(allocation)) throw refusal('unavailable', 'This line allocation has ended.');
  return allocation;
}

/**
 * The allocation that opens a past call or text to the account. People see what happened on a line
 * while it was theirs or shared and while they belonged to the workspace, and they keep seeing it.
 */
export function authorizeWorkspaceRecord(
  state: SharedWorkspaceState,
  ownerAccountId: string,
  activity: { occurredAt: number; allocationId: string },
): LineAllocation {
  const occurredAt = validRequest(instant, activity.occurredAt);
  const { allocation, member } = entitlement(state, ownerAccountId, activity.allocationId);
  if (
    occurredAt < allocation.startedAt ||
    occurredAt >= (allocation.endedAt ?? Infinity) ||
    occurredAt < member.joinedAt
  ) {
    throw refusal('forbidden', 'This record is outside your allocation or membership.');
  }
  return allocation;
}

function entitlement(
  state: SharedWorkspaceState,
  ownerAccountId: string,
  allocationId: string,
): { allocation: LineAllocation; member: WorkspaceMembership } {
  const member = activeMembershipOf(state, ownerAccountId);
  const allocation = state.allocations.find(({ id }) => id === allocationId);
  if (!member || !allocation || !isOpenTo(allocation, member.id)) {
    throw refusal('forbidden', 'This line allocation is not available to you.');
  }
  return { allocation, member };
}
