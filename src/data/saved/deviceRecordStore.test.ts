/*
 * Checks the record store through repeated starts of the app on one device: what a launch syncs or
 * writes is judged by what a later launch reads and by the raw rows. The tests cover restarts,
 * changed builds, failing storage, damaged rows, transcript expiry, forgetting, and the move from
 * the older key. Cursors such as A.4 join an epoch to a sequence number, and many expectations
 * rest on comparing these.
 */
import {
  carrierChannelContext,
  type SyncChange,
  type SyncPage,
  type TranscriptSegmentSchema,
} from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { incoming, peer } from '@/domain/messaging/messageRecord.fixture';
import { buildSettings } from '@/platform/buildSettings';
import { openMemoryDatabase } from '@/platform/memoryDatabase.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { createSyncedWorkspace } from '../records/syncedWorkspace';
import { callChange, callIds, deletion, firstPage, head, page } from '../records/syncPages.fixture';
import { createDevice, nothingLocal, rules } from './device.fixture';
import { createDeviceRecordStore } from './deviceRecordStore';
import { workspaceCacheKey } from './legacyCache';
import { TRANSCRIPT_RETENTION_MS } from './transcriptRetention';

const contact = { id: 'android:1', name: 'Ana', detail: '', source: 'Phone' };
const local = { ...nothingLocal, selectedLineId: 'line-1', deviceContacts: [contact] };
const channelRecord = carrierChannelContext('call', exampleCall());
const twoCalls = () => firstPage('A.2', [callChange('a', 1), callChange('b', 2)]);

let device: Awaited<ReturnType<typeof createDevice>>;
/**
 * This is a launch of its own, so it also runs whatever clean-up a read does. Undefined means that
 * no copy was found, an empty list that a copy without calls was.
 */
const savedCalls = async (identity?: string) =>
  callIds((await device.launch({ identity })).saved?.workspace);

beforeEach(async () => {
  // The switch is shared by all tests, and some leave it on.
  simulatedPhone.storageFails = false;
  device = await createDevice();
});

test('the next start finds what was synced, and goes on from there', async () => {
  const { saved: none, handle, sync } = await device.launch();
  // Quotes, a backslash, a line break, a null character, an emoji and half a surrogate pair must
  // all come through JSON and SQL unchanged.
  const value = incoming({ id: 'it\'s "odd"', text: 'a\\b\n\u0000 😀 \ud83d' });
  const text: SyncChange = { kind: 'message', id: value.id, seq: 3, value };
  await sync(firstPage('A.4', [{ ...callChange('a', 1), channelRecord }, text, deletion('b', 4)]));
  // No line has this id, so the next read falls back to line-1, as the expected local entries
  // show.
  await handle.write({ ...local, selectedLineId: 'released' });

  const { saved, records } = await device.launch();
  expect(none).toBeNull();
  expect(saved).toMatchObject({ ...local, syncCursor: 'A.4', workspace: head });
  expect(saved?.workspace.messages).toEqual([{ ...value, providerSid: undefined }]);
  expect(records.snapshot().records[0]).toMatchObject({ id: 'a', seq: 1, channelRecord });
  // The deletion of b was saved at 4, so a change at 3 is too old even after the restart.
  expect(records.apply(page('A.4', [callChange('b', 3)]))).toBe(false);
  // A deleted call keeps its row, with the number that turns older changes away but without time,
  // line or peer.
  expect(
    await device.rows(
      'SELECT kind, seq, created_at, line_id, peer FROM workspace_records ORDER BY seq',
    ),
  ).toEqual([
    ['call', 1, 1_000_000, 'line-1', '+12025550123'],
    ['message', 3, 100, 'line-1', peer],
    ['call', 4, null, null, null],
  ]);
});

test('only what changed is written, and what arrives together in one commit', async () => {
  const { handle, sync } = await device.launch();
  await sync(twoCalls());
  await handle.write(local);
  // Three versions of one call wait for the same flush, so only the last is written: two rows in
  // all, not two for each page.
  const changes = [3, 4, 5].map((seq) =>
    page(`A.${seq}`, [callChange('a', seq, { summary: `${seq}` })]),
  );
  // The call's row, and the one with the cursor.
  expect(await device.rowsWritten(() => sync(...changes))).toBe(2);
  // A new object with equal contents writes nothing, so entries are compared by content and not by
  // identity.
  expect(await device.rowsWritten(() => handle.write({ ...local }))).toBe(0);
  await sync(page('A.6', [], { head: { ...head, doNotDisturb: true }, headSeq: 2 }));

  const next = await device.launch();
  expect(next.saved?.workspace).toMatchObject({
    doNotDisturb: true,
    calls: [{ summary: '5' }, {}],
  });
  // The read has to tell the handle what is already in the file, or writing the same entries back
  // would cost rows.
  expect(await device.rowsWritten(() => next.handle.write(next.saved!))).toBe(0);
});

test('what the service tells of a call beyond its record outlasts a restart', async () => {
  const told = {
    ownerAudio: { kind: 'device', label: 'Tablet', connectedAt: 5 },
    recordingPaused: true,
    recordingHasGaps: true,
  };
  await (await device.launch()).sync(firstPage('A.1', [callChange('a', 1, told)]));
  expect((await device.launch()).saved?.workspace?.calls).toMatchObject([told]);
});

test('a copy by a build that left fields out is shown, and then read anew', async () => {
  const whole = firstPage('A.2', [callChange('a', 1, { participation: 'owner_active' })]);
  await (await device.launch()).sync(whole);
  // Makes the rows look like an older build's: the call lacks a field, and the boundary lacks the
  // flag without which the cursor is withheld.
  await device.database.exec(`
    UPDATE workspace_records SET value = json_remove(value, '$.participation');
    UPDATE workspace_meta SET sync_boundary = json_remove(sync_boundary, '$.wholeRecords');`);
  const { saved, records, sync } = await device.launch();
  expect([callIds(saved?.workspace), records.cursor()]).toEqual([['a'], undefined]);
  // The page has the same numbers as the saved copy, and must still replace it, or the field would
  // stay lost.
  await sync(whole);
  const mended = await device.launch();
  expect(mended.records.cursor()).toBe('A.2');
  expect(mended.saved?.workspace.calls).toMatchObject([{ participation: 'owner_active' }]);
});

test('what a build could not read is read again by the next, also after a restart, and by no other', async () => {
  // A time that is text and a kind that is unknown both make a change that this build cannot read.
  const odd = (id: string, seq: number) => callChange(id, seq, { createdAt: 'soon' as never });
  const fax = { ...callChange('fax', 4), kind: 'fax' as never };
  async function launch(build: string) {
    // A different commit stands for an updated app, which may be able to read more than the one
    // before.
    buildSettings.sourceCommit = build;
    const { saved, records, handle, sync } = await device.launch();
    async function readAgain(missed: SyncPage) {
      // The request marks the page as the answer to the second reading, which runs from the missed
      // cursor and not from the newest one.
      records.apply(missed, records.request(records.missedCursor()));
      await handle.flush();
    }
    const found = [records.cursor(), records.missedCursor(), callIds(saved?.workspace)];
    return { sync, readAgain, found };
  }
  const first = await launch('first');
  await first.sync(twoCalls());
  await first.sync(page('A.3', [odd('c', 3)]), page('A.4', [fax]), page('A.5', [odd('d', 5)]));
  // The cursor has moved past the unreadable changes, and the same build does not ask for them
  // again.
  expect((await launch('first')).found).toEqual(['A.5', undefined, ['a', 'b']]);

  const second = await launch('second');
  // The first unread change is at 3, so the second reading starts after 2.
  expect(second.found).toEqual(['A.5', 'A.2', ['a', 'b']]);
  // More pages are to follow, so only the part up to 3 is done. The restart below must go on from
  // A.3 and not from A.2.
  await second.readAgain(page('A.3', [callChange('c', 3)], { more: true }));
  const restarted = await launch('second');
  expect(restarted.found).toEqual(['A.5', 'A.3', ['a', 'b', 'c']]);
  await restarted.readAgain(page('A.5', [fax, callChange('d', 5)]));
  expect((await launch('second')).found).toEqual(['A.5', undefined, ['a', 'b', 'c', 'd']]);
  // The second build still could not read the fax at 4, so a third starts right before it, at A.3.
  // The calls at 3 and 5 are no longer missed.
  expect((await launch('third')).found).toEqual(['A.5', 'A.3', ['a', 'b', 'c', 'd']]);
});

test('a new epoch drops the old rows and those still waiting', async () => {
  const { sync } = await device.launch();
  await sync(twoCalls());
  // Call c is still waiting when the first page of epoch B arrives, and must vanish along with the
  // saved a and b.
  await sync(
    page('A.3', [callChange('c', 3)]),
    firstPage('B.1', [callChange('d', 1)]),
    page('B.2', [callChange('e', 2)]),
  );
  expect(await savedCalls()).toEqual(['d', 'e']);
});

test('changes that come before the read has ended replace what is saved', async () => {
  await (await device.launch()).sync(twoCalls());
  const handle = device.startStore().open('maya', rules);
  // The read is deliberately not awaited, so that the page arrives while it is under way.
  const reading = handle.read(Date.now());
  // These records were never hydrated and hold c alone, so the saved a and b have to give way.
  createSyncedWorkspace(handle.records).apply(page('A.3', [callChange('c', 3)], { head }));
  await Promise.all([reading, handle.flush()]);
  expect(await savedCalls()).toEqual(['c']);
});

test('after a failed commit the next one writes everything again', async () => {
  const { handle, sync } = await device.launch();
  await sync(twoCalls());
  simulatedPhone.storageFails = true;
  void handle.write(local);
  const lost = page('A.3', [callChange('c', 3)], {
    head: { ...head, doNotDisturb: true },
    headSeq: 2,
  });
  await expect(sync(lost)).rejects.toThrow('Zandle data could not be saved on this device.');
  simulatedPhone.storageFails = false;
  // This page speaks only of a. That c and the changed head are found later shows that the failed
  // changes were kept for this commit.
  await sync(page('A.4', [deletion('a', 4)]));
  // The same entries again: they must not be skipped as saved, since the first attempt failed.
  await handle.write(local);
  const { saved } = await device.launch();
  expect(callIds(saved?.workspace)).toEqual(['b', 'c']);
  expect(saved).toMatchObject({ ...local, workspace: { doNotDisturb: true } });
});

test('a file that could not be opened is tried again', async () => {
  const open = jest.fn(async () => device.database).mockRejectedValueOnce(new Error('Locked.'));
  const handle = createDeviceRecordStore({ open, legacy: device.legacy }).open('maya', rules);
  await expect(handle.read(0)).rejects.toThrow('Saved phone data is unavailable.');
  // Three reads make two calls of open: the failed one is not remembered, the successful one is.
  expect([await handle.read(0), await handle.read(0), open.mock.calls.length]).toEqual([
    null,
    null,
    2,
  ]);
});

test('a file that replaces a damaged one gets everything', async () => {
  let isLost = false;
  // The first open yields a separate database that can be declared lost, the next one the device's
  // own, which is empty until then.
  const open = jest
    .fn(async () => device.database)
    .mockResolvedValueOnce({ ...(await openMemoryDatabase()), isLost: () => isLost });
  const handle = createDeviceRecordStore({ open, legacy: device.legacy }).open('maya', rules);
  const records = createSyncedWorkspace(handle.records);
  await handle.read(0);
  records.apply(twoCalls());
  await handle.flush();
  isLost = true;
  // Only c is new, but a and b went to the lost file, so the replacement needs all three.
  records.apply(page('A.3', [callChange('c', 3)]));
  await handle.flush();
  expect(await savedCalls()).toEqual(['a', 'b', 'c']);
});

test("another account's head ends the saving of records, not of local entries", async () => {
  const { handle, sync } = await device.launch();
  // The rules refuse this head, which stops the saving of records for this handle.
  await sync({ ...twoCalls(), head: { ...head, ownerAccountId: 'jonas' } });
  // Even a new first page does not start the saving again.
  await sync(firstPage('B.1', [callChange('c', 1)]));
  await handle.write(local);
  const { saved } = await device.launch();
  // With no head saved, the workspace is read with empty lines and calls, while the contact is
  // still there.
  expect(saved).toMatchObject({ workspace: { lines: [], calls: [] }, deviceContacts: [contact] });
});

// One case each for broken JSON in a record, a head without lines, an invalid boundary and a
// contact that is no object. One bad row is enough to give up the whole copy.
test.each([
  `UPDATE workspace_records SET value = '{' WHERE id = 'b'`,
  `UPDATE workspace_head SET value = '{}'`,
  `UPDATE workspace_meta SET sync_boundary = '{"baselineSeq":-1,"retiredEpochs":[]}'`,
  `INSERT INTO workspace_local VALUES ('maya', 'deviceContacts', '[1]')`,
])('an unsound copy is deleted whole: %s', async (damage) => {
  await (await device.launch()).sync(twoCalls());
  await device.database.exec(damage);
  // The launch has to come first, because it is the read that deletes the rows.
  expect([await savedCalls(), await device.rows('SELECT id FROM workspace_records')]).toEqual([
    undefined,
    [],
  ]);
});

// The last column counts the context rows left after the next start. A context for another version
// or epoch is removed by then, while a broken one is merely left out of the result.
test.each([
  ['its own', 'SELECT 1', channelRecord, 1],
  ['a broken', `UPDATE carrier_channel_context SET value = '{'`, undefined, 1],
  ["another version's", 'UPDATE workspace_records SET seq = 2', undefined, 0],
  ["another epoch's", `UPDATE workspace_meta SET epoch = 'B'`, undefined, 0],
])('a record with %s context', async (_, change, context, kept) => {
  await (await device.launch()).sync(firstPage('A.1', [{ ...callChange('a', 1), channelRecord }]));
  await device.database.exec(change);
  const { saved, sync } = await device.launch();
  expect(saved?.syncState?.versions[0]?.channelContext).toEqual(context);
  expect(await device.rows('SELECT id FROM carrier_channel_context')).toHaveLength(kept);
  // Deleting the call takes its context along, also where the broken one was still there.
  await sync(page('A.3', [deletion('a', 3)]));
  expect(await device.rows('SELECT id FROM carrier_channel_context')).toEqual([]);
});

test('a transcript is in the file only while it may be kept', async () => {
  const now = Date.now();
  const segment: TranscriptSegmentSchema = { id: 's', speaker: 'remote', text: 'secret' };
  const spoken = { createdAt: now, transcript: 'secret', transcriptSegments: [segment] };
  await (
    await device.launch()
  ).sync(
    firstPage('A.4', [
      callChange('kept', 1, spoken),
      callChange('expiring', 2, { ...spoken, transcriptExpiresAt: now + 60_000 }),
      callChange('uncaptured', 3, { ...spoken, capture: false, transcriptionError: 'secret' }),
      callChange('old', 4, { ...spoken, createdAt: now - TRANSCRIPT_RETENTION_MS }),
    ]),
  );
  const secretsAt = async (time: number) => {
    const { saved } = await device.launch({ now: time });
    const shown = saved?.workspace.calls
      .filter(({ transcript }) => transcript)
      .map(({ id }) => id)
      .toSorted();
    const stored = `SELECT id FROM workspace_records WHERE value LIKE '%secret%' ORDER BY id`;
    // The search covers the raw JSON, so a secret left in the segments or in the transcription
    // error would count too. What is shown and what is stored must be the same calls.
    expect(await device.column(stored)).toEqual(shown);
    return shown;
  };
  // The call named old is exactly as old as the retention time and is already gone, so the limit
  // itself no longer counts as kept.
  expect(await secretsAt(now)).toEqual(['expiring', 'kept']);
  // One millisecond before the limit the transcript stays; the one with its own expiry ended after
  // a minute.
  expect(await secretsAt(now + TRANSCRIPT_RETENTION_MS - 1)).toEqual(['kept']);
  expect(await secretsAt(now + TRANSCRIPT_RETENTION_MS)).toEqual([]);
});

test('a forgotten identity stays empty whatever was under way; others keep theirs', async () => {
  await (await device.launch({ identity: 'other' })).sync(twoCalls());
  const { store, handle, sync } = await device.launch();
  await sync(twoCalls());
  // Both jobs are started but not awaited, so that forgetting overtakes them. They must end
  // quietly, with undefined and null, and not reject.
  const before = [sync(page('A.3', [callChange('c', 3)])), handle.read(0)];
  const forgetting = store.forget('maya');
  expect(await Promise.all([...before, forgetting])).toEqual([undefined, null, undefined]);
  // The old handle stays shut: its write ends without an error and leaves nothing behind.
  await handle.write(local);
  expect([await savedCalls(), await savedCalls('other')]).toEqual([undefined, ['a', 'b']]);

  // Only a handle opened after the forgetting can save for this identity again.
  const fresh = store.open('maya', rules);
  await fresh.write(local);
  expect(await fresh.read(0)).toMatchObject({ deviceContacts: [contact] });
});

test('records that were dropped are read anew, and what only the device knows stays', async () => {
  const { store, handle, sync } = await device.launch();
  await sync(twoCalls());
  await handle.write(local);
  // Not awaited: the handle opened on the next line must already count as new, and its read must
  // come after the drop.
  void store.dropRecords();
  const again = store.open('maya', rules);
  const saved = await again.read(0);
  // This goes through the old handle, so the late call must not reach the file.
  await sync(page('A.3', [callChange('late', 3)]));
  // An empty list and not undefined, because the local entries still make up a copy.
  expect(await savedCalls()).toEqual([]);
  expect(saved).toMatchObject({ deviceContacts: [contact], workspace: { calls: [] } });
  expect(saved?.syncCursor).toBeUndefined();
  // The same page as at the beginning is taken again, as no cursor or version of it is left.
  createSyncedWorkspace(again.records).apply(twoCalls());
  await again.flush();
  expect(await savedCalls()).toEqual(['a', 'b']);
});

describe('what an older build kept under a key', () => {
  const key = workspaceCacheKey('maya');
  const workspace = { ...head, calls: [exampleCall({ id: 'old', transcript: 'secret' })] };
  // The number 7 is no valid sync state, so it is left out and the boundary comes from the cursor:
  // A.9 gives a baseline of 9.
  const envelope = { version: 1, savedAt: 1, ...local, workspace, syncCursor: 'A.9', syncState: 7 };
  const keep = (fields = {}) =>
    device.legacy.setItem(key, JSON.stringify({ ...envelope, ...fields }));

  test('is moved into the file', async () => {
    await keep();
    // The launches run one after the other: the first moves the copy, the second finds it in the
    // file with the key gone.
    const [first, second] = [await device.launch(), await device.launch()];
    const expected = {
      ...local,
      syncCursor: 'A.9',
      workspace: { calls: [{ id: 'old', transcript: '' }] },
    };
    expect([first.saved, second.saved]).toMatchObject([expected, expected]);
    expect([second.saved?.syncState?.baselineSeq, await device.legacy.getItem(key)]).toEqual([
      9,
      null,
    ]);
  });

  test('is shown, and stays, while the file takes nothing', async () => {
    await keep();
    const store = device.startStore();
    // Another identity opens the file while storage still works, so that what fails afterwards is
    // the writing and not the opening.
    await store.open('other', rules).read(0);
    simulatedPhone.storageFails = true;
    expect(callIds((await store.open('maya', rules).read(0))?.workspace)).toEqual(['old']);
    // The key may go only once the file holds the copy, or a failed move would lose it.
    expect(await device.legacy.getItem(key)).not.toBeNull();
  });

  // A wrong version, contacts that are no list, a contact that is no object, and a head of another
  // account.
  test.each([
    { version: 2 },
    { deviceContacts: {} },
    { sourceContacts: [1] },
    { workspace: { ...workspace, ownerAccountId: 'jonas' } },
  ])('is dropped with %j', async (fields) => {
    await keep(fields);
    expect([await savedCalls(), await device.legacy.getItem(key)]).toEqual([undefined, null]);
  });

  // Where both exist the rows win, and the key is removed without being merged into them.
  test('gives way to saved rows', async () => {
    await (await device.launch()).sync(twoCalls());
    await keep();
    expect([await savedCalls(), await device.legacy.getItem(key)]).toEqual([['a', 'b'], null]);
  });
});
