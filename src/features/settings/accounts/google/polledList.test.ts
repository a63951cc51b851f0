/*
 * Tests how the polled list settles races between slow reads, polls and changes, and what it keeps
 * after a failure. Fake timers let each test move the clock itself. The last test is about the
 * wording of connection results.
 */
import { connectionResult } from './googleWording';
import { createPolledList } from './polledList';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const after = <Value>(ms: number, value: Value) =>
  new Promise<Value>((resolve) => setTimeout(resolve, ms, value));

test('answers that take longer than a poll are shown, until the page goes', async () => {
  let reads = 0;
  // The count goes up when a read starts, so it includes a read whose answer is never shown.
  const list = createPolledList(() => after(6000, [(reads += 1)]), 'Failed.');
  const leave = list.follow();
  // The tick at 5000 finds the first read still running and starts none; the answer comes at 6000.
  await jest.advanceTimersByTimeAsync(6000);
  expect(list.store.get()).toMatchObject({ loaded: true, items: [1] });
  // The second read starts at 10000 and the page goes at 11000, so the answer due at 16000 is
  // dropped: two reads, still [1].
  await jest.advanceTimersByTimeAsync(5000);
  leave();
  await jest.advanceTimersByTimeAsync(20_000);
  expect([reads, list.store.get().items]).toEqual([2, [1]]);
});

test('a read from before a change never replaces what the change showed', async () => {
  const list = createPolledList(() => after(3000, ['before']), 'Failed.');
  const second = jest.fn();
  void list.reload();
  void list.change(async () => {
    // The read begun above answers at 3000, after the change has shown its result at 1000.
    // Dropping it here makes that late answer count for nothing.
    list.dropRead();
    list.show(await after(1000, ['after']));
  }, 'Not changed.');
  // The first change is still waiting, so this one is ignored and its work never runs.
  void list.change(second, 'Not changed.');
  await jest.advanceTimersByTimeAsync(3000);
  expect(list.store.get()).toMatchObject({ items: ['after'], busy: false });
  expect(second).not.toHaveBeenCalled();
});

test('a failed read is no empty list: it keeps what there was, until the next good one', async () => {
  const load = jest.fn().mockResolvedValue(['a']);
  const list = createPolledList(load, 'Failed.');
  load.mockRejectedValueOnce({ status: 404 });
  await list.reload();
  expect(list.store.get()).toMatchObject({ loaded: false, error: 'Failed.' });
  await list.reload();
  load.mockRejectedValueOnce({ status: 404 });
  await list.reload();
  expect(list.store.get()).toMatchObject({ items: ['a'], error: 'Failed.' });
  await list.reload();
  expect(list.store.get().error).toBeUndefined();
});

test('why a change failed stays through the polls, until the owner reads the list anew', async () => {
  const list = createPolledList(async () => ['a'], 'Failed.');
  const leave = list.follow();
  await list.change(() => Promise.reject({ status: 404 }), 'Not changed.');
  // The poll at 5000 succeeds, which clears `error` but not `changeError`.
  await jest.advanceTimersByTimeAsync(5000);
  expect(list.store.get()).toMatchObject({ items: ['a'], changeError: 'Not changed.' });
  await list.reload();
  expect(list.store.get().changeError).toBeUndefined();
  leave();
});

test.each(['connected', 'constructor', undefined, ['denied']])(
  '%j is no result to tell',
  (result) => expect(connectionResult(result)).toBeUndefined(),
);
