/*
 * Builds the changes that can be made to members and invitations, with their texts, and hands them
 * to the account's operations. A change is plain data until moveRole or ask passes it on: one kind
 * is applied at once with an undo, the other is confirmed first. memberActions ties these together
 * as the menu for one member.
 */
import type { SharedAccountCommand } from '@/data';
import { canManageRole, type WorkspaceOverview, type WorkspaceRole } from '@/domain';
import type { Change, ChangeOperations } from '@/features/account-switcher';
import type { Confirmation } from '@/features/settings-kit';
import type { MenuAction } from '@/ui';
import { type InvitationRow, type MemberRow, roles } from './memberRows';

/**
 * Carries no undo, so the user is asked before the command goes out.
 */
type Confirmed = {
  kind: 'confirm';
  command: SharedAccountCommand;
  confirmation: Confirmation;
  done: string;
};
export type MemberChange =
  | Confirmed
  | { kind: 'apply'; command: SharedAccountCommand; change: Change };

type Changes = Pick<ChangeOperations, 'apply' | 'confirmThen'>;
type Member = Pick<MemberRow, 'id' | 'name' | 'role' | 'you'>;

/**
 * With their articles, since they stand in the middle of sentences: "Make an admin", "Maya is now
 * a member."
 */
const phrases = { owner: 'an owner', admin: 'an admin', member: 'a member' };

export const makeRole = (role: WorkspaceRole) => `Make ${phrases[role]}`;

/** Applied at once where "Undo" can take it back whole; else the user is asked first. */
export function roleChange(
  { invitations }: Pick<WorkspaceOverview, 'invitations'>,
  { id, name, you, role: from }: Member,
  role: WorkspaceRole,
): MemberChange {
  const command = { type: 'set_role', membershipId: id, role } as const;
  // True when the role goes down and some open invitation is for a role the new one can't manage.
  // From admin to member the index rises from 1 to 2; if a member can't manage an invited role,
  // the change cancels invitations.
  const cancelsInvitations =
    roles.indexOf(role) > roles.indexOf(from) &&
    invitations.some((invitation) => !canManageRole({ role }, invitation.role));
  // Tested first, because stepping down needs a confirmation even when no invitation is affected:
  // the user can't simply take it back.
  if (you) {
    const cancelled = cancelsInvitations ? ' Open invitations you sent are cancelled.' : '';
    const confirmation = {
      title: `Step down to ${role}?`,
      detail: `Only another owner can make you an owner again.${cancelled}`,
      action: 'Step down',
    };
    return { kind: 'confirm', command, confirmation, done: `You're now ${phrases[role]}.` };
  }
  const done = `${name} is now ${phrases[role]}.`;
  if (cancelsInvitations) {
    const confirmation = {
      title: `Make ${name} ${phrases[role]}?`,
      detail: "Open invitations they sent are cancelled. This can't be undone.",
      action: makeRole(role),
    };
    return { kind: 'confirm', command, confirmation, done };
  }
  // The same command with the former role. For Maya going from member to admin, the undo sends
  // 'member' and says "Maya is a member again."
  const undo = { command: { ...command, role: from }, done: `${name} is ${phrases[from]} again.` };
  return { kind: 'apply', command, change: { done, undo } };
}

export function removal({ id, name }: Member, accountName: string): Confirmed {
  return {
    kind: 'confirm',
    command: { type: 'remove_member', membershipId: id },
    confirmation: {
      title: `Remove ${name}?`,
      detail: `They lose ${accountName}'s numbers and history straight away. Their Personal account stays private.`,
      action: 'Remove',
    },
    done: `${name} was removed.`,
  };
}

/**
 * Goes by the invitation's id, not a membership id, as the person hasn't joined yet.
 */
export function cancellation({ id, name }: InvitationRow): Confirmed {
  return {
    kind: 'confirm',
    command: { type: 'revoke_invitation', invitationId: id },
    confirmation: {
      title: `Cancel the invitation for ${name}?`,
      detail: 'They can be invited again later.',
      action: 'Cancel invitation',
    },
    done: 'Invitation cancelled.',
  };
}

/**
 * Doesn't wait for the outcome, so callers can use it directly as a press handler.
 */
export function ask(changes: Changes, { confirmation, command, done }: Confirmed): void {
  void changes.confirmThen(confirmation, command, done);
}

/**
 * The single place where the two kinds part ways, so whoever has a MemberChange needn't know which
 * it is.
 */
export function moveRole(changes: Changes, step: MemberChange): void {
  if (step.kind === 'apply') void changes.apply(step.command, step.change);
  else ask(changes, step);
}

/**
 * The role changes come first and the removal last. An empty result is meaningful: the members
 * list then shows a row that can't be pressed.
 */
export function memberActions(changes: Changes, overview: WorkspaceOverview, row: MemberRow) {
  const actions = row.otherRoles.map((role): MenuAction => ({
    label: makeRole(role),
    // The change is worked out on the press, from the overview this menu was built with.
    onPress: () => moveRole(changes, roleChange(overview, row, role)),
  }));
  if (row.removable) {
    actions.push({
      label: `Remove ${row.name}`,
      destructive: true,
      onPress: () => ask(changes, removal(row, overview.workspace.name)),
    });
  }
  return actions;
}
