import { type ContactSourceDocument, isPlainObject, parsedJson } from '@/domain';
import type { Statements } from '@/platform/database';
import { projectContactSourceCache } from './projectContactSourceCache';
import { decodeContactSourceCache, readStoredSources } from './storedDocument';

export type LocalEntry = readonly [key: string, value: unknown];

const contactListKeys = ['deviceContacts', 'sourceContacts'] as const;

/** Within a transaction. Once the stored document knows the contacts, the two lists follow it alone. */
export async function writeLocal(
  sql: Statements,
  identity: string,
  entries: Iterable<LocalEntry>,
): Promise<void> {
  const given = [...entries];
  const { value, needsRefresh } = await readStoredSources(sql, identity);
  let projected: readonly LocalEntry[] = [];
  if (value !== null) {
    const previous = new Map([...(await previousContactCollections(sql, identity)), ...given]);
    projected = contactSourceCache(value, previous) ?? [];
  } else if (needsRefresh) {
    projected = contactListKeys.map((key) => [key, []]);
  }
  await putLocal(sql, identity, new Map([...given, ...projected]));
}

export async function putLocal(sql: Statements, identity: string, entries: Iterable<LocalEntry>) {
  for (const [key, value] of entries) {
    await sql.run(
      'INSERT OR REPLACE INTO workspace_local (identity, key, value) VALUES (?, ?, ?)',
      [identity, key, JSON.stringify(value)],
    );
  }
  await sql.run(
    `INSERT INTO workspace_meta (identity, saved_at) VALUES (?, ?)
     ON CONFLICT (identity) DO UPDATE SET saved_at = excluded.saved_at`,
    [identity, Date.now()],
  );
}

export async function previousContactCollections(
  sql: Statements,
  identity: string,
): Promise<Map<string, unknown>> {
  const rows = await sql.all<{ key: string; value: string }>(
    'SELECT key, value FROM workspace_local WHERE identity = ? AND key IN (?, ?)',
    [identity, ...contactListKeys],
  );
  return new Map(rows.map(({ key, value }) => [key, parsedJson(value) ?? []]));
}

/**
 * The two contact lists as a document has them; no entries while it knows nothing of its own yet,
 * and nothing when the text is no document.
 */
export function contactSourceCache(
  text: string,
  previous: ReadonlyMap<string, unknown> = new Map(),
): LocalEntry[] | undefined {
  const document = decodeContactSourceCache(text);
  if (!document) return undefined;
  const { deviceBaseline, cloudSyncedAt, connections } = document;
  if (!deviceBaseline && cloudSyncedAt === undefined && !hasRevocation(document)) return [];

  const projection = projectContactSourceCache(document);
  // Until an address book was read, contacts from before the document are all there is of it.
  const keepsUnknown = !deviceBaseline && connections.every((one) => !one.visibleSourceIds);
  const known = new Set(keepsUnknown ? projection.knownContactIds : []);
  const isUnknown = (contact: unknown) =>
    isPlainObject(contact) && typeof contact.id === 'string' && !known.has(contact.id);
  return contactListKeys.map((key) => {
    const before = previous.get(key);
    const unknown = keepsUnknown && Array.isArray(before) ? before.filter(isUnknown) : [];
    return [key, [...projection[key], ...unknown]];
  });
}

export function hasRevocation({ connections }: ContactSourceDocument): boolean {
  return connections.some(({ status }) => status === 'revoking' || status === 'revoked');
}
