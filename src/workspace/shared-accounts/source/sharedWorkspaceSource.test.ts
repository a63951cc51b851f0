/*
 * Drives a shared account's source with reads that are answered by hand, so that a test decides
 * when and in what order the answers arrive. `started` brings a source to the point where it holds
 * data, and gives out its lease and the queue of waiting reads. The tests then settle those reads
 * and look at the outcome as well as the snapshot.
 */
import type { WorkspaceSnapshot } from '@/domain';
import { emptyWorkspace } from '../../sync/workspaceState';
import { createSharedLinePreference, createSharedWorkspaceSource } from './sharedWorkspaceSource';

/**
 * Parsing gives fresh objects at every call, and its untyped result lets lines with nothing but an
 * `id` pass for whole ones.
 */
const answer = (fields: object = {}): WorkspaceSnapshot =>
  JSON.parse(
    JSON.stringify({
      ...emptyWorkspace,
      workspaceId: 'family',
      membershipId: 'me',
      lines: [{ id: 'home' }, { id: 'cottage' }],
      ...fields,
    }),
  );

/** A source whose first read has been accepted. Later reads wait in `reads`. */
async function started(linePreference = createSharedLinePreference()) {
  const reads: { resolve(answer: WorkspaceSnapshot): void; reject(error: Error): void }[] = [];
  const source = createSharedWorkspaceSource({
    groupId: 'family',
    membershipId: 'me',
    linePreference,
    loadSnapshot: () => new Promise((resolve, reject) => reads.push({ resolve, reject })),
    refreshOverview: async () => null,
  });
  const stop = source.start();
  // `start` reads from a microtask, so the first read is in the queue only after this turn. Taking
  // it out with `pop` makes the next read of a test `reads[0]`.
  await Promise.resolve();
  reads.pop()?.resolve(answer());
  await new Promise(setImmediate);
  return { source, stop, reads, lease: source.getSnapshot().lease! };
}

test.each([
  ['quiet', 500, true, false],
  ['shown', 500, true, false],
  ['quiet', 403, false, true],
  ['quiet', 404, false, true],
] as const)(
  'a %s read that fails with %d keeps the data: %s',
  async (mode, status, kept, accessDenied) => {
    const { source, reads, lease } = await started();
    const reading = source.readFor(lease, mode);
    reads[0]!.reject(Object.assign(new Error('No.'), { status }));
    expect(await reading).toMatchObject({ _tag: 'Failed' });
    expect(source.getSnapshot()).toMatchObject({ error: 'No.', accessDenied, loading: false });
    expect(source.getSnapshot().workspace !== null).toBe(kept);
  },
);

test('an answer for another membership takes the data away', async () => {
  const { source, reads, lease } = await started();
  const reading = source.readFor(lease, 'quiet');
  reads[0]!.resolve(answer({ membershipId: 'other' }));
  expect(await reading).toEqual({ _tag: 'Mismatched' });
  expect(source.getSnapshot()).toMatchObject({ workspace: null, accessDenied: true });
});

test('only the newest read of the current start counts', async () => {
  const { source, stop, reads, lease } = await started();
  // The older read set `loading` and the quiet newer one did not, yet only the newer one may clear
  // it.
  const [older, newer] = [source.readFor(lease), source.readFor(lease, 'quiet')];
  reads[0]!.resolve(answer({ serviceIssue: 'Old' }));
  expect(await older).toEqual({ _tag: 'Superseded' });
  expect(source.getSnapshot()).toMatchObject({ loading: true, error: null });
  reads[1]!.resolve(answer({ serviceIssue: 'New' }));
  await newer;
  expect(source.getSnapshot()).toMatchObject({ loading: false, error: 'New' });

  // The second start replaces the first, whose `stop` may then abort its own signal but must not
  // clear its successor: `loading` is still true at the end, where a stopped state would say
  // false.
  const late = source.readFor(lease);
  source.start();
  stop();
  reads[2]!.resolve(answer());
  expect(await late).toEqual({ _tag: 'Disposed' });
  expect(lease.signal.aborted).toBe(true);
  expect(source.getSnapshot()).toMatchObject({ workspace: null, loading: true });
});

test('a chosen line outlasts the source, and an unknown one is not taken', async () => {
  const preference = createSharedLinePreference();
  const { source, lease } = await started(preference);
  source.selectLineFor(lease, 'cottage');
  source.selectLineFor(lease, 'nowhere');
  expect((await started(preference)).source.getSnapshot().selectedLine).toBe('cottage');
});
