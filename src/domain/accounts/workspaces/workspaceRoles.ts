import { isActive } from './activeParts';
import type { WorkspaceRole } from './sharedWorkspace';

type HasRole = { role: WorkspaceRole };
type Member = HasRole & { endedAt?: number };

/** Owners and admins run a shared account: its settings, invitations, lines and name. */
export function canChangeAccountSettings(subject: HasRole): boolean {
  return subject.role === 'owner' || subject.role === 'admin';
}

/** Owners act on everyone and every invitation, admins on members and what is for members. */
export function canManageRole(actor: HasRole, role: WorkspaceRole): boolean {
  return actor.role === 'owner' || (actor.role === 'admin' && role === 'member');
}

export function canRevokeInvitation(actor: HasRole, invitation: HasRole): boolean {
  return canManageRole(actor, invitation.role);
}

/** An owner may give anyone any role, as long as an owner remains. */
export function canChangeRole(
  memberships: readonly Member[],
  actor: HasRole,
  target: HasRole,
  newRole: WorkspaceRole,
): boolean {
  return actor.role === 'owner' && (newRole === 'owner' || !isLastOwner(memberships, target));
}

export function isLastOwner(memberships: readonly Member[], target: HasRole): boolean {
  const owners = memberships.filter((member) => isActive(member) && member.role === 'owner');
  return target.role === 'owner' && owners.length === 1;
}
