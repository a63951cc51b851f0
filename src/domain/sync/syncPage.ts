import { isPlainObject } from '../base/plainObject';
import type { CallFollowUp } from '../calls/callFollowUp';
import type { BrowserTextAlert } from '../messaging/browserTextAlert';
import type { ConversationRead } from '../messaging/conversationRead';
import type { MessageRecord } from '../messaging/messageRecord';
import type { SyncedCall, OwnerContactReplica } from './workspaceRecords';
import type { WorkspaceHead } from './workspaceSnapshot';

/** What the service pages one by one, by the name of its kind. */
export type SyncValues = {
  call: SyncedCall;
  message: MessageRecord;
  contact: OwnerContactReplica;
  'call-follow-up': CallFollowUp;
  'conversation-read': ConversationRead;
};
export type SyncKind = keyof SyncValues;
export type SyncValue = SyncValues[SyncKind];

export const syncKinds: readonly SyncKind[] = [
  'call',
  'message',
  'contact',
  'call-follow-up',
  'conversation-read',
];

const knownKinds: ReadonlySet<unknown> = new Set(syncKinds);

export function isSyncKind(kind: unknown): kind is SyncKind {
  return knownKinds.has(kind);
}

export type SyncChange = {
  kind: SyncKind;
  /** A follow-up goes by its call's id, a read marker by its `conversationKey`. */
  id: string;
  /** On the scale of the cursor's sequence numbers. */
  seq: number;
  /** The whole record after the change; null deletes it. */
  value: SyncValue | null;
  /** A `CarrierSyncRecord`, if it decodes as one. */
  channelRecord?: unknown;
};

export type SyncPage = {
  /** An epoch, a dot and a sequence number. */
  cursor: string;
  /** The page starts a new history. */
  reset: boolean;
  changes: readonly SyncChange[];
  /** The workspace is complete only after further pages. */
  more?: boolean;
  head?: WorkspaceHead;
  /** The version of the head. */
  headSeq?: number;
  /** Only on the stream. */
  browserAlerts?: readonly BrowserTextAlert[];
};

export function isSyncPage(body: unknown): body is SyncPage {
  return (
    isPlainObject(body) &&
    typeof body.cursor === 'string' &&
    typeof body.reset === 'boolean' &&
    Array.isArray(body.changes)
  );
}
