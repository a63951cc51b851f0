import type { Database } from '@/platform/database';
import { writeLocal } from '../contact-sources/localEntries';
import type { SyncedWorkspaceChange } from '../records/syncedWorkspace';
import type { KeyValueStore } from '../storage/workspaceCacheStore';
import { createPendingRecords } from './pendingRecords';
import { readSavedCopy } from './readSavedCopy';
import type { RecordFile } from './recordFile';
import { rowsFor, type RowWrite } from './recordRows';
import {
  localKeys,
  type LocalState,
  savedDataUnavailable,
  type SavedWorkspace,
  type SavedWorkspaceRules,
} from './savedWorkspace';
import { writeRows } from './statements';

/** The saved copy of one workspace. Once its identity is forgotten, it reads and writes nothing. */
export type SavedWorkspaceHandle = {
  /** `now` decides which transcripts have expired. */
  read(now: number): Promise<SavedWorkspace | null>;
  /** The listener of the workspace's record set. */
  records(change: SyncedWorkspaceChange): void;
  /** Saves those values that are other objects than last time; settles with the latest commit. */
  write(state: LocalState): Promise<void>;
  /** Settles with the latest commit. */
  flush(): Promise<void>;
};

export function createSavedWorkspaceHandle(
  { connect, inTurn, forgetting }: RecordFile,
  legacy: KeyValueStore,
  identity: string,
  rules: SavedWorkspaceRules,
): SavedWorkspaceHandle {
  const isForgotten = forgetting.open(identity);
  const pendingRecords = createPendingRecords();
  let pendingLocal = new Map<string, unknown>();
  let remembered: LocalState | undefined;
  /** The file that holds what the record set held before the pending changes. */
  let base: Database | undefined;
  let recordsClosed = false;
  let isScheduled = false;
  let lastCommit = Promise.resolve();

  /** One commit waits at a time and takes all that has arrived when its turn comes. */
  function schedule(): void {
    if (isScheduled) return;
    isScheduled = true;
    lastCommit = inTurn(async () => {
      isScheduled = false;
      try {
        await commit();
      } catch (cause) {
        base = undefined;
        remembered = undefined;
        throw new Error('Zandle data could not be saved on this device.', { cause });
      }
    });
  }

  async function commit(): Promise<void> {
    const database = await connect();
    const rows = takeRows(database === base);
    const local = pendingLocal;
    pendingLocal = new Map();
    if (isForgotten() || (!rows && local.size === 0)) return;
    await database.transaction(async (sql) => {
      if (rows) await writeRows(sql, identity, rows);
      if (local.size > 0) await writeLocal(sql, identity, local);
    });
    if (rows) base = database;
  }

  function takeRows(hasBase: boolean): RowWrite | undefined {
    const write = pendingRecords.takeRecords(hasBase);
    if (!write || recordsClosed) return undefined;
    const rows = rowsFor(write, rules, Date.now());
    recordsClosed = !rows;
    return rows;
  }

  async function readJob(now: number): Promise<SavedWorkspace | null> {
    if (isForgotten()) return null;
    const database = await connect();
    const { saved, inFile } = await readSavedCopy({ database, legacy, identity, rules, now });
    // A record set that has changes already did not start from this copy.
    base = inFile && pendingRecords.isEmpty() ? database : undefined;
    if (saved && inFile) remembered = localStateOf(saved);
    return saved;
  }

  return {
    async read(now) {
      try {
        const saved = await inTurn(() => readJob(now));
        return isForgotten() ? null : saved;
      } catch (cause) {
        throw savedDataUnavailable(cause);
      }
    },
    records(change) {
      if (recordsClosed) return;
      pendingRecords.mergeWrite(change);
      schedule();
    },
    write(state) {
      const changed = localKeys.filter((key) => state[key] !== remembered?.[key]);
      for (const key of changed) pendingLocal.set(key, state[key]);
      remembered = localStateOf(state);
      if (pendingLocal.size > 0) schedule();
      return lastCommit;
    },
    flush: () => lastCommit,
  };
}

function localStateOf({ selectedLineId, deviceContacts, sourceContacts }: LocalState): LocalState {
  return { selectedLineId, deviceContacts, sourceContacts };
}
