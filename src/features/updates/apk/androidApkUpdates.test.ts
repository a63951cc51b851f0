/*
 * Runs the update checker against an in-memory store, a clock set by hand and a mocked fetch.
 * `open` builds one checker and hands back its `world`, through which a test moves time, queues
 * answers and reads what was stored.
 */
import { createAndroidApkUpdates } from './androidApkUpdates';
import { installation, release } from './release.fixture';

function open(change = {}, stored: string | null = null) {
  const world = { now: 0, stored, fetchRelease: jest.fn().mockResolvedValue(release(101)) };
  const store = {
    getItem: async () => world.stored,
    setItem: async (_: string, text: string) => void (world.stored = text),
  };
  return {
    world,
    ...createAndroidApkUpdates({
      ...world,
      installation: { ...installation, ...change },
      store,
      now: () => world.now,
    }),
  };
}

test('the network is asked once an hour, and the same release stays the same object', async () => {
  const { world, check } = open({}, 'not JSON');
  // The stored text can't be parsed, which counts as nothing kept. The second call joins the check
  // already running, forced or not, so the two cost one fetch.
  const [offer] = await Promise.all([check(), check({ force: true })]);
  // One millisecond short of an hour after the check at 0. The next step makes it exactly
  // 3,600,000, which is due.
  world.now = 3_599_999;
  expect([await check(), world.fetchRelease.mock.calls.length]).toEqual([release(101), 1]);
  world.now += 1;
  expect(await check()).toBe(offer);
  expect(world.fetchRelease).toHaveBeenLastCalledWith(offer);
  expect(await open({}, world.stored).restore()).toEqual(offer);
});

test('a failed check keeps the stored offer and uses up the hour; an unchanged answer is a success', async () => {
  const { world, check, lastCheckSucceeded } = open({}, JSON.stringify(release(102)));
  // The clock stays at 0, so the second plain check fetches nothing, and the queued null waits for
  // the forced one.
  world.fetchRelease.mockRejectedValueOnce(new Error('Offline')).mockResolvedValueOnce(null);
  await check();
  expect([await check(), lastCheckSucceeded()]).toEqual([release(102), false]);
  expect([await check({ force: true }), lastCheckSucceeded()]).toEqual([release(102), true]);
});

test.each([
  { installer: 'com.android.vending' },
  { directDownload: false },
  { certificateSha256: '' },
  { packageName: 'other' },
])('an installation with %j asks for nothing', async (change) => {
  const { world, check } = open(change);
  expect([await check({ force: true }), world.fetchRelease.mock.calls]).toEqual([null, []]);
});

test('the installed release is no offer', async () => {
  // The fetch does answer with 101, but an equal version code is not offered.
  expect(await open({ versionCode: 101 }).check()).toBeNull();
});
