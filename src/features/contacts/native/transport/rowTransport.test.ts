/*
 * Drives the mounted rows and their queue through a fake view, checking what is shown, uploaded
 * and released. The test decides when an upload ends and fake timers decide when time passes, so
 * overlaps and timeouts happen in a fixed order. The usual path is accept, admit, then answer,
 * after which shown and released give the outcome.
 */
import { randomUUID } from 'node:crypto';
import type { DirectorySnapshot } from '@/workspace';
import { createMountedDirectoryRows } from './mountedDirectoryRows';
import { createNativeDirectoryRows } from './nativeDirectoryRows';
import { transportFailures } from './rowRecords';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * The async form lets promise callbacks run too, so even a pass of 0 ms settles what is already
 * due.
 */
const pass = (ms = 0) => jest.advanceTimersByTimeAsync(ms);

const stamp = (acceptedSequence: number) =>
  ({ protocolVersion: 2, scope: 's', activationEpoch: 'e', acceptedSequence }) as const;

/** A mounted view whose uploads end when the test says so. */
function mountView() {
  const answers: ((change?: (receipt: object) => unknown) => void)[] = [];
  const tokens: string[] = [];
  const view = {
    nativeTag: 7,
    releaseRows: jest.fn(async (_token: string) => {}),
    uploadRows: jest.fn(({ acceptedSequence }: DirectorySnapshot) => {
      const token = randomUUID();
      tokens.push(token);
      const receipt = { ...stamp(acceptedSequence), transportVersion: 1, token, rowCount: 0 };
      return new Promise((resolve) =>
        answers.push((change) => resolve(change?.(receipt) ?? receipt)),
      );
    }),
  };
  const report = jest.fn();
  const mounted = createMountedDirectoryRows(createNativeDirectoryRows(report));
  let current: DirectorySnapshot;
  // Just the snapshot accepted last is current, so the earlier one is stale even before mounted
  // hears of the new one.
  const isCurrent = (snapshot: DirectorySnapshot) => snapshot === current;
  mounted.attach(view);
  return {
    view,
    tokens,
    mounted,
    report,
    stop: mounted.start(),
    released: () => view.releaseRows.mock.calls.flat(),
    accept(sequence: number, displayReady = true) {
      // The same sequence keeps the same object, because the transport compares snapshots by
      // identity; this lets a test change readiness alone.
      if (current?.acceptedSequence !== sequence) current = { ...stamp(sequence), rows: [] };
      mounted.accept(current, true, isCurrent, displayReady);
    },
    admit(sequence: number, fields = {}) {
      mounted.admit({ ...stamp(sequence), transportVersion: 2, nativeTag: 7, ...fields });
      return pass();
    },
    answer(change?: (receipt: object) => unknown) {
      answers.shift()?.(change);
      return pass();
    },
    /** The token when ready, the message when failed. */
    shown() {
      const { state } = mounted.getSnapshot();
      if (state.status === 'pending') return 'pending';
      return state.status === 'ready' ? state.receipt.token : (state.cause as Error).message;
    },
  };
}

async function uploading() {
  const list = mountView();
  list.accept(1);
  await list.admit(1);
  return list;
}

test('rows go up once for each snapshot, and each token is released once', async () => {
  const list = await uploading();
  list.accept(1, false);
  list.accept(1, true);
  await list.answer();
  list.accept(1, false);
  await pass();
  expect([list.shown(), list.released()]).toEqual([list.tokens[0], []]);

  list.accept(2);
  await pass();
  expect([list.shown(), list.released()]).toEqual(['pending', list.tokens]);
  await list.admit(2);
  await list.answer();
  expect(list.shown()).toBe(list.tokens[1]);
  list.stop();
  await pass(10_000);
  expect(list.tokens).toHaveLength(2);
  expect(list.released()).toEqual(list.tokens);
  // Two uploads and two releases make four operations, so the last report is of the release that
  // stopping caused.
  expect(list.report).toHaveBeenLastCalledWith(
    expect.objectContaining({ operation: 4, kind: 'release', event: 'resolved' }),
  );
});

test('a receipt for rows that were overtaken is released and never shown', async () => {
  const list = await uploading();
  list.accept(2);
  await list.admit(2);
  // The second upload waits, though its rows are admitted, until the first has settled.
  expect(list.tokens).toHaveLength(1);
  await list.answer();
  expect([list.shown(), list.released()]).toEqual(['pending', [list.tokens[0]]]);
  await list.answer();
  expect(list.shown()).toBe(list.tokens[1]);
});

// Sequence 0 and scope x are well formed but name other rows, so admit drops them; the wrong tag
// and version already fail in admissionOf.
test.each([{ acceptedSequence: 0 }, { nativeTag: 8 }, { transportVersion: 1 }, { scope: 'x' }])(
  'an admission with %j is none',
  async (fields) => {
    const list = mountView();
    list.accept(1);
    await list.admit(1, fields);
    // The limit is 5000 ms, so the state is pending at 4999 and failed one later. The valid
    // admission after that comes too late to count.
    await pass(4999);
    expect(list.shown()).toBe('pending');
    await pass(1);
    await list.admit(1);
    expect(list.shown()).toBe(transportFailures['native-admission-timeout']);
    expect(list.tokens).toEqual([]);
  },
);

test('rows that are not ready to be shown neither go up nor time out', async () => {
  const list = mountView();
  list.accept(1, false);
  await pass(60_000);
  await list.admit(1);
  expect([list.shown(), list.tokens]).toEqual(['pending', []]);
  // The admission was kept while the rows waited, so readiness alone now starts the upload.
  list.accept(1, true);
  await pass();
  expect(list.tokens).toHaveLength(1);
});

// The number is how many releases are expected: a bad receipt with a usable token still leaves
// rows to release, while x is no token and leaves nothing to name.
test.each<[string, (receipt: object) => unknown, number]>([
  ['another version', (receipt) => ({ ...receipt, transportVersion: 2 }), 1],
  ['another count', (receipt) => ({ ...receipt, rowCount: 1 }), 1],
  ['a class', (receipt) => Object.assign(new Date(), receipt), 1],
  ['no token', (receipt) => ({ ...receipt, token: 'x' }), 0],
])('a receipt with %s fails the view for good', async (_what, spoil, releases) => {
  const list = await uploading();
  await list.answer(spoil);
  expect(list.released()).toHaveLength(releases);
  // New rows clear the published failure, yet a request on the same view ends in that failure
  // again and uploads nothing more.
  list.accept(2);
  await list.admit(2);
  expect(list.shown()).toBe(transportFailures['invalid-receipt']);
  expect(list.tokens).toHaveLength(1);
});

test('an upload that comes back too late has failed, and its rows are released', async () => {
  const list = await uploading();
  await pass(5000);
  expect(list.shown()).toBe(transportFailures['row-operation-timeout']);
  // The late answer still yields a token to release, but it does not turn the failure into ready.
  await list.answer();
  expect(list.shown()).toBe(transportFailures['row-operation-timeout']);
  expect(list.released()).toEqual(list.tokens);
});

test('only the refusal of the held token counts, and it lasts until the next rows', async () => {
  const list = await uploading();
  await list.answer();
  const [token] = list.tokens;
  const receipt = { ...stamp(1), transportVersion: 1, token, rowCount: 0 };
  const code = 'row-token-unavailable';
  list.mounted.reject({ ...receipt, code: 'other' });
  list.mounted.reject({ ...receipt, code, token: randomUUID() });
  expect(list.shown()).toBe(token);

  list.mounted.reject({ ...receipt, code });
  // Removing the view must keep the failure on show, as its snapshot is still the current one.
  list.mounted.attach(null);
  await pass();
  expect([list.shown(), list.released()]).toEqual([transportFailures['token-refused'], [token]]);
  // New rows clear the failure even with no view attached; a view without row methods then fails
  // at once.
  list.accept(2);
  expect(list.shown()).toBe('pending');
  list.mounted.attach({ nativeTag: 8 });
  expect(list.shown()).toBe(transportFailures['row-methods-unavailable']);
});
