/*
 * Brings the database file to the tables that this code reads and writes. `prepareSchema` compares
 * the file's `user_version` with `VERSION` and, where they differ, changes the tables and stamps
 * the new version in one script. The context table is prepared each time, whatever the version,
 * and contexts without a matching record are deleted then. Reading records uses the same
 * condition, `CONTEXT_IS_LIVE`, so both agree on which contexts count.
 */
import type { Database } from '@/platform/database';

/**
 * Raising this needs a branch in `workspaceTablesFrom` for each version whose rows should survive.
 * At 5, a file of version 4 would otherwise lose its tables and start empty.
 */
const VERSION = 4;

export const TABLES = [
  'workspace_meta',
  'workspace_head',
  'workspace_records',
  'workspace_local',
] as const;

export const CONTACT_SOURCE_TABLES = [
  'contact_source_state',
  'contact_source_quarantine',
  'contact_source_refresh',
] as const;

const CREATE_WORKSPACE_TABLES = `
  CREATE TABLE workspace_meta (
    identity TEXT PRIMARY KEY NOT NULL, cursor TEXT, epoch TEXT, sync_boundary TEXT,
    saved_at INTEGER NOT NULL);
  CREATE TABLE workspace_head (identity TEXT PRIMARY KEY NOT NULL, value TEXT NOT NULL);
  CREATE TABLE workspace_records (
    identity TEXT NOT NULL, kind TEXT NOT NULL, id TEXT NOT NULL, seq INTEGER NOT NULL,
    created_at INTEGER, line_id TEXT, peer TEXT, value TEXT NOT NULL,
    PRIMARY KEY (identity, kind, id));
  CREATE INDEX workspace_records_by_time ON workspace_records (identity, kind, created_at);
  CREATE INDEX workspace_records_by_conversation
    ON workspace_records (identity, line_id, peer, created_at);
  CREATE TABLE workspace_local (
    identity TEXT NOT NULL, key TEXT NOT NULL, value TEXT NOT NULL, PRIMARY KEY (identity, key));`;

/**
 * `IF NOT EXISTS` because the script runs this from every version, and an older file may have some
 * or all of these tables already.
 */
const CREATE_CONTACT_SOURCE_TABLES = `
  CREATE TABLE IF NOT EXISTS contact_source_state (
    identity TEXT PRIMARY KEY NOT NULL, value TEXT NOT NULL);
  CREATE TABLE IF NOT EXISTS contact_source_quarantine (
    identity TEXT NOT NULL, value TEXT NOT NULL, saved_at INTEGER NOT NULL);
  CREATE TABLE IF NOT EXISTS contact_source_refresh (
    identity TEXT PRIMARY KEY NOT NULL, needed INTEGER NOT NULL);`;

/** A context `c` holds for the very version of a record `r` that it came with; `m` is their meta row. */
export const CONTEXT_IS_LIVE = `
  c.identity = r.identity AND c.kind = r.kind AND c.id = r.id
  AND c.record_seq = r.seq AND c.record_epoch IS m.epoch AND r.value <> 'null'`;

/** Brings the file of any earlier or later build to this one's tables. */
export async function prepareSchema(database: Database): Promise<void> {
  // SQLite can't switch to WAL inside a transaction, so this stands apart from the script below.
  await database.exec('PRAGMA journal_mode = WAL; PRAGMA synchronous = NORMAL;');
  const [header] = await database.all<{ user_version: number }>('PRAGMA user_version');
  // A new file reads 0 and goes the way of an unknown version: the drops find nothing and all
  // tables are created.
  const version = header?.user_version ?? 0;
  if (version !== VERSION) {
    const script = `
      ${workspaceTablesFrom(version)} ${CREATE_CONTACT_SOURCE_TABLES}
      PRAGMA user_version = ${VERSION};`;
    // The version is stamped in the same transaction as the changes, so a failure leaves the old
    // number and the next start tries again.
    await database.transaction((sql) => sql.exec(script));
  }
  await prepareChannelContext(database);
}

/** A file of an unknown version starts empty: the service still has what was in it. */
function workspaceTablesFrom(version: number): string {
  if (version === 1) return 'ALTER TABLE workspace_meta ADD COLUMN sync_boundary TEXT;';
  // These have `sync_boundary` already and lack at most contact source tables, which the script
  // adds for every version.
  if (version === 2 || version === 3) return '';
  const drops = [...TABLES, ...CONTACT_SOURCE_TABLES].map(
    (name) => `DROP TABLE IF EXISTS ${name};`,
  );
  return drops.join('\n') + CREATE_WORKSPACE_TABLES;
}

/** Stands apart from the version: builds that don't know of contexts write records beside them. */
export async function prepareChannelContext(database: Database): Promise<void> {
  await database.exec(`
    CREATE TABLE IF NOT EXISTS carrier_channel_context (
      identity TEXT NOT NULL, kind TEXT NOT NULL, id TEXT NOT NULL, value TEXT NOT NULL,
      record_seq INTEGER, record_epoch TEXT, PRIMARY KEY (identity, kind, id))`);
  // `CREATE TABLE IF NOT EXISTS` leaves an older table as it is, and SQLite's `ADD COLUMN` fails
  // on a column that exists, so each is looked up first.
  const columns = await database.all<{ name: string }>(
    'PRAGMA table_info(carrier_channel_context)',
  );
  for (const [column, type] of Object.entries({ record_seq: 'INTEGER', record_epoch: 'TEXT' })) {
    if (columns.some(({ name }) => name === column)) continue;
    await database.exec(`ALTER TABLE carrier_channel_context ADD COLUMN ${column} ${type}`);
  }
  // Has to follow the added columns, which the condition names. If a record went from `seq` 3 to 5
  // without its context being rewritten, the context still says 3 and is deleted here.
  await database.exec(`
    DELETE FROM carrier_channel_context AS c WHERE NOT EXISTS (
      SELECT 1 FROM workspace_records r JOIN workspace_meta m ON m.identity = r.identity
      WHERE ${CONTEXT_IS_LIVE})`);
}
