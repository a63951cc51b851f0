import type { Database } from '@/platform/database';
import { createContactSourceStorage } from '../contact-sources/contactSourceStorage';
import { forgetDecodedDocument } from '../contact-sources/storedDocument';
import { dropDeletedRows } from '../storage/dropDeletedRows';
import type { KeyValueStore } from '../storage/workspaceCacheStore';
import { workspaceCacheKey } from './legacyCache';
import { createRecordFile } from './recordFile';
import type { SavedWorkspaceRules } from './savedWorkspace';
import { createSavedWorkspaceHandle } from './savedWorkspaceHandle';
import { CONTACT_SOURCE_TABLES } from './schema';
import { deleteRows, deleteWorkspaceRows, dropAllRecords } from './statements';

/** Saves and restores the personal workspace of each account, by its workspace identity. */
export function createDeviceRecordStore({
  open,
  legacy,
}: {
  open: () => Promise<Database>;
  legacy: KeyValueStore;
}) {
  const file = createRecordFile(open);
  return {
    open: (identity: string, rules: SavedWorkspaceRules) =>
      createSavedWorkspaceHandle(file, legacy, identity, rules),

    contactSources: (identity: string) => createContactSourceStorage(file, identity),

    /**
     * Drops what the service will send again, of every account. What only the device knows stays,
     * and whatever was opened before writes nothing more.
     */
    dropRecords(): Promise<void> {
      file.forgetting.forgetAll();
      return file.inTurn(async () => dropAllRecords(await file.connect()));
    },

    /** Whatever was opened before refuses at once; the rows go when the jobs under way have ended. */
    forget(identity: string): Promise<void> {
      file.forgetting.forget(identity);
      return file.inTurn(async () => {
        forgetDecodedDocument();
        const database = await file.connect();
        await database.transaction((sql) => deleteWorkspaceRows(sql, identity));
        await deleteRows(database, identity, CONTACT_SOURCE_TABLES);
        await dropDeletedRows(database);
        await legacy.removeItem(workspaceCacheKey(identity));
      });
    },
  };
}
