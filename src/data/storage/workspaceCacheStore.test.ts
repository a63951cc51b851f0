/*
 * Checks that `idle` waits for a write still under way and isn't upset by a removal that fails.
 * Both are laid over a storage in memory.
 */
import { browserStorage } from '@/platform/browserStorage';
import { memoryStorage } from '@/platform/browserStorage.fixture';
import { trackWrites } from './workspaceCacheStore';

// Loading the store module wraps `keyValueStorage`, undefined here; this works because its methods
// are looked up only when called.
jest.mock('@/platform/keyValueStorage', () => ({}));

test('it is idle when the writes begun before have ended, well or not', async () => {
  const storage = browserStorage('', memoryStorage());
  let finish = () => {};
  const slow = new Promise<void>((resolve) => (finish = resolve));
  const store = trackWrites({
    ...storage,
    setItem: (key, value) => slow.then(() => storage.setItem(key, value)),
    removeItem: async () => {
      throw new Error('The disk is full.');
    },
  });
  const ended: string[] = [];
  void store.setItem('key', 'value').then(() => ended.push('written'));
  const removed = store.removeItem('key');
  const idle = store.idle().then(() => ended.push('idle'));
  await expect(removed).rejects.toThrow('The disk is full.');
  // The write can end only now, after `idle` was asked for.
  finish();
  await idle;
  expect([ended, await store.getItem('key')]).toEqual([['written', 'idle'], 'value']);
});
