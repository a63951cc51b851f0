/*
 * Counts reads of a fake store to show that the bound storage keeps the cookies after the first
 * read and drops that copy after a write, synchronous or not. The fake's `stored` can be compared
 * with what the storage returns.
 */
import type { SecureStorage } from '@/platform/secureStorage';
import { COOKIE_KEY, endpointBoundCredentialStorage } from './endpointStorage';

test('the cookies are read from the store once, and again after every write, failed or not', async () => {
  let stored: string | null = 'first';
  let full = false;
  const write = (value: string) => {
    // The value changes before the error is thrown, so a copy kept from before the failed write
    // would be out of date.
    stored = value;
    if (full) throw new Error('The store is full.');
  };
  const store = {
    getItem: jest.fn(() => stored),
    setItem: (_key, value) => write(value),
    setItemAsync: async (_key, value) => write(value),
  } as Partial<SecureStorage> as jest.Mocked<SecureStorage>;
  const storage = endpointBoundCredentialStorage(store, 'namespace', {});
  const read = () => [storage.getItem(COOKIE_KEY), storage.getItem(COOKIE_KEY)];

  expect(read()).toEqual(['first', 'first']);
  expect(store.getItem).toHaveBeenCalledTimes(1);
  storage.setItem(COOKIE_KEY, 'second');
  expect(read()).toEqual(['second', 'second']);
  await storage.setItemAsync(COOKIE_KEY, 'third');
  expect(read()).toEqual(['third', 'third']);
  full = true;
  expect(() => storage.setItem(COOKIE_KEY, 'half written')).toThrow('full');
  expect(read()).toEqual(['half written', 'half written']);
});
