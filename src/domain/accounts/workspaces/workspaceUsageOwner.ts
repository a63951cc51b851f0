import { isActive } from './activeParts';
import type { WorkspaceMembership } from './sharedWorkspace';

/** The account that pays for a shared workspace's usage: the active owner who joined first. */
export function workspaceUsageOwner(
  memberships: readonly WorkspaceMembership[],
): string | undefined {
  return memberships
    .filter((member) => isActive(member) && member.role === 'owner')
    .sort(
      (one, other) =>
        one.joinedAt - other.joinedAt || one.ownerAccountId.localeCompare(other.ownerAccountId),
    )[0]?.ownerAccountId;
}
