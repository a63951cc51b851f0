import { isPlainObject, isSyncKind, type SyncKind, syncCursorSequence } from '@/domain';

/** What a record set knows that its records alone don't show. */
export type SyncBoundary = {
  /** The cursor of the page that brought the head. */
  headCursor?: string;
  headSeq?: number;
  /** Every change up to this one is in the records already. */
  baselineSeq: number;
  retiredEpochs: readonly string[];
  /** The build that had to leave out something of what came after a sequence number. */
  unread?: { after: number; by: string };
  /** What an earlier build had to leave out after this one is still to be read again. */
  missedAfter?: number;
};

export type SavedVersion = {
  kind: SyncKind;
  id: string;
  seq: number;
  deleted: boolean;
  /** Decoded when it is used. */
  channelContext?: unknown;
};

export type SavedSyncState = SyncBoundary & { versions: readonly SavedVersion[] };

/** For records that were saved with nothing but a cursor. */
export function boundaryOfCursor(cursor: string | undefined): SyncBoundary {
  return { headCursor: cursor, baselineSeq: syncCursorSequence(cursor), retiredEpochs: [] };
}

export function isSavedSyncState(value: unknown): value is SavedSyncState {
  if (!isPlainObject(value)) return false;
  const { headCursor, headSeq, baselineSeq, retiredEpochs, unread, missedAfter, versions } = value;
  return (
    (headCursor === undefined || typeof headCursor === 'string') &&
    (headSeq === undefined || Number.isSafeInteger(headSeq)) &&
    isSequence(baselineSeq) &&
    Array.isArray(retiredEpochs) &&
    retiredEpochs.every((epoch) => typeof epoch === 'string') &&
    (unread === undefined || isUnread(unread)) &&
    (missedAfter === undefined || isSequence(missedAfter)) &&
    Array.isArray(versions) &&
    versions.every(isSavedVersion)
  );
}

function isUnread(value: unknown): boolean {
  return isPlainObject(value) && isSequence(value.after) && typeof value.by === 'string';
}

function isSavedVersion(value: unknown): boolean {
  return namesVersion(value) && typeof value.deleted === 'boolean';
}

/** Whether something from outside says which version of which record it is. */
export function namesVersion(value: unknown): value is Readonly<Record<string, unknown>> {
  return (
    isPlainObject(value) &&
    isSyncKind(value.kind) &&
    typeof value.id === 'string' &&
    isSequence(value.seq)
  );
}

function isSequence(value: unknown): boolean {
  return typeof value === 'number' && Number.isSafeInteger(value) && value >= 0;
}
