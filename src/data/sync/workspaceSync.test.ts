/*
 * Runs the synced workspace against a sandboxed service, from a device's saved store up to what
 * the app would show. `launch` opens the store, hydrates the records from it, and starts a sync
 * over them; `until` then waits for a shown workspace, and `quit` stops the sync and flushes the
 * store. The tests disturb the service in between and compare the ids with what a second device
 * reads. Both tests share one service, so they run in order on the same account.
 */
import { startSandboxedApi } from '@/api/sandboxedApi.fixture';
import type { WorkspaceSnapshot } from '@/domain';
import { createStore } from '@/state';
import { signedIn } from '../../../sandbox/client';
import { createDevice, rules } from '../saved/device.fixture';

let service: Awaited<ReturnType<typeof startSandboxedApi>>;

beforeAll(async () => {
  service = await startSandboxedApi();
  await service.turn('/demo', { years: 1 });
  await service.turn('/sync/page-size', { size: 40 });
  await service.enter(0);
});
afterAll(() => service.close());

/**
 * Sorted, so that two workspaces compare equal whatever order their lists arrived in.
 */
const ids = ({ calls, messages, contacts }: WorkspaceSnapshot) =>
  [calls, messages, contacts].map((list) => list.map(({ id }) => id).toSorted());

/** The app from its start to a running sync. */
async function launch(device: Awaited<ReturnType<typeof createDevice>>) {
  const data = await import('..');
  const handle = device.startStore().open('maya', { ...rules, head: (head) => head });
  const saved = await handle.read(Date.now());
  const records = data.createSyncedWorkspace(handle.records);
  // Hydrating comes before the sync starts, so that the first request can carry the saved cursor.
  if (saved) records.hydrate(saved.workspace, saved.syncCursor, saved.syncState);
  const transport = data.createIncrementalWorkspaceTransport(records, (path, signal) =>
    service.api.request(path, undefined, signal),
  );
  const shown = createStore<{ workspace?: WorkspaceSnapshot }>({});
  const sync = data.createWorkspaceSync({
    ...transport,
    apiUrl: service.api.apiBaseUrl(),
    onWorkspace(workspace) {
      transport.accepted(workspace);
      shown.set({ workspace });
    },
    onReachable: () => {},
    onError: () => {},
  });
  // Resolves with the first shown workspace that passes the test, which may be one already there.
  const until = (holds: (workspace: WorkspaceSnapshot) => boolean) =>
    new Promise<WorkspaceSnapshot>((resolve) => {
      const look = ({ workspace } = shown.get()) =>
        workspace && holds(workspace) && resolve(workspace);
      shown.subscribe(look);
      // Without this look, a workspace shown before the call would go unnoticed until the next
      // change.
      look();
    });
  sync.start();
  const quit = () => {
    sync.stop();
    return handle.flush();
  };
  return { saved, records, until, quit };
}

test('a history in small pages survives a cut, a new epoch and a restart', async () => {
  const device = await createDevice();
  const otherDevice = await signedIn(service.sandbox, 'maya');
  const truth = async () => ids((await otherDevice.get('/v1/workspace')).body);
  const setQuiet = (enabled: boolean) =>
    otherDevice.post('/v1/settings/do-not-disturb', { enabled });

  const first = await launch(device);
  const before = await first.until(() => true);
  const firstCursor = first.records.cursor();
  // With pages of 40, more than 80 calls need at least three pages.
  expect(before.calls.length).toBeGreaterThan(80);
  expect(ids(before)).toEqual(await truth());

  await service.turn('/streams/cut', {});
  await service.turn('/sync/reset', {});
  await setQuiet(true);
  const after = await first.until(({ doNotDisturb }) => doNotDisturb === true);
  expect(first.records.cursor()).not.toBe(firstCursor);
  // `toBe` asks for the very same array: the new epoch brought a new cursor, but unchanged calls
  // keep their identity.
  expect(after.calls).toBe(before.calls);
  // The flush has to end before the second launch, which reads what this one saved.
  await first.quit();

  await setQuiet(false);
  service.begin();
  const second = await launch(device);
  expect(ids(second.saved!.workspace)).toEqual(await truth());
  const fresh = await second.until(({ doNotDisturb }) => doNotDisturb === false);
  expect(fresh.calls).toEqual(second.saved?.workspace.calls);
  // A single request with the saved cursor: the restart goes on from there and doesn't read the
  // history again.
  expect(service.reached().map(({ path, query }) => [path, query.get('cursor')])).toEqual([
    ['/v1/sync/events', first.records.cursor()],
  ]);
  await second.quit();
});

test('a gateway that finds no pages for a moment doesn’t end them', async () => {
  const page = { status: 404, body: '<html>Not found</html>' };
  await service.fault({ path: '/v1/sync', ...page });
  await service.fault({ path: '/v1/sync/events', ...page });
  const { records, until, quit } = await launch(await createDevice());
  const whole = await until(() => true);
  // With both paged routes answering 404, one read of the whole workspace stands in.
  expect(service.times('/v1/workspace')).toBe(1);
  expect(ids(records.workspace()!)).toEqual(ids(whole));

  service.begin();
  const enabled = !whole.doNotDisturb;
  await service.api.request('/v1/settings/do-not-disturb', { enabled });
  await until(({ doNotDisturb }) => doNotDisturb === enabled);
  expect(records.cursor()).toBeDefined();
  // The change came without another whole read, so the pages are in use again.
  expect(service.reached().filter(({ path }) => path.startsWith('/v1/workspace'))).toEqual([]);
  await quit();
});
