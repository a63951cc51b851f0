/*
 * Turns a workspace state and a command into the next state, without changing what it was given.
 * The request is validated first, then its time and new identity are held against the state, and
 * only then does the rule for its type run. A rule returns just the fields it changes; these are
 * laid over the old state, and revision and time are set last. A refusal is thrown, so no
 * half-applied state can come out.
 */
import { activeMembershipOf } from './activeParts';
import { type Changed, hasId, requireManager } from './change';
import { acceptInvitation, invite, revokeInvitation } from './invitationCommands';
import { allocateLine, endAllocation } from './lineCommands';
import { removeMember, setCallProfile, setRole } from './memberCommands';
import { refusal } from './refusal';
import { validRequest, visibleWorkspaceName } from './requestChecks';
import type { SharedWorkspaceState } from './sharedWorkspace';
import { WorkspaceChangeContext, WorkspaceCommand } from './workspaceCommand';

/**
 * Applies one command. Each rule stops at the first check that fails, so the order of the checks
 * decides which sentence people read.
 */
export function changeSharedWorkspace(
  state: SharedWorkspaceState,
  command: WorkspaceCommand,
  context: WorkspaceChangeContext,
): SharedWorkspaceState {
  const { memberships, invitations, allocations } = state;
  const validContext = validRequest(WorkspaceChangeContext, context);
  const validCommand = validRequest(WorkspaceCommand, command);
  // An equal time passes: several commands may fall in the same millisecond.
  if (validContext.now < state.updatedAt) {
    throw refusal('conflict', 'This account changed. Refresh before trying again.');
  }
  // Ended memberships and allocations count too, as they stay in the lists.
  if ([...memberships, ...invitations, ...allocations].some(hasId(validContext.newId))) {
    throw refusal('conflict', 'This operation identity has already been used.');
  }
  return {
    ...state,
    ...apply(state, validCommand, validContext),
    revision: state.revision + 1,
    updatedAt: validContext.now,
  };
}

function apply(
  state: SharedWorkspaceState,
  command: WorkspaceCommand,
  context: WorkspaceChangeContext,
): Changed {
  // Must come before the membership check, since the person accepting is normally not a member
  // yet.
  if (command.type === 'accept_invitation') return acceptInvitation(state, command, context);
  const actor = activeMembershipOf(state, context.actorOwnerAccountId);
  if (!actor) throw refusal('forbidden', 'Join this account before acting in it.');
  const change = { state, actor, context };
  switch (command.type) {
    case 'invite':
      return invite(change, command);
    case 'revoke_invitation':
      return revokeInvitation(change, command);
    case 'set_role':
      return setRole(change, command);
    case 'set_call_profile':
      return setCallProfile(change, command);
    case 'remove_member':
      return removeMember(change, command);
    case 'allocate_line':
      return allocateLine(change, command);
    case 'end_allocation':
      return endAllocation(change, command);
    case 'rename':
      // The role is checked before the name, so a member with a blank name reads about the role.
      requireManager(actor);
      return { name: visibleWorkspaceName(command.name) };
  }
}
