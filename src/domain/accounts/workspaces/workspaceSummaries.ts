/*
 * Reduces shared workspace states to short entries for one account, with its personal account in
 * front. workspaceSummary judges a single state, workspaceSummaries collects the results in the
 * order of the states, and workspacesForOwner trims them to id, kind, name and role.
 */
import { activeMembershipOf, isActive } from './activeParts';
import type { WorkspaceSummary } from './directoryRecords';
import type { SharedWorkspaceState } from './sharedWorkspace';

type WorkspaceEntry = Pick<WorkspaceSummary, 'id' | 'kind' | 'name' | 'role'>;

/** The accounts a person can switch between, the personal one first. */
export function workspacesForOwner(
  ownerAccountId: string,
  states: readonly SharedWorkspaceState[],
): WorkspaceEntry[] {
  return workspaceSummaries(ownerAccountId, states).map(({ id, kind, name, role }) => ({
    id,
    kind,
    name,
    role,
  }));
}

/**
 * The personal account has no shared state to read, so its revision and counts are fixed, and its
 * id is the owner account id itself.
 */
export function personalSummary(ownerAccountId: string): WorkspaceSummary {
  return {
    id: ownerAccountId,
    name: 'Personal',
    kind: 'personal',
    role: 'owner',
    revision: 0,
    memberCount: 1,
    lineCount: 0,
  };
}

export function workspaceSummaries(
  ownerAccountId: string,
  states: readonly SharedWorkspaceState[],
): WorkspaceSummary[] {
  const personal = personalSummary(ownerAccountId);
  // The empty array makes flatMap drop states the account doesn't actively belong to.
  return [personal, ...states.flatMap((state) => workspaceSummary(ownerAccountId, state) ?? [])];
}

/** The workspace as the account sees it, or nothing when it doesn't belong to it now. */
export function workspaceSummary(
  ownerAccountId: string,
  state: SharedWorkspaceState,
): WorkspaceSummary | undefined {
  const membership = activeMembershipOf(state, ownerAccountId);
  return (
    membership && {
      id: state.id,
      name: state.name,
      kind: state.kind,
      role: membership.role,
      revision: state.revision,
      memberCount: state.memberships.filter(isActive).length,
      lineCount: state.allocations.filter(isActive).length,
    }
  );
}
