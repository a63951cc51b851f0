import { Storage } from 'expo-sqlite/kv-store';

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

let isOpen = false;

/**
 * The other forms would open the database in the background. A direct read that came meanwhile
 * would open it too, on the same connection, and both would fail.
 */
async function openedStorage(): Promise<typeof Storage> {
  if (!isOpen) Storage.getItemSync('');
  isOpen = true;
  return Storage;
}

export const keyValueStorage: KeyValueStorage = {
  getItemSync: (key) => Storage.getItemSync(key),
  setItemSync: (key, value) => Storage.setItemSync(key, value),
  removeItemSync: (key) => void Storage.removeItemSync(key),
  getItem: async (key) => (await openedStorage()).getItem(key),
  setItem: async (key, value) => (await openedStorage()).setItem(key, value),
  removeItem: async (key) => (await openedStorage()).removeItem(key),
  getAllKeys: async () => (await openedStorage()).getAllKeys(),
};
