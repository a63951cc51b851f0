/*
 * Builds two views from stored workspace states: one person's accounts and live invitations, and
 * the details of one workspace for one of its members. Both load state from the store, keep what
 * is active or live, and return plain records without saving anything. In the detailed view the
 * viewer's role is settled first, because it decides which invitations, allocations and lines the
 * later steps include.
 */
import { betaAccess } from '../betaAccess';
import type { QaAccountPolicy } from '../qa/qaAccount';
import { activeMembershipOf, isActive, isLiveInvitation, isOpenTo } from './activeParts';
import { requirePaidByQaAccount, workspaceUnavailable } from './directoryAccess';
import type {
  DirectoryInvitation,
  WorkspaceDirectoryView,
  WorkspaceOverview,
} from './directoryRecords';
import type { WorkspaceDirectoryStore } from './directoryStore';
import type { SharedWorkspaceState } from './sharedWorkspace';
import { canChangeAccountSettings } from './workspaceRoles';
import { workspaceSummaries, workspaceSummary } from './workspaceSummaries';
import { workspaceUsageOwner } from './workspaceUsageOwner';

/** The accounts a person belongs to and the invitations they can accept. */
export async function listWorkspaceDirectory(
  store: WorkspaceDirectoryStore,
  ownerAccountId: string,
  now: number,
  qaPolicy?: QaAccountPolicy,
): Promise<WorkspaceDirectoryView> {
  const documents = await store.list(ownerAccountId);
  // Under a QA policy only workspaces whose usage this account pays for remain, for the
  // invitations too, so one with no active owner drops out. Without a policy the whole list
  // passes.
  const states = documents
    .map(({ state }) => state)
    .filter((state) => !qaPolicy || workspaceUsageOwner(state.memberships) === ownerAccountId);
  return {
    workspaces: workspaceSummaries(ownerAccountId, states),
    invitations: states.flatMap((state) => invitationsTo(ownerAccountId, state, now)),
  };
}

function invitationsTo(
  ownerAccountId: string,
  state: SharedWorkspaceState,
  now: number,
): DirectoryInvitation[] {
  return state.invitations
    .filter(
      (invitation) =>
        invitation.recipientOwnerAccountId === ownerAccountId && isLiveInvitation(invitation, now),
    )
    .map(({ id, role, expiresAt }) => ({
      id,
      workspaceId: state.id,
      workspaceName: state.name,
      revision: state.revision,
      kind: state.kind,
      role,
      expiresAt,
    }));
}

/** One shared account as one of its members may see it. */
export async function workspaceOverview(
  store: WorkspaceDirectoryStore,
  ownerAccountId: string,
  workspaceId: string,
  now: number,
  qaPolicy?: QaAccountPolicy,
): Promise<WorkspaceOverview> {
  // An unknown workspace and one the caller doesn't actively belong to end in the same refusal, as
  // both leave viewer undefined.
  const state = (await store.load(workspaceId))?.state;
  const viewer = state && activeMembershipOf(state, ownerAccountId);
  const workspace = state && workspaceSummary(ownerAccountId, state);
  if (!viewer || !workspace) throw workspaceUnavailable();
  requirePaidByQaAccount(qaPolicy, ownerAccountId, state);

  const isManager = canChangeAccountSettings(viewer);
  const members = state.memberships.filter(isActive);
  // Plain members get an empty list, so the name lookup below doesn't ask for invited people
  // either.
  const invitations = isManager
    ? state.invitations.filter((invitation) => isLiveInvitation(invitation, now))
    : [];
  const names = await store.people([
    ...members.map((member) => member.ownerAccountId),
    ...invitations.map((invitation) => invitation.recipientOwnerAccountId),
  ]);
  const inventory = await store.inventory(workspaceId);
  // Ended allocations are dropped for everyone; a plain member also loses those not open to their
  // membership.
  const allocations = state.allocations.filter(
    (allocation) => isActive(allocation) && (isManager || isOpenTo(allocation, viewer.id)),
  );
  // Lines follow from the visible allocations: with L1 and L2 in the inventory and an open
  // allocation for L1 alone, a plain member sees L1, while a manager sees both, allocated or not.
  const openLines = new Set(allocations.map((allocation) => allocation.lineAssignmentId));
  return {
    workspace,
    members: members.map(({ id, role, callProfile, ownerAccountId: account }) => ({
      id,
      name: names.get(account) ?? 'Member',
      role,
      isYou: id === viewer.id,
      ...(callProfile && { callProfile }),
    })),
    invitations: invitations.map(({ id, role, expiresAt, recipientOwnerAccountId }) => ({
      id,
      name: names.get(recipientOwnerAccountId) ?? 'Invited member',
      role,
      expiresAt,
    })),
    allocations,
    lines: inventory.filter((line) => isManager || openLines.has(line.id)),
    plan: {
      id: state.id,
      name: betaAccess.name,
      monthlyPrice: betaAccess.monthlyAmount,
      currency: betaAccess.currency,
    },
  };
}
