import { type KeyValueStorage, keyValueStorage } from '@/platform/keyValueStorage';
import { createInFlight } from './inFlight';

export type KeyValueStore = Pick<KeyValueStorage, 'getItem' | 'setItem' | 'removeItem'>;

type ListedStore = KeyValueStore & Pick<KeyValueStorage, 'getAllKeys'>;

export type TrackedStorage = ListedStore & {
  /** Resolves when everything written or removed until now has settled, well or not. */
  idle(): Promise<void>;
};

export function trackWrites(storage: ListedStore): TrackedStorage {
  const { track, idle } = createInFlight();
  return {
    getItem: (key) => storage.getItem(key),
    setItem: (key, value) => track(storage.setItem(key, value)),
    removeItem: (key) => track(storage.removeItem(key)),
    getAllKeys: () => storage.getAllKeys(),
    idle,
  };
}

/** The app's one store of small texts under keys. */
export const workspaceCacheStore = trackWrites(keyValueStorage);
