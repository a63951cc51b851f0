/*
 * Tests number choices from the coordinator down to the stored record, and the retries around a
 * sync. A memory store stands under a real coordinator, so that what is in memory can be compared
 * with what was written. The cases turn on timing: a save during a request, an account that ends
 * before the answer, a wipe between two saves.
 */
import { emptyNumberDiscoveryDraft, type NumberDiscoveryDraft } from '@/domain';
import { NetworkFailure } from '@/platform/networkFailure';
import { createMemoryStore } from '../storage/memoryStore.fixture';
import {
  forgetNumberDiscoveryCache,
  numberDiscoveryCacheKey,
  readNumberDiscoveryCache,
} from './numberDiscoveryCache';
import { createNumberDiscoveryCoordinator } from './numberDiscoveryCoordinator';
import { syncNumberDiscoveryWithRetry } from './syncNumberDiscoveryWithRetry';

const labelled = (label: string) => ({ ...emptyNumberDiscoveryDraft(), label });

function opened() {
  const store = createMemoryStore();
  const coordinator = createNumberDiscoveryCoordinator(store, 'x', null);
  return { store, coordinator, stored: () => readNumberDiscoveryCache(store, 'x') };
}

afterEach(() => jest.useRealTimers());

test('the service never undoes a change that is still on its way', async () => {
  const { coordinator, stored } = opened();
  await coordinator.adoptServer(labelled('theirs'));
  // An equal draft makes no new version. So "theirs" is revision 1 and "first" is 2, and "older"
  // is passed over because "first" is still waiting.
  await coordinator.adoptServer(labelled('theirs'));
  await coordinator.save(labelled('first'));
  await coordinator.adoptServer(labelled('older'));
  expect(await stored()).toEqual({ draft: labelled('first'), revision: 2, pendingSync: true });

  const sent: string[] = [];
  const send = async ({ label }: NumberDiscoveryDraft) => {
    // Saving while the first request is out makes its answer outdated, so "first, kept" is dropped
    // and "second" is sent as revision 3.
    if (sent.push(label) === 1) await coordinator.save(labelled('second'));
    return labelled(`${label}, kept`);
  };
  // Both calls share one run; otherwise more than two drafts would be sent.
  const [synced] = await Promise.all([coordinator.sync(send), coordinator.sync(send)]);
  const expected = { draft: labelled('second, kept'), revision: 3, pendingSync: false };
  expect([sent, synced, await stored()]).toEqual([['first', 'second'], expected, expected]);
});

test('a change that could not be stored is taken back', async () => {
  const { store, coordinator } = opened();
  const first = await coordinator.save(labelled('first'));
  jest.spyOn(store, 'setItem').mockRejectedValue(new Error('The disk is full.'));
  await expect(coordinator.save(labelled('second'))).rejects.toThrow('The disk is full.');
  // The very same record has to be back, not just an equal one.
  expect(coordinator.snapshot()).toBe(first);
});

test('an answer for an account that is gone is dropped', async () => {
  const { coordinator } = opened();
  const saved = await coordinator.save(labelled('mine'));
  const account = new AbortController();
  const syncing = coordinator.sync(async () => labelled('late'), account.signal);
  // The request is already out, so it is the check after the answer that must reject.
  account.abort();
  await expect(syncing).rejects.toThrow('Number choices belong to a previous account.');
  expect(coordinator.snapshot()).toBe(saved);
});

test('nothing is left after a wipe, or of an unsound record', async () => {
  const { store, coordinator, stored } = opened();
  await coordinator.save(labelled('first'));
  // The late save is asked for before the wipe and must still leave nothing behind. The
  // coordinator was opened before the wipe, so its later saves aren't stored either.
  await Promise.all([coordinator.save(labelled('late')), forgetNumberDiscoveryCache(store, 'x')]);
  await coordinator.save(labelled('later'));
  expect(await stored()).toBeNull();
  // The text is valid JSON, but its draft doesn't fit the schema. Reading it gives null and
  // removes the key.
  await store.setItem(numberDiscoveryCacheKey('x'), '{"draft":{},"pendingSync":true,"revision":1}');
  expect([await stored(), await store.getAllKeys()]).toEqual([null, []]);
});

// The planned waits of 1, 2 and 4 seconds give sends at 0, 1000, 3000 and 7000. A retryAfter of 5
// allows one more send, as a second wait would make 10 seconds, over the limit of 7. One of 120 is
// over it at once.
test.each([
  [{ status: 500 }, [0, 1000, 3000, 7000]],
  [new NetworkFailure(), [0, 1000, 3000, 7000]],
  [{ status: 503, retryAfter: '5' }, [0, 5000]],
  [{ status: 503, retryAfter: '120' }, [0]],
  [{ status: 400 }, [0]],
  [{ name: 'TimeoutError' }, [0]],
])('failing with %j it is sent at %j', async (cause, times) => {
  jest.useFakeTimers({ now: 0 });
  const { coordinator } = opened();
  await coordinator.save(labelled('mine'));
  const sent: number[] = [];
  const send = () => {
    sent.push(Date.now());
    return Promise.reject(cause);
  };
  const { signal } = new AbortController();
  // The catch is attached before the timers run, so the rejection is never left unhandled.
  const failure = syncNumberDiscoveryWithRetry(coordinator, send, signal).catch((error) => error);
  await jest.runAllTimersAsync();
  expect([sent, await failure]).toMatchObject([times, { _tag: 'NumberDiscoverySyncError', cause }]);
});
