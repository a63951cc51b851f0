/*
 * Issues, accepts and revokes invitations to a workspace. Each command function checks its command
 * against the current state, throws a refusal at the first rule that fails, and otherwise returns
 * just the lists it changed, leaving the given state untouched. An invitation starts as pending
 * and ends as accepted or revoked, and its entry stays in the list. Time and new ids come in
 * through the context, so nothing here reads a clock. The member commands reuse the last function
 * when somebody's role changes or ends.
 */
import { dayMs } from '../../base/days';
import { activeMembershipOf, isActive, isLiveInvitation } from './activeParts';
import { type Change, type Changed, hasId, requireManager, withChanged } from './change';
import { refusal } from './refusal';
import type {
  SharedWorkspaceState,
  WorkspaceInvitation,
  WorkspaceMembership,
} from './sharedWorkspace';
import type { CommandOf, WorkspaceChangeContext } from './workspaceCommand';
import { canManageRole, canRevokeInvitation } from './workspaceRoles';

const lifetimeMs = 7 * dayMs;

export function invite({ state, actor, context }: Change, command: CommandOf<'invite'>): Changed {
  const { now, newId } = context;
  const { role, recipientOwnerAccountId } = command;
  requireManager(actor);
  if (!canManageRole(actor, role)) {
    throw refusal('forbidden', 'Your role cannot issue this invitation.');
  }
  // Judged at this moment, so an invitation that has expired but is still stored as pending does
  // not block a fresh one.
  const isInvited = state.invitations.some(
    (invitation) =>
      invitation.recipientOwnerAccountId === recipientOwnerAccountId &&
      isLiveInvitation(invitation, now),
  );
  if (isInvited || activeMembershipOf(state, recipientOwnerAccountId)) {
    throw refusal('conflict', 'This person is already a member or invited.');
  }
  const invitation: WorkspaceInvitation = {
    id: newId,
    issuerMembershipId: actor.id,
    recipientOwnerAccountId,
    role,
    expiresAt: now + lifetimeMs,
    status: 'pending',
  };
  return { invitations: [...state.invitations, invitation] };
}

export function acceptInvitation(
  state: SharedWorkspaceState,
  command: CommandOf<'accept_invitation'>,
  { now, newId, actorOwnerAccountId }: WorkspaceChangeContext,
): Changed {
  const invitation = state.invitations.find(hasId(command.invitationId));
  // An unknown id makes the first comparison fail, because undefined never equals an account id.
  // Unknown, foreign, expired and withdrawn invitations all get the same answer, so the caller
  // cannot tell them apart.
  if (
    invitation?.recipientOwnerAccountId !== actorOwnerAccountId ||
    !isLiveInvitation(invitation, now) ||
    !issuerMayStillInvite(state, invitation)
  ) {
    throw refusal('unavailable', 'This invitation is not available to accept.');
  }
  // The state may have changed since the invitation was issued, so the check made then is
  // repeated; accepting must not give one account a second active membership.
  if (activeMembershipOf(state, actorOwnerAccountId)) {
    throw refusal('conflict', 'You already belong to this account.');
  }
  const membership: WorkspaceMembership = {
    id: newId,
    ownerAccountId: actorOwnerAccountId,
    role: invitation.role,
    joinedAt: now,
  };
  // Both lists belong to one change: a membership stored without the new status would leave the
  // invitation open for another use.
  return {
    memberships: [...state.memberships, membership],
    invitations: withChanged(state.invitations, invitation, { status: 'accepted' }),
  };
}

/**
 * Looks at the issuer's present role, not the one held when inviting. The lookup is by membership
 * id, so an issuer who left and joined again under a new membership no longer vouches for the old
 * invitation.
 */
function issuerMayStillInvite(
  state: SharedWorkspaceState,
  invitation: WorkspaceInvitation,
): boolean {
  const issuer = state.memberships.find(hasId(invitation.issuerMembershipId));
  return issuer !== undefined && isActive(issuer) && canManageRole(issuer, invitation.role);
}

export function revokeInvitation(
  { state, actor }: Change,
  command: CommandOf<'revoke_invitation'>,
): Changed {
  requireManager(actor);
  const invitation = state.invitations.find(hasId(command.invitationId));
  // Tests the status alone and not the expiry, so an expired invitation that is still pending can
  // be revoked.
  if (invitation?.status !== 'pending') {
    throw refusal('unavailable', 'This invitation is no longer pending.');
  }
  if (!canRevokeInvitation(actor, invitation)) {
    throw refusal('forbidden', 'Your role cannot revoke this invitation.');
  }
  return { invitations: withChanged(state.invitations, invitation, { status: 'revoked' }) };
}

/** Takes back what a member has issued and, in a new role or after leaving, could not issue now. */
export function revokeIssuedBy(
  issuer: WorkspaceMembership,
  invitations: WorkspaceInvitation[],
  mayKeep: (invitation: WorkspaceInvitation) => boolean,
): WorkspaceInvitation[] {
  // Keeps length and order, and passes accepted, revoked and foreign invitations through as the
  // same objects.
  return invitations.map((invitation) =>
    invitation.status === 'pending' &&
    invitation.issuerMembershipId === issuer.id &&
    !mayKeep(invitation)
      ? { ...invitation, status: 'revoked' }
      : invitation,
  );
}
