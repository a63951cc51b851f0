/*
 * Checks that both reading and overwriting a key count as using it.
 */
import { createRecentMap } from './recentMap';

test('room is made by forgetting what was used longest ago', () => {
  const map = createRecentMap<number>(3);
  const held = () => ['a', 'b', 'c', 'd', 'e'].filter((key) => map.get(key) !== undefined);
  map.set('a', 1);
  map.set('b', 2);
  map.set('c', 3);
  map.get('a');
  map.set('b', 4);
  map.set('d', 5);
  expect(held()).toEqual(['a', 'b', 'd']);
  expect(map.get('b')).toBe(4);
  // held() reads through get and so renews a, b and d in that order. That leaves a as the oldest,
  // and e takes its place.
  map.set('e', 6);
  expect(held()).toEqual(['b', 'd', 'e']);

  map.clear();
  expect(held()).toEqual([]);
  map.set('a', 7);
  expect(held()).toEqual(['a']);
});
