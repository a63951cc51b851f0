/*
 * Keeps several stores apart in one browser storage by putting a prefix before each key. The
 * synchronous methods do the work and the asynchronous ones wrap them, so that a throw becomes a
 * rejection there.
 */
import type { KeyValueStorage } from './keyValueStorage';

/** Entries of the browser's storage whose keys begin with a prefix, as a store of their own. */
export function browserStorage(
  prefix: string,
  storage: Storage = localStorage,
  beforeWrite = () => {},
): KeyValueStorage {
  const getItemSync = (key: string) => storage.getItem(prefix + key);
  const setItemSync = (key: string, value: string) => {
    // Runs ahead of the change: if it throws, nothing is written.
    beforeWrite();
    storage.setItem(prefix + key, value);
  };
  const removeItemSync = (key: string) => {
    beforeWrite();
    storage.removeItem(prefix + key);
  };
  return {
    getItemSync,
    setItemSync,
    removeItemSync,
    getItem: async (key) => getItemSync(key),
    setItem: async (key, value) => setItemSync(key, value),
    removeItem: async (key) => removeItemSync(key),
    // With the prefix "a:", the stored "a:x" is listed as "x" and "b:x" is left out.
    getAllKeys: async () =>
      Object.keys(storage)
        .filter((key) => key.startsWith(prefix))
        .map((key) => key.slice(prefix.length)),
  };
}
