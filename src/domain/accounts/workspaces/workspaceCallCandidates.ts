/*
 * Lists the members to whom a call can be handed, with their devices. Active members are filtered
 * by the access rules for the call's record and line, then joined with devices through their owner
 * account. Members who cannot answer now stay in the list, marked as unavailable.
 */
import type { CallCandidate } from '../../calls/joining/callCandidate';
import { isActive } from './activeParts';
import { isAllowed } from './refusal';
import type { SharedWorkspaceState, WorkspaceMembership } from './sharedWorkspace';
import { authorizeWorkspaceLine, authorizeWorkspaceRecord } from './workspaceEntitlement';
import type { WorkspaceActivity } from './workspaceVizezRequest';

export type WorkspaceDevice = { id: string; ownerAccountId: string; reachable: boolean };

/** A member to whom a call can be handed; `actor` is their membership id. */
export type WorkspaceCallCandidate = CallCandidate;

export function workspaceCallCandidates({
  state,
  scope,
  devices,
}: {
  state: SharedWorkspaceState;
  /** The call to hand over. */
  scope: WorkspaceActivity | undefined;
  devices: readonly WorkspaceDevice[];
}): WorkspaceCallCandidate[] {
  if (!scope) return [];
  return state.memberships
    .filter((member) => isActive(member) && mayTakeCall(state, member, scope))
    .map((member) => {
      const own = devices.filter(({ ownerAccountId }) => ownerAccountId === member.ownerAccountId);
      const reachable = own.filter((device) => device.reachable);
      // A blank name falls back to the workspace's name as a missing one does, hence the logical
      // or. A member without a profile counts as accepting calls; just an explicit false, or
      // having no reachable device, makes them unavailable.
      return {
        actor: member.id,
        name: member.callProfile?.name.trim() || `someone at ${state.name}`,
        expertise: member.callProfile?.expertise ?? [],
        available: member.callProfile?.acceptingCalls !== false && reachable.length > 0,
        deviceIds: own.map(({ id }) => id),
        reachableDeviceIds: reachable.map(({ id }) => id),
      };
    });
}

function mayTakeCall(
  state: SharedWorkspaceState,
  { ownerAccountId }: WorkspaceMembership,
  scope: WorkspaceActivity,
): boolean {
  // Both rules must pass: access to the call's record and present use of its line. A policy
  // refusal drops the member, while other errors still surface.
  return isAllowed(() => {
    authorizeWorkspaceRecord(state, ownerAccountId, scope);
    authorizeWorkspaceLine(state, ownerAccountId, scope.allocationId);
  });
}
