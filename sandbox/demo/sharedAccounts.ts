/*
 * Founds a family or business of Maya's and fills it. Its state is first built by running the
 * domain's own commands, one upon the other, and then stored. Only after that is the account
 * looked up under the state's id and given its lines, contacts, stories and claims.
 */
import { changeSharedWorkspace } from '@/domain/accounts/workspaces/changeSharedWorkspace';
import type { WorkspaceInventoryLine } from '@/domain/accounts/workspaces/directoryRecords';
import { createSharedWorkspace } from '@/domain/accounts/workspaces/createSharedWorkspace';
import type {
  InvitableRole,
  LineAudience,
  SharedWorkspaceState,
  WorkspaceKind,
} from '@/domain/accounts/workspaces/sharedWorkspace';
import type { WorkspaceCommand } from '@/domain/accounts/workspaces/workspaceCommand';
import type { Account } from '../account';
import type { Service } from '../endpoint';
import { workspaceStore } from '../endpoints/workspaces/store';
import { claimThread } from '../endpoints/workspaces/threadClaims';
import { phoneOf } from '../phone';
import type { Character } from './cast';
import { daysAgo, type Story } from './story';
import { introduce, tell } from './tell';

/** A family or business of Maya's. Its id is "workspace:" and its kind. */
export type SharedStory = {
  kind: WorkspaceKind;
  name: string;
  members: readonly { id: string; accountId: string; role: InvitableRole }[];
  lines: readonly { line: WorkspaceInventoryLine; audience: LineAudience }[];
  contacts: Record<string, Character>;
  stories: readonly Story[];
  /** Who has taken on which conversation. */
  claims: readonly { accountId: string; lineId: string; peer: string }[];
};

export async function foundSharedAccount(
  sandbox: Service,
  owner: Account,
  story: SharedStory,
  now: number,
): Promise<Account> {
  const state = foundedState(owner, story, daysAgo(90, 10, 0)(now));
  await workspaceStore(sandbox).create({ state, receipts: [], createFingerprint: '' });
  const shared = sandbox.account(state.id);
  // The phone takes the story's own line object and not a copy, so a later change to it shows in
  // both.
  for (const { line } of story.lines) phoneOf(shared).lines.set(line.id, line);
  introduce(shared, story.contacts, now);
  tell(shared, story.stories, now);
  for (const { accountId, lineId, peer } of story.claims) {
    claimThread(shared, state, accountId, { lineId, peer, takeOver: false });
  }
  return shared;
}

/**
 * `now` is the moment of founding here, 90 days back, and every command carries it.
 */
function foundedState(owner: Account, story: SharedStory, now: number): SharedWorkspaceState {
  // Each command is told of all the story's lines, also before they are allocated.
  const controlledLineAssignmentIds = story.lines.map(({ line }) => line.id);
  const context = (actorOwnerAccountId: string, newId: string) => ({
    actorOwnerAccountId,
    newId,
    now,
    controlledLineAssignmentIds,
  });
  let state = createSharedWorkspace(story, context(owner.id, story.kind));
  // A command gives a new state that takes the place of the last, so the order of the calls
  // counts.
  const change = (by: string, newId: string, command: WorkspaceCommand) => {
    state = changeSharedWorkspace(state, command, context(by, newId));
  };
  // The owner invites, but the member accepts in his own name. Both commands derive the invitation
  // from the member's id: `m1` would give `invitation-m1`.
  for (const { id, accountId, role } of story.members) {
    const invitationId = `invitation-${id}`;
    change(owner.id, invitationId, { type: 'invite', recipientOwnerAccountId: accountId, role });
    change(accountId, id, { type: 'accept_invitation', invitationId });
  }
  for (const { line, audience } of story.lines) {
    const command = { type: 'allocate_line', lineAssignmentId: line.id, audience } as const;
    change(owner.id, `allocation-${line.id}`, command);
  }
  return state;
}
