/*
 * Checks that a synced workspace ends up right when pages arrive late, twice, out of order or
 * damaged. Most tests start from `atA10`, feed pages to `apply`, and then look at its answer, the
 * workspace and what the listener was told. A cursor such as 'A.10' is an epoch and a sequence
 * number, and each change has a number of its own; many cases depend on the two differing. Object
 * identity is checked as well, since unchanged parts have to stay the same objects.
 */
import {
  carrierChannelContext,
  type SyncChange,
  syncCursorEpoch,
  syncCursorSequence,
} from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { incoming } from '@/domain/messaging/messageRecord.fixture';
import { isSavedSyncState } from './savedSyncState';
import { createSyncedWorkspace } from './syncedWorkspace';
import { callChange, callIds, deletion, firstPage, head, page } from './syncPages.fixture';

/**
 * Call 'a' has number 7 under cursor 10, so the two can be told apart. The listener is cleared so
 * that tests count only later news.
 */
function atA10() {
  const listener = jest.fn();
  const records = createSyncedWorkspace(listener);
  records.apply(firstPage('A.10', [callChange('a', 7)]));
  listener.mockClear();
  return { records, listener };
}

// 9007199254740992 is 2 to the power of 53, one past the largest safe integer, so it counts as 0,
// like a sequence that is no number.
test.each([
  ['a.b.12', 'a.b', 12],
  ['12', '', 12],
  ['A.x', 'A', 0],
  ['A.9007199254740992', 'A', 0],
  ['', undefined, 0],
])('the cursor %j has epoch %j and sequence %d', (cursor, epoch, sequence) => {
  expect([syncCursorEpoch(cursor), syncCursorSequence(cursor)]).toEqual([epoch, sequence]);
});

test('changes go by their own numbers, and the cursor only forward', () => {
  const { records, listener } = atA10();
  // The page is behind the cursor, which stays at 10, but its changes are still weighed one by
  // one: 'a' at 7 isn't newer than the held one, while 'b' at 8 is new and taken.
  records.apply(page('A.8', [callChange('a', 7, { name: 'Stale' }), callChange('b', 8)]));
  expect([records.cursor(), records.workspace()?.calls[0]?.name]).toEqual(['A.10', 'Ana Ruiz']);
  // The deletion comes first and is remembered with its number 12, so the older 'b' at 11 can't
  // bring the call back.
  records.apply(page('A.12', [deletion('b', 12), callChange('b', 11)]));
  expect(callIds(records.workspace())).toEqual(['a']);

  listener.mockClear();
  // The first page moves only the cursor: the listener hears of it, yet `apply` says false. The
  // second changes nothing and isn't reported.
  expect([records.apply(page('A.13')), records.apply(page('A.13'))]).toEqual([false, false]);
  expect(listener.mock.calls).toMatchObject([[{ cursor: 'A.13', replace: false, changes: [] }]]);
});

test('changes that are unsound or of an unknown kind are skipped', () => {
  const { records } = atA10();
  const strange = JSON.parse(`[null, {"kind": "fax", "id": "x", "seq": 11, "value": {}},
    {"kind": "call", "id": "x", "seq": 11, "value": "text"}, {"kind": "call", "id": "x", "value": {}}]`);
  records.apply(page('A.12', [...strange, callChange('b', 12)]));
  expect(callIds(records.workspace())).toEqual(['a', 'b']);
});

test('only a current reset page opens another epoch, and there is no way back', () => {
  const { records, listener } = atA10();
  // The token's epoch Z isn't the held A, so even a reset page is late. The plain 'B.1' page fails
  // earlier, as it has no reset.
  const late = { ...records.request(), cursor: 'Z.3' };
  expect([records.apply(page('B.1')), records.apply(firstPage('B.1'), late)]).toEqual([
    false,
    false,
  ]);
  expect(listener).not.toHaveBeenCalled();

  records.apply(firstPage('B.1', [callChange('b', 1)]), records.request());
  // Epoch A was retired when B opened, so its reset page is refused although 11 is past the old
  // cursor.
  expect(records.apply(firstPage('A.11'))).toBe(false);
  expect(callIds(records.workspace())).toEqual(['b']);
  expect(listener.mock.calls).toMatchObject([
    [{ replace: true, boundary: { baselineSeq: 0, retiredEpochs: ['A'] } }],
  ]);
});

test('a reset in pages gives no workspace before its head, and then the very same one', () => {
  const { records } = atA10();
  const before = records.workspace();
  // `more` says that the reset goes on, so what was held before can still be matched with what
  // comes.
  records.apply(page('B.1', [], { reset: true, more: true }));
  expect(records.workspace()).toBeUndefined();
  // The call and the head are equal copies, not the same objects, and still the earlier workspace
  // has to come back.
  records.apply(page('B.2', [callChange('a', 2)], { head: structuredClone(head) }));
  expect(records.workspace()).toBe(before);
});

test('a head never goes back', () => {
  const withIssue = (cursor: string, serviceIssue: string, headSeq?: number) =>
    page(cursor, [], { head: { ...head, serviceIssue }, headSeq });
  const records = createSyncedWorkspace();
  const [older, newer] = [records.request(), records.request()];
  // In turn: a read asked for earlier loses to a later one, as does a lower cursor; a stream page
  // wins at an equal cursor and outdates reads begun before it. Once version 4 is held, version 3
  // and a head without a version lose, even at higher cursors.
  const taken = [
    records.apply(withIssue('A.5', 'newer read'), newer),
    records.apply(withIssue('A.5', 'older read'), older),
    records.apply(withIssue('A.4', 'earlier cursor')),
    records.apply(withIssue('A.5', 'stream')),
    records.apply(withIssue('A.6', 'read begun before the stream spoke'), newer),
    records.apply(withIssue('A.6', 'version 4', 4)),
    records.apply(withIssue('A.7', 'version 3', 3)),
    records.apply(withIssue('A.8', 'no version')),
  ];
  expect(taken).toEqual([true, false, false, true, false, true, false, false]);
  expect(records.workspace()?.serviceIssue).toBe('version 4');
});

test('read markers of the head stand in for the records', () => {
  const marker = { lineId: 'line-1', peer: '+12025550123', through: 1, idsAtThrough: [] };
  const { records } = atA10();
  records.apply(page('A.11', [{ kind: 'conversation-read', id: 'key', seq: 11, value: marker }]));
  expect(records.workspace()?.conversationReads).toEqual([marker]);
  records.apply(page('A.12', [], { head: { ...head, conversationReads: [] }, headSeq: 2 }));
  expect(records.workspace()?.conversationReads).toEqual([]);
});

test('one changed call leaves all else the same objects', () => {
  const { records } = atA10();
  records.apply(page('A.11', [callChange('b', 11)]));
  const before = records.workspace()!;
  // Call 'a' gets a new number but equal content, so not even the workspace object may change.
  records.apply(page('A.12', [callChange('a', 12)]));
  expect(records.workspace()).toBe(before);
  records.apply(page('A.13', [callChange('b', 13, { summary: 'Called back' })]));
  const after = records.workspace()!;
  expect(after.calls[0]).toBe(before.calls[0]);
  expect(after.messages).toBe(before.messages);
  expect([before.calls[1]?.summary, after.calls[1]?.summary]).toEqual(['', 'Called back']);
});

test('lists that are mended in place are those that sorting anew gives', () => {
  let seed = 7;
  // A fixed seed makes each run the same. The first step gives 7 × 48,271 = 337,897, and that
  // modulo 3 is 1, so round one has two changes. The products stay below 2^53 and are exact.
  const below = (limit: number) => (seed = (seed * 48_271) % 2_147_483_647) % limit;
  const { records } = atA10();
  const plain = new Map<string, SyncChange>([['call a', callChange('a', 7)]]);
  let seq = 10;
  for (let round = 0; round < 400; round += 1) {
    const changes = Array.from({ length: 1 + below(3) }, (): SyncChange => {
      const id = `id-${below(150)}`;
      // Mostly the time follows from the id, as 5 + 2 = 7 for 'id-42', so a changed record keeps
      // its place. One time in eight it is 0 to 3, which moves the record. Both make many ties.
      const createdAt = below(8) === 0 ? below(4) : id.length + Number(id.at(-1));
      const kind = below(2) === 0 ? 'call' : 'message';
      const value = (kind === 'call' ? exampleCall : incoming)({ id, createdAt, status: `${seq}` });
      return { kind, id, seq: (seq += 1), value: below(6) === 0 ? null : value };
    });
    // Setting a key again keeps its place in the map, even after a deletion, and sorting is
    // stable, so ties stay in order of first arrival.
    for (const change of changes) plain.set(`${change.kind} ${change.id}`, change);
    records.apply(page(`A.${seq}`, changes));
    const sorted = (wanted: string, direction: number) =>
      [...plain.values()]
        .flatMap(({ kind, value }) =>
          kind === wanted && value && 'createdAt' in value ? value : [],
        )
        .toSorted((a, b) => direction * (a.createdAt - b.createdAt));
    const { calls, messages } = records.workspace()!;
    expect(JSON.stringify([calls, messages])).toBe(
      JSON.stringify([sorted('call', -1), sorted('message', 1)]),
    );
  }
});

test('a channel context lasts until its record is deleted; one of another kind is none', () => {
  const { records } = atA10();
  const channelRecord = carrierChannelContext('call', exampleCall());
  const contextAfter = (change: SyncChange) => {
    records.apply(page(`A.${change.seq}`, [change]));
    return records.snapshot().records[0]?.channelRecord;
  };
  // A broken context at 13 doesn't wipe out the good one from 12. Snapshots include deleted
  // records, so the first record is still there after 14.
  expect([
    contextAfter({ ...callChange('a', 11), channelRecord: { ...channelRecord, kind: 'message' } }),
    contextAfter({ ...callChange('a', 12), channelRecord }),
    contextAfter({ ...callChange('a', 13), channelRecord: { broken: true } }),
    contextAfter(deletion('a', 14)),
  ]).toEqual([undefined, channelRecord, channelRecord, undefined]);
});

test('a set that is restored refuses what the first one refused', () => {
  const { records } = atA10();
  records.apply(firstPage('B.5', [callChange('a', 3), deletion('gone', 5)]));
  const state = JSON.parse(JSON.stringify(records.savedState()));
  expect(isSavedSyncState(state)).toBe(true);
  const listener = jest.fn();
  const restored = createSyncedWorkspace(listener);
  expect(restored.hydrate(records.workspace()!, 'B.5', state)).toEqual(records.workspace());
  // 'gone' is in no list of the workspace; only the saved versions know that it was deleted at 5,
  // which refuses 4.
  restored.apply(page('B.5', [callChange('a', 3, { name: 'Stale' }), callChange('gone', 4)]));
  restored.apply(firstPage('A.20'));
  expect(listener).not.toHaveBeenCalled();

  // Without a saved state the cursor sets the baseline: number 5 counts as already contained, and
  // 6 is new.
  restored.hydrate(records.workspace()!, 'B.5');
  restored.apply(page('B.6', [callChange('contained', 5), callChange('new', 6)]));
  expect(callIds(restored.workspace())).toEqual(['a', 'new']);
});

test('a whole workspace replaces everything and leaves no cursor', () => {
  const { records, listener } = atA10();
  records.replaceAll({ ...head, calls: [exampleCall({ id: 'z' })], messages: [], contacts: [] });
  expect(listener.mock.calls).toMatchObject([
    [{ replace: true, cursor: undefined, head, changes: [{ kind: 'call', id: 'z', seq: 0 }] }],
  ]);
});
