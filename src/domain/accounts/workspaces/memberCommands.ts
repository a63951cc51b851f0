/*
 * Changes a member's role or calling profile, or ends the membership. Each command first resolves
 * its target among the active memberships, then checks the actor's right, then returns the changed
 * lists. A new role or a departure also reaches the invitations that the target issued, and a
 * departure reaches the lines given to them, so these lists have to be stored together.
 */
import { hasControlCharacter } from '../../base/texts';
import { isActive } from './activeParts';
import {
  type Change,
  type Changed,
  requireActiveMembership,
  requireManager,
  withChanged,
} from './change';
import { revokeIssuedBy } from './invitationCommands';
import { refusal } from './refusal';
import type { CommandOf } from './workspaceCommand';
import { canChangeRole, canManageRole, isLastOwner } from './workspaceRoles';

export function setRole({ state, actor }: Change, command: CommandOf<'set_role'>): Changed {
  const { role } = command;
  if (actor.role !== 'owner') throw refusal('forbidden', 'Only an owner can change roles.');
  const target = requireActiveMembership(state, command.membershipId);
  if (!canChangeRole(state.memberships, actor, target, role)) {
    throw refusal('last_owner', 'Assign another owner before stepping down.');
  }
  // Pending invitations are measured against the new role; the target object still carries the old
  // one here.
  return {
    memberships: withChanged(state.memberships, target, { role }),
    invitations: revokeIssuedBy(target, state.invitations, (invitation) =>
      canManageRole({ role }, invitation.role),
    ),
  };
}

export function setCallProfile(
  { state, actor }: Change,
  { membershipId, profile }: CommandOf<'set_call_profile'>,
): Changed {
  const target = requireActiveMembership(state, membershipId);
  // Compares objects, not ids, so the actor must be the very entry held in this state's
  // memberships. Members may edit their own profile whatever their role.
  if (target !== actor && !canManageRole(actor, target.role)) {
    throw refusal('forbidden', "You cannot change this person's calling profile.");
  }
  // Trimming comes before the checks: a specialty of one space passes the schema's minimum length,
  // becomes empty here and is then refused. An empty name is allowed and means that none is
  // shared.
  const callProfile = {
    name: profile.name.trim(),
    expertise: profile.expertise.map((specialty) => specialty.trim()),
    acceptingCalls: profile.acceptingCalls,
  };
  if (
    callProfile.expertise.includes('') ||
    [callProfile.name, ...callProfile.expertise].some(hasControlCharacter)
  ) {
    throw refusal('invalid', 'Use visible words for the name and specialties.');
  }
  return { memberships: withChanged(state.memberships, target, { callProfile }) };
}

/** Removes somebody, or lets the actor leave. */
export function removeMember(
  { state, actor, context }: Change,
  command: CommandOf<'remove_member'>,
): Changed {
  const endedAt = context.now;
  const target = requireActiveMembership(state, command.membershipId);
  // Leaving needs no manager role, but the last owner check below still applies to it.
  if (target !== actor) {
    requireManager(actor);
    if (!canManageRole(actor, target.role)) {
      throw refusal('forbidden', 'Your role cannot remove this member.');
    }
  }
  if (isLastOwner(state.memberships, target)) {
    throw refusal('last_owner', 'Assign another owner before leaving.');
  }
  // One instant ends the membership and the lines given to this member; shared lines run on. The
  // callback keeps nothing, so every pending invitation they issued is revoked.
  return {
    memberships: withChanged(state.memberships, target, { endedAt }),
    invitations: revokeIssuedBy(target, state.invitations, () => false),
    allocations: state.allocations.map((allocation) =>
      isActive(allocation) &&
      allocation.audience.kind === 'member' &&
      allocation.audience.membershipId === target.id
        ? { ...allocation, endedAt }
        : allocation,
    ),
  };
}
