/*
 * Drives the sync core on fake timers, with streams that the test opens, feeds and closes by hand.
 * `started` gives a running core along with a log of its callbacks and the times at which streams
 * were opened, counted from the start. Most expectations are therefore exact sequences or exact
 * milliseconds. With `random` at 0 each pause is the lower half of its range, so pauses can be
 * added up: 1000 ms after one unhealthy stream, 2000 after two, 500 after a healthy one.
 */
import { channelUpdateState } from '@/api';
import { channelUpdateResponse, type WorkspaceSnapshot } from '@/domain';
import { simulatedPhone } from '@/platform/simulated/phone';
import type { WorkspaceSyncCoreOptions } from './syncOptions';
import { createWorkspaceSyncCore, workspaceRetryDelay } from './workspaceSyncCore';

/**
 * The async variant also lets promise callbacks run, so `pass()` without a time settles whatever
 * is ready.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);
/**
 * The service issue serves as a label by which the log tells workspaces apart.
 */
const named = (serviceIssue: string): WorkspaceSnapshot => {
  return { serviceIssue, lines: [], calls: [], messages: [], contacts: [] };
};

/** A started sync whose streams the test speaks into. Pauses are as short as they can be. */
async function started(options: Partial<WorkspaceSyncCoreOptions> = {}) {
  const log: string[] = [];
  const began = Date.now();
  const opened: number[] = [];
  let stream: ReadableStreamDefaultController<Uint8Array>;
  const loadSnapshot = jest.fn(async () => named('read'));
  const core = createWorkspaceSyncCore({
    apiUrl: 'https://service/',
    loadSnapshot,
    random: () => 0,
    streamFetch: async () => {
      opened.push(Date.now() - began);
      // Every new stream replaces the controller, so `say`, `publish` and `cut` act on the one
      // opened last.
      return new Response(new ReadableStream({ start: (opening) => void (stream = opening) }));
    },
    onWorkspace: ({ serviceIssue }) => log.push(`shows ${serviceIssue}`),
    // Only the loss of reach is logged; a `true` leaves no entry.
    onReachable: (reachable) => reachable || log.push('unreachable'),
    onError: (error) => log.push(`${error}`),
    onStreamError: (error) => log.push(error instanceof Error ? error.message : '?'),
    ...options,
  });
  core.start();
  await pass();
  const say = (text: string) => {
    stream.enqueue(new TextEncoder().encode(text));
    return pass();
  };
  // The blank line at the end completes the event; without it the reader would wait for more.
  const publish = (name: string, version: number) =>
    say(`event: workspace\ndata: ${JSON.stringify({ version, workspace: named(name) })}\n\n`);
  const cut = () => {
    stream.close();
    return pass();
  };
  return { core, log, opened, loadSnapshot, say, publish, cut };
}

/**
 * A read that ends when the test says so. Finishing it with a rejected promise makes it fail,
 * because a promise resolved with another takes over its outcome.
 */
function heldRead() {
  let finish: (workspace: WorkspaceSnapshot | Promise<never>) => void = () => {};
  const read = new Promise<WorkspaceSnapshot>((resolve) => (finish = resolve));
  return { read, finish };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.clearAllTimers());

// For 4 the longest pause is 1000 * 2^4 = 16,000 ms and the shortest half of it. For 9 the power
// gives 512,000, which the cap cuts to 30,000.
test.each([
  [0, 500, 1000],
  [1, 1000, 2000],
  [4, 8000, 16_000],
  [9, 15_000, 30_000],
])('after %d unhealthy streams the pause is %d to %d ms', (count, least, most) => {
  expect([0, 1].map((drawn) => workspaceRetryDelay(count, () => drawn))).toEqual([least, most]);
});

test('the stream comes first, and only its newer workspaces count', async () => {
  const { log, publish, loadSnapshot } = await started();
  await publish('two', 2);
  // Version 1 arrives after version 2 and is dropped.
  await publish('one', 1);
  expect(log).toEqual(['shows two']);
  expect(loadSnapshot).not.toHaveBeenCalled();
});

test('a stream without news is made up for by one read, unless one has just worked', async () => {
  const { loadSnapshot, say, cut } = await started();
  await pass(2000);
  await say(': still here\n\n');
  await pass(10_000);
  // The comment kept the stream alive but brought no workspace, so the core read one itself.
  expect(loadSnapshot).toHaveBeenCalledTimes(1);
  await cut();
  await pass(10_000);
  // The second read is the repair after the cut. Since it worked, the next quiet stream gets no
  // read of its own.
  expect(loadSnapshot).toHaveBeenCalledTimes(2);
});

// The read fails 2000 ms in and ends the stream with its own error. The repair then works, and the
// pause after one unhealthy stream adds 1000 ms, hence 3000.
test('when that read fails, the stream is begun anew', async () => {
  const { log, opened, loadSnapshot } = await started();
  loadSnapshot.mockRejectedValueOnce(new Error('Lost.'));
  await pass(3000);
  expect([log, opened]).toEqual([
    ['Lost.', 'shows read'],
    [0, 3000],
  ]);
});

test('each end is repaired by a read; pauses grow until a stream was healthy', async () => {
  const { log, opened, say, cut } = await started();
  await cut();
  expect(log).toEqual(['Vuvov updates disconnected.', 'shows read']);
  await pass(1000);
  await cut();
  // 2000 ms of pause bring the third stream at 3000, and 15,000 more make it old enough to count
  // as healthy once it speaks. The count falls back to 0, so the next opens 500 ms after the cut
  // at 18,000.
  await pass(2000 + 15_000);
  await say(': still here\n\n');
  await cut();
  await pass(500);
  expect(opened).toEqual([0, 1000, 3000, 18_500]);
});

test('while the app is away, where no timer ends a pause, a healthy stream has none after it', async () => {
  const { opened, say, cut } = await started();
  await pass(15_000);
  await say(': still here\n\n');
  simulatedPhone.background();
  await cut();
  // The healthy stream is followed at once, with no time passed. The second one ends young, so it
  // gets a pause even while the app is away.
  expect(opened).toEqual([0, 15_000]);
  await cut();
  expect(opened).toHaveLength(2);
  // The simulated phone is shared, so later tests need it back in the foreground.
  simulatedPhone.foreground();
});

/**
 * The order matters: reach is given up first, then the error is told, then a read repairs the gap.
 */
const silent = [
  'unreachable',
  'Vuvov updates went silent, so the app is reconnecting.',
  'shows read',
];

test('45 s of silence end a stream, and a comment is no silence', async () => {
  const { log, say } = await started();
  await pass(44_000);
  await say(': still here\n\n');
  // Drops the entry of the read that made up for the missing news early on.
  log.length = 0;
  await pass(44_999);
  expect(log).toEqual([]);
  await pass(1);
  expect(log).toEqual(silent);
});

test('they also end one that is still connecting', async () => {
  const { log } = await started({ streamFetch: () => new Promise(() => {}) });
  await pass(45_000);
  expect(log).toEqual(silent);
});

// A return to the foreground tolerates 10 s of quiet but not 20, a new network 500 ms but not
// 1000. A restart opens the next stream at the same moment, without a pause.
test.each([
  ['foreground', 10_000, [0]],
  ['foreground', 20_000, [0, 20_000]],
  ['network', 500, [0]],
  ['network', 1000, [0, 1000]],
] as const)('"%s" after %d ms of quiet: streams open at %j', async (reason, quiet, times) => {
  const { core, opened } = await started();
  await pass(quiet);
  core.resync(reason);
  await pass();
  expect(opened).toEqual(times);
});

test('a new network skips the pause after a young stream, unless that spoke since', async () => {
  const { core, opened, say, cut } = await started();
  // The stream is too young to be restarted, so the wish is kept and used up by the cut that
  // follows.
  core.resync('network');
  await cut();
  expect(opened).toHaveLength(2);
  core.resync('network');
  // Speaking after the network change proves the stream alive and cancels the kept wish, so this
  // cut is followed by a pause. The last resync then ends that pause.
  await say(': still here\n\n');
  await cut();
  expect(opened).toHaveLength(2);
  core.resync('network');
  await pass();
  expect(opened).toHaveLength(3);
});

// 600 s are asked for and 60 granted. The stream's own error is told at once, but the repairing
// read waits the full minute.
test('a busy service is left alone for as long as it asks, a minute at most', async () => {
  const busy = async () => new Response(null, { status: 503, headers: { 'Retry-After': '600' } });
  const { log, loadSnapshot } = await started({ streamFetch: busy });
  loadSnapshot.mockRejectedValue('Still busy.');
  await pass(59_999);
  expect(log).toEqual(['Vuvov updates failed (503).']);
  await pass(1);
  expect(log.slice(1)).toEqual(['unreachable', 'Still busy.']);
});

test('a stream that needs a newer app is reported, and so is its return', async () => {
  const streamFetch = jest.fn(async () => new Response(new ReadableStream()));
  streamFetch.mockResolvedValueOnce(Response.json(channelUpdateResponse, { status: 426 }));
  await started({ streamFetch });
  expect(channelUpdateState.getSnapshot()).toBe('updateRequired');
  // One unhealthy stream means a pause of 1000 ms; the stream opened after it clears the state.
  await pass(1000);
  expect(channelUpdateState.getSnapshot()).toBeUndefined();
});

// Two refreshes and one command read make two loads. The stream's workspace is newer than both, so
// the shared failure is swallowed and the refreshes resolve, while the late result reaches
// `onRead` but isn't shown.
test('refreshes share a read; one that the stream overtakes only tells whoever asked', async () => {
  const { core, log, loadSnapshot, publish } = await started();
  const [shared, own] = [heldRead(), heldRead()];
  loadSnapshot.mockReturnValueOnce(shared.read).mockReturnValueOnce(own.read);
  const refreshes = [core.refresh(), core.refresh()];
  const onRead = jest.fn();
  const task = core.readAfterCommand(onRead);
  await publish('stream', 1);
  shared.finish(Promise.reject(new Error('Offline.')));
  own.finish(named('late'));
  await Promise.all(refreshes);
  expect(await task.result).toEqual({ _tag: 'Superseded' });
  expect([log, loadSnapshot.mock.calls.length]).toEqual([['shows stream'], 2]);
  expect(onRead.mock.calls).toEqual([[named('late')]]);
});

test('a read after a command can become obsolete after its end', async () => {
  const { core, publish } = await started();
  const onRead = jest.fn();
  const task = core.readAfterCommand(onRead);
  const outcome = await task.result;
  expect([task.requalify(outcome), onRead.mock.calls]).toEqual([
    { _tag: 'Accepted' },
    [[named('read')]],
  ]);
  await publish('stream', 1);
  // The same outcome, asked about again, now yields to the stream's newer workspace.
  expect(task.requalify(outcome)).toEqual({ _tag: 'Superseded' });
});

test("another account's workspace fails the read", async () => {
  const { core, log } = await started({ acceptsWorkspace: () => false });
  await expect(core.refresh()).rejects.toThrow('does not belong to the current source');
  expect(log).toEqual([]);
});

// The load here doesn't end, so the refresh can settle only through the stop. A refresh asked for
// afterwards must settle too, and no callback, stream or timer may follow.
test.each(['streaming', 'pausing'])('stopped while %s, it leaves nothing behind', async (doing) => {
  const { core, log, opened, loadSnapshot, cut } = await started();
  if (doing === 'pausing') await cut();
  log.length = 0;
  loadSnapshot.mockReturnValue(heldRead().read);
  const refresh = core.refresh();
  core.stop();
  await Promise.all([refresh, core.refresh('manual'), pass()]);
  expect([log, opened, jest.getTimerCount()]).toEqual([[], [0], 0]);
});
