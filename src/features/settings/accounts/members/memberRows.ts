/*
 * Derives what the members page shows from the workspace overview and the permission rules:
 * members, invitations, the roles that may be offered and their explanations. The workspace entry
 * stands for the user in the permission checks, hence its name `user` here. Rows carry the
 * permitted choices along, so the views needn't check again.
 */
import {
  canChangeRole,
  canManageRole,
  canRevokeInvitation,
  type WorkspaceOverview,
  type WorkspaceRole,
} from '@/domain';
import {
  availabilityLabel,
  availabilityOf,
  callProfileOf,
  joinPresent,
  roleLabel,
} from '@/presentation';

/** From the highest to the lowest. */
export const roles = ['owner', 'admin', 'member'] as const;

/**
 * Nobody is invited as an owner.
 */
export type InviteRole = Exclude<WorkspaceRole, 'owner'>;
export type MemberRow = ReturnType<typeof memberRows>[number];
export type InvitationRow = ReturnType<typeof invitationRows>[number];

/** The user comes first. */
export function memberRows({ workspace: user, members }: WorkspaceOverview) {
  // Sorts a copy, leaving the overview untouched. The sort is stable, so the others keep their
  // order behind the user.
  const ordered = members.toSorted((one, other) => Number(other.isYou) - Number(one.isYou));
  // canChangeRole gets the full list of members, as well as the user and the member concerned. The
  // current role is never among the choices, and users can't remove themselves here.
  return ordered.map((member) => {
    const { id, name, role, isYou } = member;
    const presence = availabilityOf(member);
    return {
      id,
      name,
      role,
      you: isYou,
      presence,
      presenceLabel: availabilityLabel[presence],
      roleLine: joinPresent([roleLabel(role), callProfileOf(member).expertise.join(', ')]),
      /** Those the user may move this member to. */
      otherRoles: roles.filter((to) => to !== role && canChangeRole(members, user, member, to)),
      removable: !isYou && canManageRole(user, role),
    };
  });
}

export function invitationRows({ workspace: user, invitations }: WorkspaceOverview) {
  return invitations.map((invitation) => ({
    id: invitation.id,
    name: invitation.name,
    detail: `${roleLabel(invitation.role)} · invited`,
    cancellable: canRevokeInvitation(user, invitation),
  }));
}

export function inviteRoles({ workspace: user }: WorkspaceOverview): InviteRole[] {
  // Lowest role first, unlike `roles`. An empty result means the user may invite nobody.
  return (['member', 'admin'] as const).filter((role) => canManageRole(user, role));
}

export function roleExplainers(accountName: string) {
  // Keyed by role, so a role added to `roles` needs its text here.
  const details = {
    owner: 'Everything, including who has which role',
    admin: 'Invites people, sets up numbers and calls',
    member: `Calls and texts on ${accountName}'s numbers`,
  };
  return roles.map((role) => ({ role, title: roleLabel(role), detail: details[role] }));
}

export const membersPrivacy =
  "Owners and admins see shared numbers. Nobody sees a number assigned to someone else, or anyone's Personal account.";
