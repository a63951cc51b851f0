/*
 * Checks that merging a fresh value into an old one keeps the old objects wherever both say the
 * same, and that `deepEqual` agrees in either direction. Identity is asserted with `toBe`, because
 * `toEqual` would also pass for mere copies.
 */
import { deepEqual, shareStructure } from './shareStructure';

const call = (id: string, status = 'completed') => ({ id, status, segments: [{ text: id }] });

test('what is unchanged keeps its objects, also where it has moved', () => {
  const before = { lines: [{ id: 'line' }], calls: [call('a'), call('b'), call('c')] };
  const sent = { lines: [{ id: 'line' }], calls: [call('new'), call('a'), call('c', 'failed')] };
  const untouched = structuredClone(sent);
  const after = shareStructure(before, sent);
  expect([after, sent]).toEqual([untouched, untouched]);
  expect(after.lines).toBe(before.lines);
  expect(after.calls[1]).toBe(before.calls[0]);
  // Call `c` is matched by its id, and its new status forces a new record. Its unchanged
  // `segments` list is still the old object, so sharing goes on below a change.
  expect(after.calls[2]?.segments).toBe(before.calls[2]?.segments);
  expect(shareStructure(before, structuredClone(before))).toBe(before);
});

test('a list that is made of the old records already is not copied', () => {
  const before = [call('a'), call('b')];
  const next = [call('new'), ...before];
  expect(shareStructure(before, next)).toBe(next);
});

test.each([
  [{ a: 1, b: [2] }, { b: [2], a: 1 }, true],
  [{ a: undefined }, {}, true],
  [{ a: 1 }, {}, false],
  [{ a: 1 }, { a: undefined }, false],
  [{ a: null }, { a: undefined }, false],
  [[], {}, false],
  [[1, 2], [1], false],
  [[call('a'), call('b')], [call('b'), call('a')], false],
  [new Set([1]), new Set([2]), false],
])('deepEqual(%j, %j) is %s, both ways', (a, b, equal) => {
  expect([deepEqual(a, b), deepEqual(b, a)]).toEqual([equal, equal]);
});
