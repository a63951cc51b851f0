/*
 * Turns a record write into the positional rows that the SQL in `statements.ts` picks apart by
 * index. `rowsFor` passes the head through the rules first and gives up the whole write if they
 * refuse it; otherwise each record becomes one `RecordRow`, shaped by the rules and, for a call,
 * without a transcript that may no longer be kept. The order of the tuple is a contract with that
 * SQL: 6 is the record's text, 7 its context's.
 */
import type { SyncKind } from '@/domain';
import type { SyncedRecord } from '../records/recordEntries';
import type { SyncBoundary } from '../records/savedSyncState';
import type { SyncedRecords } from '../records/syncedWorkspace';
import type { SavedWorkspaceRules } from './savedWorkspace';
import { sanitizeCallForCache } from './transcriptRetention';

/** The two texts are JSON, and "null" where there is nothing. */
export type RecordRow = [
  kind: SyncKind,
  id: string,
  seq: number,
  createdAt: number | null,
  lineId: string | null,
  peer: string | null,
  record: string,
  channelRecord: string,
];

export type RecordWrite = SyncedRecords & { replace: boolean };

/** A record write in the form in which it is stored. */
export type RowWrite = {
  replace: boolean;
  cursor: string | undefined;
  head: string | undefined;
  rows: RecordRow[];
  boundary: SyncBoundary;
};

/** Nothing when the rules refuse the head. */
export function rowsFor(
  { replace, cursor, head, records, boundary }: RecordWrite,
  rules: SavedWorkspaceRules,
  now: number,
): RowWrite | undefined {
  // A write without a head is fine and leaves the stored one in place; only a head that the rules
  // refuse stops the write.
  const storedHead = head && rules.head(head);
  if (head && !storedHead) return undefined;
  return {
    replace,
    cursor,
    head: storedHead ? JSON.stringify(storedHead) : undefined,
    rows: records.map((record) => recordRow(record, rules, now)),
    boundary,
  };
}

export function recordRow(
  { kind, id, seq, value, channelRecord }: SyncedRecord,
  rules: SavedWorkspaceRules,
  now: number,
): RecordRow {
  const context = JSON.stringify(channelRecord ?? null);
  // A record without a value still gets a row, so its `seq` is stored. The text 'null' also keeps
  // any context of it from being stored or read.
  if (value === null) return [kind, id, seq, null, null, null, 'null', context];
  const shaped = rules.record(kind, value);
  const stored: Columns = kind === 'call' ? sanitizeCallForCache(shaped, now) : shaped;
  const { createdAt } = stored;
  return [
    kind,
    id,
    seq,
    typeof createdAt === 'number' && Number.isFinite(createdAt) ? createdAt : null,
    textOrNull(stored.lineId),
    textOrNull(peerOf(kind, stored)),
    JSON.stringify(stored),
    context,
  ];
}

type Columns = Partial<
  Record<'createdAt' | 'lineId' | 'peer' | 'destination' | 'incoming' | 'from' | 'to', unknown>
>;

function peerOf(kind: SyncKind, record: Columns): unknown {
  // The other side of a message: `from` if it came in, else `to`. Anything but a plain true counts
  // as sent.
  if (kind === 'message') return record.incoming === true ? record.from : record.to;
  return kind === 'call' ? record.destination : record.peer;
}

function textOrNull(value: unknown): string | null {
  return typeof value === 'string' ? value : null;
}
