/*
 * Turns the selected account's raw workspace into what screens draw: contacts, calls and messages
 * made ready for display, with a confirmed block list laid over them until a read catches up. The
 * receipt is the only state the hook itself keeps, and it is tied to the lease under which it
 * came. The results are memoized, so that a read without news leaves the same objects in place.
 */
import { useMemo, useState } from 'react';
import { useDeviceId } from '@/api';
import type { SharedWorkspaces } from '@/data';
import type { ConversationRead, MessageRecord, WorkspaceSnapshot } from '@/domain';
import {
  accountNames,
  type DropMap,
  presentVizezCalls,
  useCalendarDay,
  useTranscriptClock,
  withDroppedCalls,
  workspaceContactsForDisplay,
} from '@/presentation';
import { mergeRestoredReads, restoredReads } from '../../settings/restoredReads';
import {
  settingSnapshot,
  withSetting,
  type SettingSnapshot,
} from '../../settings/settingDocuments';
import { emptyHistoricalLines, emptyWorkspace } from '../../sync/workspaceState';
import type { SourceLease } from '../source/sharedWorkspaceSource';
import type { SharedSource } from '../source/useSharedWorkspaceSource';

type BlockList = SettingSnapshot<'callerBlockList'>;

/** A block list that the service has confirmed, until a read brings it. */
type BlockListReceipt = BlockList & { reads: readonly ConversationRead[]; lease: SourceLease };

export type SharedData = ReturnType<typeof useSharedData>;

/** The selected shared account's workspace as screens show it. */
export function useSharedData(
  { workspace, lease }: SharedSource,
  groups: SharedWorkspaces,
  droppedCalls: DropMap,
) {
  const [receipt, setReceipt] = useState<BlockListReceipt>();
  const snapshot = workspace ?? emptyWorkspace;
  const contacts = useMemo(
    () => workspaceContactsForDisplay(snapshot.contacts),
    [snapshot.contacts],
  );
  // A receipt from another lease is passed over here without being cleared, so one account's block
  // list can't show in the next. With no workspace there is nothing to lay it over.
  const held = workspace && receipt?.lease === lease ? receipt : undefined;
  const data = useMemo(
    () => withReceipt({ ...snapshot, contacts }, held),
    [snapshot, contacts, held],
  );

  const { lines, historicalLines = emptyHistoricalLines } = data;
  const names = accountNames(data);
  const today = useCalendarDay();
  const now = useTranscriptClock(data.calls);
  const deviceId = useDeviceId();
  const { membershipId = '', overview, selected } = groups;
  const calls = useMemo(
    () =>
      presentVizezCalls(
        withDroppedCalls(data.calls, droppedCalls, deviceId),
        [...lines, ...historicalLines],
        names,
        today,
        membershipId,
        now,
      ),
    [data.calls, droppedCalls, deviceId, lines, historicalLines, names, today, membershipId, now],
  );
  // The memo below depends on the member list, not on the whole overview, so other changes in the
  // overview don't label the texts again.
  const members = overview?.members;
  const messages = useMemo(
    () => withSenders(data.messages, { members, lines, accountName: selected.name }),
    [data.messages, members, lines, selected.name],
  );

  function acceptCallerBlockList(document: BlockList, answer: unknown): void {
    const reads = restoredReads(answer);
    // An answer without restored reads is ignored, as is one that comes after its lease has ended.
    // The refresh then has to bring the list.
    if (!reads || !lease?.isCurrent()) return;
    // Answers can come out of order. With revision 5 held, a late 4 is dropped, since 5 >= 4,
    // while a 6 replaces it. Under another lease the old revision doesn't count.
    setReceipt((last) =>
      last?.lease === lease && last.revision >= document.revision
        ? last
        : { ...document, reads, lease },
    );
  }

  return { data, names, calls, messages, acceptCallerBlockList };
}

function withReceipt(data: WorkspaceSnapshot, receipt?: BlockListReceipt): WorkspaceSnapshot {
  // Once a read has brought revision 5, a receipt of 5 has done its work, and `data` is returned
  // as the same object.
  if (!receipt || receipt.revision <= settingSnapshot(data, 'callerBlockList').revision)
    return data;
  // The list and the reads restored by the same answer go in together, so neither shows without
  // the other.
  return {
    ...withSetting(data, 'callerBlockList', receipt),
    conversationReads: mergeRestoredReads(data.conversationReads ?? [], receipt.reads),
  };
}

type Names = {
  members: readonly { id: string; name: string }[] | undefined;
  lines: WorkspaceSnapshot['lines'];
  accountName: string;
};

/**
 * Leads from a record to its last labelled copy. The keys are held weakly, so copies go when their
 * records do.
 */
const labelled = new WeakMap<MessageRecord, MessageRecord>();

/** Says which member sent each text. One whose label is the same stays the same object. */
function withSenders(messages: readonly MessageRecord[], { members, lines, accountName }: Names) {
  return messages.map((message) => {
    if (!message.senderMembershipId) return message;
    const sender = members?.find(({ id }) => id === message.senderMembershipId);
    const line = lines.find(({ id }) => id === message.lineId);
    // `||` lets the account's name stand in for an empty line label as well as for a missing line.
    const senderLabel = `${sender?.name ?? 'Former member'} · via ${line?.label || accountName}`;
    const last = labelled.get(message);
    // Renaming Home to House changes the label and makes a new copy; with the label unchanged, the
    // earlier copy is used again.
    const shown = last?.senderLabel === senderLabel ? last : { ...message, senderLabel };
    labelled.set(message, shown);
    return shown;
  });
}
