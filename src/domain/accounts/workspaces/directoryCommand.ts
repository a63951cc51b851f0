/*
 * Takes a client's untyped command through two steps before the workspace rules see it. The first
 * judges from the state alone whether this account may ask at all, the second gives back a typed
 * command and may query the store. Authorization has to run first: otherwise an outsider could
 * learn from the answer whether a phone number or email has an account.
 */
import { z } from 'zod';
import { decode } from '../../base/record';
import { activeMembershipOf } from './activeParts';
import { RecipientInvite } from './directoryRecords';
import type { WorkspaceDirectoryStore } from './directoryStore';
import { refusal } from './refusal';
import { validBody } from './requestChecks';
import type { SharedWorkspaceState } from './sharedWorkspace';
import { WorkspaceCommand } from './workspaceCommand';
import { canManageRole } from './workspaceRoles';

const AcceptanceIntent = z.object({
  type: z.literal('accept_invitation'),
  invitationId: z.string().min(1),
});

/** Judges a command as it was received, before anything is looked up for somebody without rights. */
export function authorizeDirectoryIntent(
  state: SharedWorkspaceState,
  ownerAccountId: string,
  command: unknown,
): void {
  const member = activeMembershipOf(state, ownerAccountId);
  if (!member) {
    // Somebody who is not an active member can do one thing only: accept a pending invitation
    // addressed to them. Expiry is not looked at here.
    const acceptance = decode(AcceptanceIntent, command);
    if (!acceptance) throw refusal('forbidden', 'Join this account before acting in it.');
    const isInvited = state.invitations.some(
      ({ id, recipientOwnerAccountId, status }) =>
        id === acceptance.invitationId &&
        recipientOwnerAccountId === ownerAccountId &&
        status === 'pending',
    );
    if (!isInvited) throw refusal('forbidden', 'This invitation is not available to you.');
    return;
  }
  // Other commands don't decode as an invite and pass; their rights are checked when they are
  // applied.
  const invite = decode(RecipientInvite, command);
  if (invite && !canManageRole(member, invite.role)) {
    throw refusal('forbidden', 'Your role cannot issue this invitation.');
  }
}

/** Turns a client's command into one of the workspace rules: only here is an invitee looked up. */
export async function resolveCommand(
  store: Pick<WorkspaceDirectoryStore, 'recipient'>,
  command: unknown,
): Promise<WorkspaceCommand> {
  const invite = decode(RecipientInvite, command);
  if (invite) {
    const recipientOwnerAccountId = await store.recipient(invite.recipient.trim());
    if (recipientOwnerAccountId === undefined) {
      throw refusal(
        'unavailable',
        'Ask this person to sign in to Zandle first, then invite their verified phone number or email.',
      );
    }
    return { type: 'invite', recipientOwnerAccountId, role: invite.role };
  }
  // An invite that already names an account id is well formed for the rules but refused from
  // clients, who must give a contact instead.
  const known = validBody(WorkspaceCommand, command);
  if (known.type === 'invite') {
    throw refusal('invalid', 'Invite with a verified phone number or email.');
  }
  return known;
}
