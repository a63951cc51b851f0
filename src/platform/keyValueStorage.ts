import { deleteDatabaseSync, openDatabaseSync } from 'expo-sqlite';
import { Storage } from 'expo-sqlite/kv-store';
import { tellsOfDamage } from './queuedDatabase';

/** Small texts under keys. The direct forms exist because the first frame needs some of them. */
export type KeyValueStorage = {
  getItemSync(key: string): string | null;
  setItemSync(key: string, value: string): void;
  removeItemSync(key: string): void;
  getItem(key: string): Promise<string | null>;
  setItem(key: string, value: string): Promise<void>;
  removeItem(key: string): Promise<void>;
  getAllKeys(): Promise<string[]>;
};

/** What the library calls the file. */
const FILE = 'ExpoSQLiteStorage';

let isOpen = false;

/**
 * The other forms would open the database in the background. A direct read that came meanwhile
 * would open it too, on the same connection, and both would fail.
 */
function openedStorage(): typeof Storage {
  if (!isOpen) {
    try {
      Storage.getItemSync('');
    } catch (failure) {
      if (!tellsOfDamage(failure)) throw failure;
      deleteFile();
      Storage.getItemSync('');
    }
  }
  isOpen = true;
  return Storage;
}

/** Nothing can be read from a file that doesn't open, and nothing could be kept in it again. */
function deleteFile(): void {
  Storage.closeSync();
  // A store that failed to open has left its connection behind, which whoever opens the file shares.
  const shared = openDatabaseSync(FILE);
  shared.closeSync();
  try {
    shared.closeSync();
  } catch {
    // Nothing was left.
  }
  deleteDatabaseSync(FILE);
}

export const keyValueStorage: KeyValueStorage = {
  getItemSync: (key) => openedStorage().getItemSync(key),
  setItemSync: (key, value) => openedStorage().setItemSync(key, value),
  removeItemSync: (key) => void openedStorage().removeItemSync(key),
  getItem: async (key) => openedStorage().getItem(key),
  setItem: async (key, value) => openedStorage().setItem(key, value),
  removeItem: async (key) => openedStorage().removeItem(key),
  getAllKeys: async () => openedStorage().getAllKeys(),
};
