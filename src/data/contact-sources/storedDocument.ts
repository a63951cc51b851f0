/*
 * Reads the stored contact sources of an identity, and moves a text that can't be decoded into a
 * quarantine. Such a read gives no value, empties the contact lists kept beside the document and
 * flags a refresh, which the same read then reports. The quarantine is trimmed by age and size
 * whenever a row is read or put aside. The last decoded document is shared by the whole module, so
 * asking again about the same text doesn't decode it again.
 */
import {
  type ContactSourceDocument,
  dayMs,
  openAnyDocument,
  type OpenDocument,
  type StoredContactSources,
} from '@/domain';
import type { Statements } from '@/platform/database';

const QUARANTINE_MS = 30 * dayMs;
const QUARANTINE_BYTES = 2 * 1024 * 1024;

/** Every job asks about the stored text, which seldom changes and may hold thousands of contacts. */
let lastDecoded: OpenDocument | undefined;

export function openContactSourceCache(text: string): OpenDocument | undefined {
  // A text that fails to decode leaves nothing remembered, so it is tried again at the next call.
  if (lastDecoded?.value !== text) lastDecoded = openAnyDocument(text);
  return lastDecoded;
}

export function decodeContactSourceCache(text: string): ContactSourceDocument | undefined {
  return openContactSourceCache(text)?.document;
}

/**
 * The document is found again by its value, so that must be exactly the text that will be asked
 * about.
 */
export function rememberDecodedDocument(opened: OpenDocument): void {
  lastDecoded = opened;
}

export function forgetDecodedDocument(): void {
  lastDecoded = undefined;
}

/** Within a transaction. A document that doesn't decode is put aside, and counts as none. */
export async function readStoredSources(
  sql: Statements,
  identity: string,
): Promise<StoredContactSources> {
  // The row has to be read before the flag: putting a bad document aside sets the flag to 1, and
  // this call must report it.
  const value = await readContactSourceRow(sql, identity);
  const [refresh] = await sql.all<{ needed: number }>(
    'SELECT needed FROM contact_source_refresh WHERE identity = ?',
    [identity],
  );
  return { value, needsRefresh: refresh?.needed === 1 };
}

async function readContactSourceRow(sql: Statements, identity: string): Promise<string | null> {
  await pruneContactQuarantine(sql);
  const [row] = await sql.all<{ value: string }>(
    'SELECT value FROM contact_source_state WHERE identity = ?',
    [identity],
  );
  if (!row) return null;
  if (decodeContactSourceCache(row.value)) return row.value;
  await quarantine(sql, identity, row.value);
  return null;
}

async function quarantine(sql: Statements, identity: string, text: string): Promise<void> {
  await sql.run(
    'INSERT INTO contact_source_quarantine (identity, value, saved_at) VALUES (?, ?, ?)',
    [identity, text, Date.now()],
  );
  // The new text may push the total over the limit, and one that is too large by itself is dropped
  // here at once.
  await pruneContactQuarantine(sql);
  await sql.run('DELETE FROM contact_source_state WHERE identity = ?', [identity]);
  await sql.run('INSERT OR REPLACE INTO contact_source_refresh (identity, needed) VALUES (?, 1)', [
    identity,
  ]);
  await sql.run(
    `INSERT OR REPLACE INTO workspace_local (identity, key, value)
     VALUES (?, 'deviceContacts', '[]'), (?, 'sourceContacts', '[]')`,
    [identity, identity],
  );
}

/** The limits are for all identities together. */
async function pruneContactQuarantine(sql: Statements): Promise<void> {
  await sql.run('DELETE FROM contact_source_quarantine WHERE saved_at <= ?', [
    Date.now() - QUARANTINE_MS,
  ]);
  // Newest first, texts stay while their running total is within 2 MiB. Sizes of 1.5, 1 and 0.4
  // MiB add up to 1.5, 2.5 and 2.9, so only the first stays. Texts over the limit by themselves
  // are left out of the sum, or one of them would push out all that are older. The cast makes
  // length count bytes instead of characters.
  await sql.run(`
    DELETE FROM contact_source_quarantine WHERE rowid NOT IN (
      SELECT id FROM (
        SELECT rowid AS id,
          sum(length(CAST(value AS BLOB))) OVER (ORDER BY saved_at DESC, rowid DESC) AS bytes
        FROM contact_source_quarantine WHERE length(CAST(value AS BLOB)) <= ${QUARANTINE_BYTES})
      WHERE bytes <= ${QUARANTINE_BYTES})`);
}
