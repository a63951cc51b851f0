/*
 * Checks how marks on contact matches meet the stored list: before it is read, after a failed read
 * and around a wipe. The tests share the module's state and the real cache store, so each uses a
 * scope of its own.
 */
import { act, renderHook } from '@/state/renderHook.fixture';
import { settle } from '../storage/memoryStore.fixture';
import { workspaceCacheStore } from '../storage/workspaceCacheStore';
import { forgetMatchReviews, markMatchReviewed, useReviewedMatches } from './matchReviews';

// React expects this flag wherever `act` is used outside a set-up test environment.
Object.assign(globalThis, { IS_REACT_ACT_ENVIRONMENT: true });

const keyOf = (scope: string) => `vizez_contact_matches_reviewed_${scope}`;
const stored = (scope: string) => workspaceCacheStore.getItem(keyOf(scope));
const view = (scope: string) => renderHook(() => useReviewedMatches(scope));
const settled = () => act(async () => void (await settle()));

afterEach(() => jest.restoreAllMocks());

test('marks made before the list is read show at once and are stored with it', async () => {
  await workspaceCacheStore.setItem(keyOf('early'), '["a",7,"b"]');
  markMatchReviewed('early', 'c', true);
  markMatchReviewed('early', 'a', false);
  const hook = view('early');
  expect([...hook.current]).toEqual(['c']);
  await settled();
  // The stored 7 is no string and is dropped, a is taken out by its early mark, and c joins b.
  expect([[...hook.current], await stored('early')]).toEqual([['b', 'c'], '["b","c"]']);

  const write = jest.spyOn(workspaceCacheStore, 'setItem');
  markMatchReviewed('early', 'b', true);
  // Marking b again changes nothing, so nothing is written.
  expect(write).not.toHaveBeenCalled();
});

test('nothing is stored until a read has succeeded', async () => {
  await workspaceCacheStore.setItem(keyOf('failing'), '["a"]');
  const read = jest.spyOn(workspaceCacheStore, 'getItem').mockRejectedValue(new Error('Locked.'));
  markMatchReviewed('failing', 'b', true);
  await settle();
  read.mockRestore();
  // The failed read leaves the list alone but keeps the mark of b, which the retry started by c
  // then stores too.
  expect(await stored('failing')).toBe('["a"]');
  markMatchReviewed('failing', 'c', true);
  await settle();
  expect(await stored('failing')).toBe('["a","b","c"]');
});

test('neither a read under way nor a late mark brings a wiped list back', async () => {
  markMatchReviewed('wiped', 'a', true);
  forgetMatchReviews('maya', 'wiped');
  // The wipe dropped the reading and no view has opened the scope since, so this mark is ignored.
  markMatchReviewed('wiped', 'b', true);
  await settle();
  const hook = view('wiped');
  await settled();
  expect([hook.current.size, await stored('wiped')]).toEqual([0, null]);
  await act(async () => markMatchReviewed('wiped', 'c', true));
  expect(await stored('wiped')).toBe('["c"]');
});
