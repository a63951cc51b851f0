/*
 * Runs the transport against a list of prepared answers and compares the paths it asked for with
 * the workspaces it gave. The first tests drive one transport through reads and stream events; the
 * last two go through `readSharedGroup`, whose groups outlive a test, so each uses an account id
 * of its own.
 */
import { createSyncedWorkspace } from '../records/syncedWorkspace';
import { callChange, callIds, firstPage, head, page } from '../records/syncPages.fixture';
import { createIncrementalWorkspaceTransport } from './incrementalTransport';
import { forgetSharedGroupReads, readSharedGroup } from './sharedGroupReads';

const { signal } = new AbortController();
const whole = { ...head, calls: [], messages: [], contacts: [] };
const refusal = (status: number) => Object.assign(new Error(`Refused with ${status}.`), { status });

/**
 * The first read gets the first answer, and so on: `push` returns the new length, which less one
 * is the index. An answer that is an Error is thrown.
 */
function answering(...answers: unknown[]) {
  const paths: string[] = [];
  const listener = jest.fn();
  const transport = createIncrementalWorkspaceTransport(
    createSyncedWorkspace(listener),
    async (path) => {
      const answer = answers[paths.push(path) - 1];
      if (answer instanceof Error) throw answer;
      return answer;
    },
  );
  return { ...transport, paths, listener };
}

// The plus sign in the cursors shows that they are encoded, since a bare one in a query can be
// read as a space.
test('a read follows the pages, and the stream goes on from the last', async () => {
  const { loadSnapshot, stream, paths } = answering(
    page('A+.1', [callChange('a', 1)], { reset: true, more: true }),
    page('A+.2', [callChange('b', 2)], { head }),
  );
  expect(callIds(await loadSnapshot(signal))).toEqual(['a', 'b']);
  expect([...paths, stream.path()]).toEqual([
    '/v1/sync?cursor=',
    '/v1/sync?cursor=A%2B.1',
    '/v1/sync/events?cursor=A%2B.2',
  ]);
});

/**
 * The first of these moves the cursor from nothing to A.1, the second leaves it there, and so the
 * read fails before it gets to the good third page.
 */
const more = page('A.1', [], { more: true });

// For each status a whole workspace lies ready as the second answer, so the test would notice if
// the read fell back to it.
test.each([
  ['no page', [{ cursor: 'A.1', reset: false }], 'Vuvov sync returned an unexpected response.'],
  [
    'more without moving on',
    [more, more, firstPage('A.2')],
    'Vuvov sync returned an unexpected response.',
  ],
  ['no head', [page('A.1')], 'Vuvov sync returned no account details.'],
  ...[401, 403, 408, 426, 429, 500].map((status): [string, unknown[], string] => [
    `status ${status}`,
    [refusal(status), whole],
    `Refused with ${status}.`,
  ]),
])('%s fails the read', async (_, answers, message) => {
  const { loadSnapshot, mode } = answering(...answers);
  await expect(loadSnapshot(signal)).rejects.toThrow(message);
  expect(mode()).toBe('incremental');
});

// Only the first workspace is accepted, hence one call of the listener. The sync event in between
// is ignored, as the mode is already "snapshot".
test('without pages it reads whole workspaces from then on, and has them saved', async () => {
  const { loadSnapshot, accepted, stream, paths, listener } = answering(refusal(404), whole, whole);
  accepted(await loadSnapshot(signal));
  await loadSnapshot(signal);
  expect(stream.event('sync', firstPage('A.1'))).toBeUndefined();
  expect([...paths.slice(1), stream.path()]).toEqual([
    '/v1/workspace',
    '/v1/workspace',
    '/v1/workspace/events',
  ]);
  expect(listener.mock.calls).toMatchObject([[{ replace: true, head }]]);
});

test('a run of pages gives one workspace, and only when it changed something', () => {
  const { stream, mode } = answering();
  // The first page has news but announces more, so the call comes out with the second, which adds
  // nothing itself. The third has no news left to give. The "workspace" event is taken whole and
  // switches the mode.
  const given = [
    stream.event('sync', { ...firstPage('A.1', [callChange('a', 1)]), more: true }),
    stream.event('sync', page('A.2')),
    stream.event('sync', page('A.3')),
    stream.event('ping', firstPage('B.1')),
    stream.event('workspace', { workspace: whole }),
  ];
  expect([given.map(callIds), mode()]).toEqual([
    [undefined, ['a'], undefined, undefined, []],
    'snapshot',
  ]);
});

// The stream repeats a change that the read has already put into the set. It still gives the
// workspace if the read's was never accepted, and nothing if it was.
test.each([
  ['dropped as late', false, ['a']],
  ['shown', true, undefined],
])('after a read that was %s, the stream gives what is still to show', async (_, shown, ids) => {
  const { loadSnapshot, accepted, stream } = answering(firstPage('A.1', [callChange('a', 1)]));
  const workspace = await loadSnapshot(signal);
  if (shown) accepted(workspace);
  expect(callIds(stream.event('sync', page('A.1', [callChange('a', 1)])))).toEqual(ids);
});

test('of a shared account only what is new is read, until its member has left and come back', async () => {
  const paths: string[] = [];
  const answers = [
    { membershipId: 'first', seq: 1 },
    { membershipId: 'first', seq: 2 },
    { membershipId: 'second', seq: 3 },
    { membershipId: 'second', seq: 4 },
    { membershipId: 'second', seq: 5 },
  ];
  const read = async (path: string) => {
    const { membershipId, seq } = answers[paths.push(path.slice('/v1/sync?cursor='.length)) - 1]!;
    return page(`A.${seq}`, [callChange(`call-${seq}`, seq)], { head: { ...head, membershipId } });
  };
  // The third read asks from A.2 and meets another membership, so that set is dropped, call-3 with
  // it, and a new one starts from an empty cursor. That takes two answers and leaves call-4 alone.
  const readGroup = async () => callIds(await readSharedGroup('group', read, signal));
  expect([await readGroup(), await readGroup(), await readGroup()]).toEqual([
    ['call-1'],
    ['call-1', 'call-2'],
    ['call-4'],
  ]);
  forgetSharedGroupReads();
  await readGroup();
  expect(paths).toEqual(['', 'A.1', 'A.2', '', '']);
});

test('an account that was closed to its member is read by pages again once it is open', async () => {
  const paths: string[] = [];
  const answers = [refusal(404), refusal(404), firstPage('A.1', [callChange('a', 1)])];
  const read = async (path: string) => {
    const answer = answers[paths.push(path) - 1];
    if (answer instanceof Error) throw answer;
    return answer;
  };
  // Both the pages and the whole workspace are refused, so the mode stays "incremental" and the
  // next read asks for pages again.
  await expect(readSharedGroup('closed', read, signal)).rejects.toMatchObject({ status: 404 });
  expect(callIds(await readSharedGroup('closed', read, signal))).toEqual(['a']);
  expect(paths).toEqual(['/v1/sync?cursor=', '/v1/workspace', '/v1/sync?cursor=']);
});
