/*
 * Finds the saved copy of one workspace, in the database or under the key of an older store, and
 * tells whether the database now holds exactly that copy. Rows win: the older copy is imported
 * only where there are none, and its key is dropped once it has been imported, refused or outdone
 * by rows. Both paths prepare the carrier contexts of the copy's versions before they return it.
 */
import type { Database } from '@/platform/database';
import { writeLocal } from '../contact-sources/localEntries';
import { prepareCarrierContexts } from '../records/channelContexts';
import { createSyncedWorkspace } from '../records/syncedWorkspace';
import type { KeyValueStore } from '../storage/workspaceCacheStore';
import { decodeRows } from './decodeRows';
import { dropWorkspaceCache, readWorkspaceCache } from './legacyCache';
import { rowsFor } from './recordRows';
import { localKeys, type SavedWorkspace, type SavedWorkspaceRules } from './savedWorkspace';
import {
  deleteWorkspaceRows,
  readRows,
  rewriteCalls,
  type SavedRows,
  writeRows,
} from './statements';

type Source = {
  database: Database;
  legacy: KeyValueStore;
  identity: string;
  rules: SavedWorkspaceRules;
  now: number;
};

type SavedCopy = {
  saved: SavedWorkspace | null;
  /** The file holds exactly what `saved` says. */
  inFile: boolean;
};

const nothingSaved: SavedCopy = { saved: null, inFile: true };

/** What the device has of a workspace: its rows, or else what an older build kept under a key. */
export async function readSavedCopy(source: Source): Promise<SavedCopy> {
  const { database, legacy, identity, rules, now } = source;
  const rows = await readRows(database, identity);
  // A failed read of the older copy counts as none, so it can't keep the rows from being used.
  const older = await readWorkspaceCache(legacy, identity, now, rules).catch(() => null);
  if (!rows) return older ? importLegacy(source, older) : nothingSaved;
  if (older) await dropWorkspaceCache(legacy, identity);
  return restoreRows(source, rows);
}

async function restoreRows(source: Source, rows: SavedRows): Promise<SavedCopy> {
  const { database, identity, rules, now } = source;
  const decoded = decodeRows(rows, rules, now);
  // Rows that don't decode are deleted whole, local values included, and the workspace goes on as
  // one with nothing saved.
  if (!decoded) {
    await database.transaction((sql) => deleteWorkspaceRows(sql, identity));
    return nothingSaved;
  }
  const { saved, expiredCalls } = decoded;
  await prepareCarrierContexts(saved.syncState.versions);
  // `inFile: true` below holds only because these calls are written back before the copy is
  // returned.
  if (expiredCalls.length > 0) {
    await database.transaction((sql) => rewriteCalls(sql, identity, expiredCalls));
  }
  return { saved, inFile: true };
}

async function importLegacy(source: Source, saved: SavedWorkspace): Promise<SavedCopy> {
  const { database, legacy, identity, rules, now } = source;
  await prepareCarrierContexts(saved.syncState?.versions ?? []);
  const records = createSyncedWorkspace();
  records.hydrate(saved.workspace, saved.syncCursor, saved.syncState);
  // Undefined when the rules refuse the head: then no rows are written, the key is dropped all the
  // same and nothing counts as saved.
  const write = rowsFor({ ...records.snapshot(), replace: true }, rules, now);
  if (write) {
    try {
      await database.transaction(async (sql) => {
        await writeRows(sql, identity, write);
        await writeLocal(sql, identity, new Map(localKeys.map((key) => [key, saved[key]])));
      });
    } catch {
      // It can still be shown, and its key stays for the next start.
      return { saved, inFile: false };
    }
  }
  // A failed transaction has returned above, so the key is dropped only when its copy is committed
  // or refused.
  await dropWorkspaceCache(legacy, identity);
  return write ? { saved, inFile: true } : nothingSaved;
}
