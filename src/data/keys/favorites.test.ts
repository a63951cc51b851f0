/*
 * Checks the favorites of a scope against a memory store: what is offered from the legacy list,
 * what happens to invalid data, and how a wipe blocks writes until the next read.
 */
import { createMemoryStore, settle } from '../storage/memoryStore.fixture';
import { createFavoritePersistence, forgetFavoriteScopes } from './favorites';

async function holding(keys: Record<string, unknown>) {
  const store = createMemoryStore();
  for (const [key, ids] of Object.entries(keys)) await store.setItem(key, JSON.stringify(ids));
  return { store, favorites: createFavoritePersistence(store) };
}

test('legacy favorites are offered until they were taken over once', async () => {
  const { favorites } = await holding({
    vizez_favorites_x: ['a', 'b'],
    vizez_favorites: ['b', 'c', 'd'],
    vizez_favorites_reviewed_x: ['d'],
  });
  // Of the legacy b, c and d, b is saved already and d was reviewed, which leaves c.
  expect(await favorites.read('x', true)).toEqual({ ids: ['a', 'b'], legacyIds: ['c'] });
  expect((await favorites.read('x', false)).legacyIds).toEqual([]);
  expect(await favorites.restore('x', ['c'])).toEqual(['a', 'b', 'c']);
  // Both start from a, b, c. Without turns each would write its own version of that list, and one
  // change would be lost.
  await Promise.all([favorites.select('x', 'c', false), favorites.select('x', 'e', true)]);
  // Though c is no longer a favorite, it stays reviewed and isn't offered again.
  expect(await favorites.read('x', true)).toEqual({ ids: ['a', 'b', 'e'], legacyIds: [] });
});

test('an unreadable list fails and is never overwritten', async () => {
  const { store, favorites } = await holding({ vizez_favorites_x: [1] });
  await expect(favorites.select('x', 'a', true)).rejects.toThrow(
    'Saved favorites contain invalid data',
  );
  expect(await store.getItem('vizez_favorites_x')).toBe('[1]');
});

test('a wiped scope takes no writes until it is read, which waits for the wipe', async () => {
  const { store, favorites } = await holding({ vizez_favorites_y: ['a'] });
  const deleted = settle().then(() => store.removeItem('vizez_favorites_y'));
  forgetFavoriteScopes('maya', 'y', deleted);
  // The wipe of maya covers this scope by its account prefix, and no read has admitted it since.
  await favorites.select('maya:family', 'late', true);
  expect((await favorites.read('y', false)).ids).toEqual([]);
  expect(await store.getAllKeys()).toEqual([]);
  await favorites.select('y', 'new', true);
  expect(await store.getItem('vizez_favorites_y')).toBe('["new"]');
});
