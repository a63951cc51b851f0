/*
 * Checks trimming, order, repeats and the limit.
 */
import { createRecentSearches } from './recentSearches';

it('keeps the last five queries, each once', () => {
  const { list, remember, forget } = createRecentSearches();
  for (const query of ['one', 'two', 'three', ' keys ', '  ', 'Keys', 'two', 'six'])
    remember(query);
  // The second 'two' moves to the front, and 'one', now sixth, drops out.
  expect(list.get()).toEqual(['six', 'two', 'Keys', 'keys', 'three']);
  forget('keys');
  expect(list.get()).toEqual(['six', 'two', 'Keys', 'three']);
});
