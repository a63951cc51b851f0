/*
 * Builds a test device whose database and key-value store outlive each launch, so that a second
 * launch reads what the first one wrote. A launch opens a new store, reads the saved copy and
 * hydrates new records from it before any page is applied. The row helpers query the same database
 * directly, past the store.
 */
import { isPlainObject, type SyncPage } from '@/domain';
import type { SqlValue } from '@/platform/database';
import { openMemoryDatabase } from '@/platform/memoryDatabase.fixture';
import { createSyncedWorkspace } from '../records/syncedWorkspace';
import { createMemoryStore } from '../storage/memoryStore.fixture';
import { createDeviceRecordStore } from './deviceRecordStore';
import type { SavedWorkspaceRules } from './savedWorkspace';

export const rules: SavedWorkspaceRules = {
  validateWorkspace: (value) => isPlainObject(value) && Array.isArray(value.lines),
  validateContact: isPlainObject,
  validateSourceContact: isPlainObject,
  // A head of any account but maya is refused with undefined.
  head: (head) => (head.ownerAccountId === 'maya' ? head : undefined),
  // Blanks one field, so that a test can see that saved records went through this rule.
  record: (_kind, value) => ({ ...value, providerSid: undefined }),
};

export const nothingLocal = { selectedLineId: '', deviceContacts: [], sourceContacts: [] };

/** A device with a real database, on which the app can be started again and again. */
export async function createDevice() {
  const database = await openMemoryDatabase();
  const legacy = createMemoryStore();
  const startStore = () => createDeviceRecordStore({ open: async () => database, legacy });

  /** Starts the app as far as hydration. */
  async function launch({ identity = 'maya', now = Date.now() } = {}) {
    const store = startStore();
    const handle = store.open(identity, rules);
    const saved = await handle.read(now);
    const records = createSyncedWorkspace(handle.records);
    if (saved) records.hydrate(saved.workspace, saved.syncCursor, saved.syncState);
    const sync = (...pages: SyncPage[]) => {
      // All pages are applied before the one flush, so they wait together and can share a commit.
      for (const page of pages) records.apply(page);
      return handle.flush();
    };
    return { store, handle, saved, records, sync };
  }

  const rows = async (sql: string, values?: SqlValue[]) =>
    (await database.all<object>(sql, values)).map((row) => Object.values(row));
  const column = async (sql: string) => (await rows(sql)).flat();

  /** How many rows some work inserts, changes or deletes. */
  async function rowsWritten(work: () => Promise<unknown>): Promise<number> {
    // SQLite counts changed rows since the connection opened, so only the difference belongs to
    // the work: 40 before and 42 after make 2.
    const [before] = await column('SELECT total_changes()');
    await work();
    const [after] = await column('SELECT total_changes()');
    return after - before;
  }

  return { database, legacy, startStore, launch, rows, column, rowsWritten };
}
