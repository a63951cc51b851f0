/*
 * Takes a workspace apart into a head and lists by record kind, and puts it together again.
 * Between the two, a record is known by its id, and its list is ordered by rank. `joinWorkspace`
 * trusts the order it is given, so lists that may be out of order go through
 * `workspaceFromRecords`, which sorts them first.
 */
import {
  conversationKey,
  isPlainObject,
  type SyncKind,
  type SyncValue,
  type SyncValues,
  type WorkspaceHead,
  type WorkspaceSnapshot,
} from '@/domain';

export type RecordsOf = (kind: SyncKind) => readonly SyncValue[];

/** The id of a record of a whole workspace. The changes of a page bring theirs. */
export function recordId(kind: SyncKind, value: unknown): string | undefined {
  if (!isPlainObject(value)) return undefined;
  if (kind === 'conversation-read') {
    const { lineId, peer } = value;
    const named = typeof lineId === 'string' && typeof peer === 'string';
    return named ? conversationKey(lineId, peer) : undefined;
  }
  const id = kind === 'call-follow-up' ? value.callId : value.id;
  return typeof id === 'string' ? id : undefined;
}

/** Lists go by rising rank: calls newest first, texts oldest first, all else as it came. */
export function listRank(kind: SyncKind, value: SyncValue): number {
  const time = 'createdAt' in value && typeof value.createdAt === 'number' ? value.createdAt : 0;
  // Negated so that newer calls rank lower: one made at 2000 gets -2000 and stands before one made
  // at 1000.
  if (kind === 'call') return -time;
  return kind === 'message' ? time : 0;
}

export function inListOrder(kind: SyncKind, values: readonly SyncValue[]): readonly SyncValue[] {
  if (kind !== 'call' && kind !== 'message') return values;
  const ranks = values.map((value) => listRank(kind, value));
  // A list that is in order already comes back as the same array. Equal ranks count as in order.
  if (ranks.every((rank, place) => place === 0 || ranks[place - 1]! <= rank)) return values;
  // Sorting places lets each rank be worked out once: ranks [3, 1, 2] give places [1, 2, 0]. The
  // sort is stable, so records of equal rank stay as they came.
  const places = values.map((_, place) => place).toSorted((a, b) => ranks[a]! - ranks[b]!);
  return places.map((place) => values[place]!);
}

/** A head with lists that are in order already. */
export function joinWorkspace(head: WorkspaceHead, recordsOf: RecordsOf): WorkspaceSnapshot {
  // The service files each record under its own kind.
  const list = <Kind extends SyncKind>(kind: Kind) =>
    recordsOf(kind) as readonly SyncValues[Kind][];
  return {
    ...head,
    calls: list('call'),
    messages: list('message'),
    contacts: list('contact'),
    callFollowUps: list('call-follow-up'),
    conversationReads: Array.isArray(head.conversationReads)
      ? head.conversationReads
      : list('conversation-read'),
  };
}

export function workspaceFromRecords(head: WorkspaceHead, recordsOf: RecordsOf): WorkspaceSnapshot {
  return joinWorkspace(head, (kind) => inListOrder(kind, recordsOf(kind)));
}

export function splitWorkspace(workspace: WorkspaceSnapshot): {
  head: WorkspaceHead;
  recordsOf: RecordsOf;
} {
  // Reads are taken out of the head here, so a later join takes them from the records.
  const { calls, messages, contacts, callFollowUps, conversationReads, ...head } = workspace;
  const lists: Record<SyncKind, readonly SyncValue[] | undefined> = {
    call: calls,
    message: messages,
    contact: contacts,
    'call-follow-up': callFollowUps,
    'conversation-read': conversationReads,
  };
  return { head, recordsOf: (kind) => (Array.isArray(lists[kind]) ? lists[kind] : []) };
}
