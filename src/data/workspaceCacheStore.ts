import { type KeyValueStorage, keyValueStorage } from '@/platform/keyValueStorage';

type AsyncStorage = Pick<KeyValueStorage, 'getItem' | 'setItem' | 'removeItem' | 'getAllKeys'>;

export type TrackedStorage = AsyncStorage & {
  /** Resolves when everything written or removed until now has settled, well or not. */
  idle(): Promise<void>;
};

/** Knows of the writes under way, so that keys can be deleted with none landing after. */
export function trackWrites(storage: AsyncStorage): TrackedStorage {
  const underWay = new Set<Promise<void>>();
  const track = (write: Promise<void>) => {
    const settled = write.catch(() => {}).finally(() => underWay.delete(settled));
    underWay.add(settled);
    return write;
  };
  return {
    getItem: (key) => storage.getItem(key),
    setItem: (key, value) => track(storage.setItem(key, value)),
    removeItem: (key) => track(storage.removeItem(key)),
    getAllKeys: () => storage.getAllKeys(),
    idle: async () => {
      await Promise.all(underWay);
    },
  };
}

/** The app's one store of small texts under keys. */
export const workspaceCacheStore = trackWrites(keyValueStorage);
