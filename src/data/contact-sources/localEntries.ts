import { type ContactSourceDocument, isPlainObject, parsedJson } from '@/domain';
import type { Statements } from '@/platform/database';
import { projectContactSourceCache } from './projectContactSourceCache';
import { decodeContactSourceCache, readStoredSources } from './storedDocument';

export type LocalEntry = readonly [key: string, value: unknown];

/** The JSON texts of the contact lists that the file holds, by their keys. */
type StoredLists = ReadonlyMap<string, string>;

type PreviousLists = Pick<ReadonlyMap<string, unknown>, 'get'>;

const contactListKeys = ['deviceContacts', 'sourceContacts'] as const;

/** Within a transaction. Once the stored document knows the contacts, the two lists follow it alone. */
export async function writeLocal(
  sql: Statements,
  identity: string,
  entries: Iterable<LocalEntry>,
): Promise<void> {
  const given = new Map(entries);
  const { value, needsRefresh } = await readStoredSources(sql, identity);
  let stored: StoredLists | undefined;
  let projected: readonly LocalEntry[] = [];
  if (value !== null) {
    stored = await storedContactLists(sql, identity);
    const previous = previousContactCollections(stored);
    const get = (key: string) => (given.has(key) ? given : previous).get(key);
    projected = contactSourceCache(value, { get }) ?? [];
  } else if (needsRefresh) {
    projected = contactListKeys.map((key) => [key, []]);
  }
  await putLocal(sql, identity, new Map([...given, ...projected]), stored);
}

/** A list that is `stored` as it is already, as at every launch, is not written again. */
export async function putLocal(
  sql: Statements,
  identity: string,
  entries: Iterable<LocalEntry>,
  stored?: StoredLists,
) {
  for (const [key, value] of entries) {
    const text = JSON.stringify(value);
    if (text === stored?.get(key)) continue;
    await sql.run(
      'INSERT OR REPLACE INTO workspace_local (identity, key, value) VALUES (?, ?, ?)',
      [identity, key, text],
    );
  }
  await sql.run(
    `INSERT INTO workspace_meta (identity, saved_at) VALUES (?, ?)
     ON CONFLICT (identity) DO UPDATE SET saved_at = excluded.saved_at`,
    [identity, Date.now()],
  );
}

export async function storedContactLists(sql: Statements, identity: string): Promise<StoredLists> {
  const rows = await sql.all<{ key: string; value: string }>(
    'SELECT key, value FROM workspace_local WHERE identity = ? AND key IN (?, ?)',
    [identity, ...contactListKeys],
  );
  return new Map(rows.map(({ key, value }) => [key, value]));
}

/** Parsed when asked for, which they seldom are. */
export function previousContactCollections(stored: StoredLists): PreviousLists {
  return {
    get(key) {
      const text = stored.get(key);
      return text === undefined ? undefined : (parsedJson(text) ?? []);
    },
  };
}

/**
 * The two contact lists as a document has them; no entries while it knows nothing of its own yet,
 * and nothing when the text is no document.
 */
export function contactSourceCache(
  text: string,
  previous: PreviousLists = new Map(),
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
    const before = keepsUnknown && previous.get(key);
    const unknown = Array.isArray(before) ? before.filter(isUnknown) : [];
    return [key, [...projection[key], ...unknown]];
  });
}

export function hasRevocation({ connections }: ContactSourceDocument): boolean {
  return connections.some(({ status }) => status === 'revoking' || status === 'revoked');
}
