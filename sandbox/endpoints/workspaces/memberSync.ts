/*
 * Gives a member of a shared account pages of changes. Each read builds the member's workspace
 * anew, lays it into a log kept for that member and takes the page after the cursor. The log has
 * its own records of what the member was last shown, so a call that opens or closes to them
 * becomes a change even if nobody touched the call itself.
 */
import type {
  SharedWorkspaceState,
  WorkspaceMembership,
} from '@/domain/accounts/workspaces/sharedWorkspace';
import { sameData } from '@/domain/base/sameData';
import { conversationKey } from '@/domain/messaging/conversationKey';
import type { SyncKind, SyncPage, SyncValue, SyncValues, WorkspaceHead } from '@/domain/sync';
import { type Account, perAccount } from '../../account';
import { Records } from '../../records';
import { syncOf } from '../sync';
import { ChangeLog } from '../sync/changeLog';
import { memberWorkspace } from './memberWorkspace';

type MemberWorkspace = ReturnType<typeof memberWorkspace>;

/** By membership: whoever comes back begins anew, as other calls and texts are open to them. */
const logsOf = perAccount(() => new Map<string, ReturnType<typeof createMemberLog>>());

/** What has changed of a shared account for one of its members. */
export function memberChanges(
  shared: Account,
  state: SharedWorkspaceState,
  member: WorkspaceMembership,
  cursor: string,
): SyncPage {
  const { pageSize, resets } = syncOf(shared);
  const logs = logsOf(shared);
  // As `resets` is part of the key, the next read after it changes finds no log and begins an
  // empty one.
  const key = `${member.id} ${resets}`;
  const log = logs.get(key) ?? createMemberLog();
  logs.set(key, log);
  return log.showing(memberWorkspace(shared, state, member)).page(cursor, pageSize);
}

/** What is open to a member depends on more than the records, so each read is held against the last. */
function createMemberLog() {
  // Unset until `showing` has run. The log asks for it through a function, so `showing` must come
  // before `page`, as memberChanges has it.
  let head: WorkspaceHead;
  const sources = {
    call: shownRecords('call', ({ id }) => id),
    message: shownRecords('message', ({ id }) => id),
    contact: shownRecords('contact', ({ id }) => id),
    'call-follow-up': shownRecords('call-follow-up', ({ callId }) => callId),
    'conversation-read': shownRecords('conversation-read', ({ lineId, peer }) =>
      conversationKey(lineId, peer),
    ),
  };
  const log = new ChangeLog(Object.values(sources), () => head);
  return {
    showing(workspace: MemberWorkspace): ChangeLog {
      // What remains without the five lists is the head.
      const { calls, messages, contacts, callFollowUps, conversationReads, ...rest } = workspace;
      head = rest;
      sources.call.show(calls);
      sources.message.show(messages);
      sources.contact.show(contacts);
      sources['call-follow-up'].show(callFollowUps);
      sources['conversation-read'].show(conversationReads);
      return log;
    },
  };
}

function shownRecords<Kind extends SyncKind>(
  kind: Kind,
  idOf: (value: SyncValues[Kind]) => string,
) {
  const records = new Records<SyncValues[Kind]>();
  return {
    kind,
    records,
    shown: (id: string): SyncValue | undefined => records.get(id),
    show(values: readonly SyncValues[Kind][]): void {
      // If two values share an id, the last one counts.
      const open = new Map(values.map((value) => [idOf(value), value]));
      // With a and b shown before and b and c open now, a is deleted here, b stays and c is set
      // below.
      for (const id of records.keys()) if (!open.has(id)) records.delete(id);
      for (const [id, value] of open) {
        // The lists are built anew for each read, so new objects prove no change. Comparing the
        // data keeps an equal record from being written again.
        if (!sameData(records.get(id), value)) records.set(id, value);
      }
    },
  };
}
