/*
 * Reads and changes one identity's contact source document in the database, and writes the contact
 * lists that follow from it in the same transaction. Reads and changes both go through `job`,
 * which waits for its turn, connects and opens the transaction. Closure is checked around that
 * work and again after a change is computed, since forgetting can happen during any wait.
 */
import {
  ContactSourceFailure,
  type ContactSourceStorage,
  type StoredContactSources,
} from '@/domain';
import type { Statements } from '@/platform/database';
import type { RecordFile } from '../saved/recordFile';
import { deleteRows } from '../saved/statements';
import {
  contactSourceCache,
  hasRevocation,
  previousContactCollections,
  putLocal,
  storedContactLists,
} from './localEntries';
import {
  decodeContactSourceCache,
  openContactSourceCache,
  readStoredSources,
  rememberDecodedDocument,
} from './storedDocument';

export type DeviceContactSourceStorage = ContactSourceStorage & {
  read(): Promise<StoredContactSources>;
};

/** Keeps an account's contact source document, until its identity is forgotten. */
export function createContactSourceStorage(
  { connect, inTurn, forgetting }: RecordFile,
  identity: string,
): DeviceContactSourceStorage {
  // Taken once, when the storage is created. A storage from before the forgetting stays closed,
  // while one created later can be used.
  const isForgotten = forgetting.open(identity);

  function requireOpen(): void {
    if (isForgotten()) throw new ContactSourceFailure({ reason: 'Closed' });
  }

  function job<Result>(work: (sql: Statements) => Promise<Result>): Promise<Result> {
    return inTurn(async () => {
      const database = await connect();
      requireOpen();
      const result = await database.transaction(work);
      // The identity may have been forgotten while the transaction ran; the caller then gets
      // `Closed` and not a result.
      requireOpen();
      return result;
    });
  }

  return {
    read: () => job((sql) => readStoredSources(sql, identity)),
    modify: (change) =>
      job(async (sql) => {
        const stored = await readStoredSources(sql, identity);
        const before = stored.value === null ? undefined : openContactSourceCache(stored.value);
        const { value, opened, result } = change({ ...stored, opened: before });
        // `change` is the caller's code and may itself forget the identity. Throwing here keeps
        // the new value from being stored.
        requireOpen();
        if (opened) rememberDecodedDocument(opened);
        const document = decodeContactSourceCache(value);
        // Contacts that the app may no longer see must not live on in a copy that was put aside.
        if (document && hasRevocation(document)) {
          await deleteRows(sql, identity, ['contact_source_quarantine']);
        }
        // Unchanged text needs no write. This comes after the quarantine is cleared, so a
        // revocation clears it even when the text stays the same.
        if (value === stored.value) return result;
        await storeDocument(sql, identity, value);
        // The refresh mark goes only once an address book was read and the document does not ask
        // for a refresh itself. Text that is no document leaves the mark in place.
        if (document?.deviceBaseline && document.needsRefresh !== true) {
          await deleteRows(sql, identity, ['contact_source_refresh']);
        }
        return result;
      }),
  };
}

async function storeDocument(sql: Statements, identity: string, text: string): Promise<void> {
  await sql.run('INSERT OR REPLACE INTO contact_source_state (identity, value) VALUES (?, ?)', [
    identity,
    text,
  ]);
  // The saved lists serve twice: contacts the document does not know may be carried over from
  // them, and a list whose text is unchanged is not written again.
  const stored = await storedContactLists(sql, identity);
  const entries = contactSourceCache(text, previousContactCollections(stored));
  if (entries?.length) await putLocal(sql, identity, entries, stored);
}
