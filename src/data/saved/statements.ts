/*
 * Holds the SQL for the rows of a workspace and the order in which it runs. `writeRows` puts
 * records first, then their contexts, the head and the meta row; `readRows` starts from the meta
 * row and takes a workspace without one as not saved. Both run on the statements they are given,
 * so it is the caller's transaction that makes a write whole.
 */
import { type LiveCallRecord, syncCursorEpoch, type SyncKind } from '@/domain';
import type { Database, Statements } from '@/platform/database';
import type { RowWrite } from './recordRows';
import { CONTEXT_IS_LIVE, TABLES } from './schema';

// These statements take all rows of a write as one JSON text: on the phone every call into the
// database crosses to another thread, and one for each record would take seconds.
const field = (position: number) => `json_extract(item.value, '$[${position}]')`;

/**
 * Positions 0 to 6 of a `RecordRow` match the columns from `kind` to `value` in order. `WHERE
 * true` is needed: without it SQLite would read `ON` as the start of a join condition.
 */
const PUT_RECORDS = `
  INSERT INTO workspace_records (identity, kind, id, seq, created_at, line_id, peer, value)
  SELECT ?, ${[0, 1, 2, 3, 4, 5, 6].map(field).join(', ')} FROM json_each(?) item WHERE true
  ON CONFLICT (identity, kind, id) DO UPDATE SET
    seq = excluded.seq, created_at = excluded.created_at, line_id = excluded.line_id,
    peer = excluded.peer, value = excluded.value`;

/**
 * Positions 0, 1, 2 and 7 are kind, id, seq and context. A row whose context or record is the text
 * 'null' is passed over, so a record without a value gets no context.
 */
export const PUT_CONTEXTS = `
  INSERT INTO carrier_channel_context (identity, record_epoch, kind, id, record_seq, value)
  SELECT ?, ?, ${[0, 1, 2, 7].map(field).join(', ')} FROM json_each(?) item
  WHERE ${field(7)} <> 'null' AND ${field(6)} <> 'null'
  ON CONFLICT (identity, kind, id) DO UPDATE SET
    value = excluded.value, record_seq = excluded.record_seq, record_epoch = excluded.record_epoch`;

export const DELETE_CONTEXTS = `
  DELETE FROM carrier_channel_context
  WHERE identity = ? AND (kind, id) IN (SELECT ${field(0)}, ${field(1)} FROM json_each(?) item)`;

/** One JSON text for each kind. */
export const READ_RECORDS = `
  SELECT r.kind AS kind, '[' || group_concat(
    '{"id":' || json_quote(r.id) || ',"seq":' || r.seq || ',"value":' || r.value ||
    ',"channelContext":' || CASE WHEN json_valid(c.value) THEN c.value ELSE 'null' END || '}',
    ',') || ']' AS list
  FROM workspace_records r
  LEFT JOIN workspace_meta m ON m.identity = r.identity
  LEFT JOIN carrier_channel_context c ON ${CONTEXT_IS_LIVE}
  WHERE r.identity = ? GROUP BY r.kind`;

export async function writeRows(sql: Statements, identity: string, write: RowWrite): Promise<void> {
  const { replace, cursor, head, boundary } = write;
  // Goes into both the contexts and the meta row, and a context counts only while the two agree.
  // The condition compares them with `IS`, so two nulls agree as well.
  const epoch = syncCursorEpoch(cursor) ?? null;
  // Head and local values aren't touched: a replacement that brings no head keeps the stored one.
  if (replace) await deleteRows(sql, identity, ['workspace_records', 'carrier_channel_context']);
  if (write.rows.length > 0) {
    const rows = JSON.stringify(write.rows);
    await sql.run(PUT_RECORDS, [identity, rows]);
    // A record rewritten at the same `seq` but without a context would otherwise keep its old one
    // as live. After a replacement the table has none left for this workspace.
    if (!replace) await sql.run(DELETE_CONTEXTS, [identity, rows]);
    const hasContexts = write.rows.some((row) => row[7] !== 'null');
    if (hasContexts) await sql.run(PUT_CONTEXTS, [identity, epoch, rows]);
  }
  // Undefined means that the stored head stays; `createPendingRecords` leaves it out while it is
  // the one last written.
  if (head !== undefined) {
    await sql.run('INSERT OR REPLACE INTO workspace_head (identity, value) VALUES (?, ?)', [
      identity,
      head,
    ]);
  }
  // Written even when there are no rows, since the cursor or boundary can move alone, and since
  // `readRows` finds nothing without this row.
  await sql.run(
    `INSERT OR REPLACE INTO workspace_meta (identity, cursor, epoch, sync_boundary, saved_at)
     VALUES (?, ?, ?, ?, ?)`,
    [
      identity,
      cursor ?? null,
      epoch,
      JSON.stringify({ ...boundary, wholeRecords: true }),
      Date.now(),
    ],
  );
}

/** Never many: only the calls of the last 30 days were stored with their transcripts. */
export async function rewriteCalls(
  sql: Statements,
  identity: string,
  calls: readonly LiveCallRecord[],
) {
  // Only `value` is set. The `seq` stays, and with it the match between the call and its context.
  for (const call of calls) {
    await sql.run(
      `UPDATE workspace_records SET value = ? WHERE identity = ? AND kind = 'call' AND id = ?`,
      [JSON.stringify(call), identity, call.id],
    );
  }
}

export async function deleteRows(sql: Statements, identity: string, tables: readonly string[]) {
  // A parameter can't stand for a table name, so the names go into the SQL as they are and must be
  // constants of the code.
  for (const table of tables) await sql.run(`DELETE FROM ${table} WHERE identity = ?`, [identity]);
}

export function deleteWorkspaceRows(sql: Statements, identity: string): Promise<void> {
  return deleteRows(sql, identity, [...TABLES, 'carrier_channel_context']);
}

/** Leaves of each workspace what `workspace_local` holds. */
export function dropAllRecords(database: Database): Promise<void> {
  // The meta rows are emptied but kept: without one, `readRows` would report the workspace as not
  // saved and its local values would go unread.
  return database.transaction((sql) =>
    sql.exec(`
      DELETE FROM workspace_records; DELETE FROM workspace_head; DELETE FROM carrier_channel_context;
      UPDATE workspace_meta SET cursor = NULL, epoch = NULL, sync_boundary = NULL;`),
  );
}

/** The texts that are stored of a workspace. */
export type SavedRows = {
  cursor: string | null;
  boundary: string | null;
  head: string | undefined;
  /**
   * One entry for each kind that has records, so an empty array when there are none.
   */
  lists: { kind: SyncKind; list: string }[];
  local: { key: string; value: string }[];
};

export async function readRows(sql: Statements, identity: string): Promise<SavedRows | undefined> {
  const select = <Row>(columns: string, table: string) =>
    sql.all<Row>(`SELECT ${columns} FROM ${table} WHERE identity = ?`, [identity]);
  const [meta] = await select<Pick<SavedRows, 'cursor' | 'boundary'>>(
    'cursor, sync_boundary AS boundary',
    'workspace_meta',
  );
  if (!meta) return undefined;
  const [head] = await select<{ value: string }>('value', 'workspace_head');
  return {
    ...meta,
    head: head?.value,
    lists: await sql.all(READ_RECORDS, [identity]),
    local: await select('key, value', 'workspace_local'),
  };
}
