/*
 * Drives whole simulated phones against one service to check how a personal workspace is loaded,
 * kept up to date, saved and restored. The service and its demo history are set up once and shared
 * by all tests, so texts received in one test are part of the history in the next. A test
 * typically opens or launches a phone, changes something on the service or breaks a route, and
 * waits until the phone's state shows the result. Closing a phone, cutting off the service and
 * launching again shows what came from the device alone.
 */
import { dayMs } from '@/domain';
import { buildSettings } from '@/platform/buildSettings';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';

const ELENA = '+12025550119';
const RECONNECT = 'Reconnect before changing your phone service.';

const LATER = 'From a later service';

// No build but the later one reads such texts.
jest.mock('@/data/records/soundRecords', () => {
  const actual = jest.requireActual('@/data/records/soundRecords');
  return {
    ...actual,
    // The source commit is looked up at each call, so a test changes builds midway by assigning
    // buildSettings.sourceCommit. An undefined result stands for a record that this build cannot
    // read.
    soundRecord: (kind: string, value: { text?: string }) =>
      value.text?.startsWith(LATER) && buildSettings.sourceCommit !== 'later'
        ? undefined
        : actual.soundRecord(kind, value),
  };
});

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
// Storage failure is a flag on the shared simulated phone, so it would carry over into the next
// test if it were not cleared here.
afterEach(() => {
  simulatedPhone.storageFails = false;
  phones.reset();
});
afterAll(() => phones.close());

const receive = (text: string) => phones.turn('/texts/receive', { from: ELENA, text });
const texts = (phone: OpenPhone) => phone.vizez.messages.map(({ text }) => text);

const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));

/** The contacts' sources and the call registration follow the first sync by a moment. */
async function atRest(phone: OpenPhone) {
  // The workspace is taken anew on each attempt. If another object has replaced it 700 ms later,
  // the attempt fails and the wait starts over, so this returns only after a quiet spell.
  await eventually(async () => {
    const { workspace } = phone;
    expect(phones.times('/v1/devices/presence')).toBeGreaterThan(0);
    expect(phones.times('/v1/google/contacts')).toBeGreaterThan(0);
    await pause(700);
    expect(phone.workspace === workspace).toBe(true);
  });
}

test('calls and texts show by name, and a new text arrives by itself', async () => {
  const phone = await phones.open();
  await atRest(phone);
  const { calls, lines, selectedLineId } = phone.vizez;
  expect(selectedLineId).toBe(lines[0]?.id);
  expect(calls.map(({ name }) => name)).toContain('Elena Moretti');
  // Taken before the text arrives, to compare the people by identity afterwards.
  const before = phones.app.selectPeople(phone.vizez);

  await receive('Are you coming?');
  await eventually(() => expect(texts(phone)).toContain('Are you coming?'));
  const [first, ...others] = phones.app.selectPeople(phone.vizez);
  expect(first).toMatchObject({ name: 'Elena Moretti', latest: { text: 'Are you coming?' } });
  // includes compares by identity here: everyone but the person who wrote must be the very same
  // object as before, or their rows would count as changed.
  expect(others.filter((person) => !before.includes(person))).toEqual([]);
  // A new text must not replace the list of calls, as views compare it by reference.
  expect(phone.vizez.calls).toBe(calls);
});

test('a read that brings nothing new draws no view', async () => {
  const phone = await phones.open('maya', () => phones.app.useWorkspace());
  await atRest(phone);
  // The count is taken once the phone is at rest; a late first sync would otherwise add drawings
  // that have nothing to do with the two refreshes.
  const { drawings } = phone.view;
  expect(await phone.vizez.refresh()).toBe(true);
  await phone.workspaces.refresh();
  await pause(50);
  expect(phone.view.drawings).toBe(drawings);
});

test('a service without pages is followed by snapshots, and unchanged records stay', async () => {
  // Both the stream and the page route answer 404, which leaves the phone no way to read pages.
  await phones.fault({ path: '/v1/sync/events', status: 404 });
  await phones.fault({ path: '/v1/sync', status: 404 });
  const phone = await phones.open();
  await atRest(phone);
  const { calls, messages } = phone.vizez;
  await receive('By snapshot');
  await eventually(() => expect(texts(phone)).toContain('By snapshot'));
  // The snapshot stream was opened a single time, so the new text came without a second
  // connection.
  expect(phones.times('/v1/workspace/events')).toBe(1);
  expect(phone.vizez.calls).toBe(calls);
  expect(phone.vizez.messages[0]).toBe(messages[0]);
});

test('out of reach the history is there and changes are refused; then it catches up', async () => {
  const first = await phones.open();
  const { calls, messages, lines } = first.vizez;
  first.vizez.setSelectedLineId(lines[1]!.id);
  await eventually(() => expect(first.vizez.selectedLineId).toBe(lines[1]!.id));
  first.close();

  await phones.cutOff();
  const phone = await phones.launch();
  // Straight after launch the saved copy has not been read yet, so the phone is loading and shows
  // no calls; the cached state follows below.
  expect(phone.vizez).toMatchObject({ hydrationState: 'loading', loading: true, calls: [] });
  await eventually(() => expect(phone.vizez.reachable).toBe(false));
  expect(phone.vizez).toMatchObject({
    hydrationState: 'cached',
    loading: false,
    selectedLineId: lines[1]!.id,
    error: 'Zandle service is unavailable. Reconnecting automatically.',
  });
  // The error is held in the state while the notice bar stays hidden.
  expect(phone.workspace.noticeVisible).toBe(false);
  expect(phone.vizez.calls.map(({ id }) => id)).toEqual(calls.map(({ id }) => id));
  expect(phone.vizez.messages).toHaveLength(messages.length);
  await expect(phone.vizez.setDoNotDisturb(true)).rejects.toThrow(RECONNECT);
  await expect(phone.vizez.sendMessage(ELENA, 'Hello')).rejects.toThrow(RECONNECT);
  // Unlike the two changes above, a refresh out of reach does not throw but resolves to false.
  expect(await phone.vizez.refresh()).toBe(false);

  await receive('While you were away');
  phones.begin();
  await eventually(() => expect(texts(phone)).toContain('While you were away'));
  expect(phone.vizez).toMatchObject({ connected: true, hydrationState: 'fresh', error: null });
  expect(phone.vizez.callRecordingSaved).toBe(first.vizez.callRecordingSaved);
});

test('the app comes in reach though the stream has nothing new to say', async () => {
  const first = await phones.open();
  await atRest(first);
  first.close();
  await phones.turn('/streams/mute', { muted: true });
  const phone = await phones.launch();
  // The stream is muted, so being connected cannot depend on an event that brings something new.
  await eventually(() => expect(phone.vizez.connected).toBe(true));
  await phones.turn('/streams/mute', { muted: false });
});

test('a restart changes nothing of what was shown of a call', async () => {
  const first = await phones.open();
  const [taken, asked] = first.vizez.calls.map(({ id }) => id);
  const takeover = { requestId: 'r', requestedAt: 1, expiresAt: 2, reason: 'A delivery' };
  const assistant = { assistantJoined: true, assistantStatus: 'active' };
  // Two different states to bring back: one call that the owner has taken over with the assistant
  // off, and one where the assistant is still active and asks for the owner.
  for (const [callId, change] of [
    [taken, { mode: 'delegate', participation: 'owner_active', assistantStatus: 'off' }],
    [asked, { mode: 'delegate', participation: 'owner_requested', takeover, ...assistant }],
  ]) {
    await phones.turn('/calls/change', { callId, change });
  }
  // Waits for the change that was sent last before noting how both calls were shown.
  await eventually(() => expect(first.vizez.calls[1]).toMatchObject({ takeover }));
  const before = first.vizez.calls.slice(0, 2);
  first.close();

  await phones.cutOff();
  const phone = await phones.launch();
  await eventually(() => expect(phone.vizez.hydrationState).toBe('cached'));
  expect(phone.vizez.calls.slice(0, 2)).toMatchObject(before);
});

test('with nothing saved and no service, the wait for history ends after five seconds', async () => {
  await phones.cutOff();
  const phone = await phones.launch('priya');
  await eventually(() => expect(phone.vizez.hydrationState).toBe('empty'));
  // An empty device copy is known early, but it does not end the loading: only when the wait is
  // over do historyUnavailable turn true and loading turn false.
  expect(phone.vizez).toMatchObject({ loading: true, historyUnavailable: false });
  await eventually(() => expect(phone.vizez.historyUnavailable).toBe(true));
  expect(phone.vizez.loading).toBe(false);
});

test('a history that takes longer to arrive is waited for', async () => {
  await phones.fault({ path: '/v1/sync/events', delayMs: 6500 });
  const phone = await phones.launch('priya');
  // At 5500 ms the five seconds of the test above have passed, while the stream's answer is held
  // back until 6500 ms. The phone must still be loading here, and not report the history as
  // unavailable.
  await pause(5500);
  expect(phone.vizez).toMatchObject({ loading: true, historyUnavailable: false });
  await eventually(() => expect(phone.vizez).toMatchObject({ connected: true, loading: false }));
});

test('a text that this build could not read is there after the update', async () => {
  const first = await phones.open();
  await receive(LATER);
  // Texts of one moment stand in the order in which they came to the phone.
  await pause(5);
  await receive('Readable');
  await eventually(() => expect(texts(first)).toContain('Readable'));
  const known = texts(first);
  expect(known).not.toContain(LATER);
  first.close();

  buildSettings.sourceCommit = 'later';
  await phones.cutOff();
  const updated = await phones.launch();
  await eventually(() => expect(updated.vizez.reachable).toBe(false));
  // Out of reach, the updated build shows just what the earlier one could read; the skipped text
  // has to come from the service.
  expect(texts(updated)).toEqual(known);
  phones.begin();
  // known ends with 'Readable', so slice(0, -1) takes it off and the recovered text goes in before
  // it. It lands where it was received, not at the end where it arrived.
  await eventually(() =>
    expect(texts(updated)).toEqual([...known.slice(0, -1), LATER, 'Readable']),
  );
});

test('after an update what is new comes before what the last build could not read', async () => {
  const odd = `${LATER}, too`;
  buildSettings.sourceCommit = 'earlier';
  const first = await phones.open();
  await receive(odd);
  // Twelve readable texts follow the odd one, so with one record to a page it takes many reads to
  // go through them again.
  for (let more = 1; more <= 12; more += 1) await receive(`More ${more}`);
  await eventually(() => expect(texts(first)).toContain('More 12'));
  first.close();

  await receive('While it was updated');
  buildSettings.sourceCommit = 'later';
  // One slow page after the other.
  await phones.turn('/sync/page-size', { size: 1 });
  // The stream is lost each time it is tried, which leaves the page reads, and each of those takes
  // at least 300 ms. Thirteen texts at one a page come to about four seconds, enough to see what
  // arrives first.
  await phones.fault({ path: '/v1/sync/events', lose: 'before', times: 1000 });
  await phones.fault({ path: '/v1/sync', delayMs: 300, times: 1000 });
  const updated = await phones.launch();
  await eventually(() => expect(texts(updated)).toContain('While it was updated'));
  // The phone counts as connected and shows the new text while the odd one is still absent, so
  // reading what was missed does not hold up the normal sync.
  expect([updated.vizez.connected, texts(updated).includes(odd)]).toEqual([true, false]);
  // The phone falls asleep over one of them.
  phones.begin();
  await phones.fault({ path: '/v1/sync', delayMs: 1000, lose: 'before' });
  await pause(600);
  // After 600 ms the delayed read is still under way, and the clock jumps a minute ahead over it.
  // That read is then lost, and the text must arrive all the same.
  await phones.turn('/clock', { ms: 60_000 });
  await pause(1000);
  await phones.turn('/clock', { ms: 0 });
  await receive('Awake again');
  await eventually(() => expect(texts(updated)).toContain(odd));
  await phones.turn('/sync/page-size', { size: 500 });
});

test('a device that cannot save says so, goes on, and loses nothing once it can', async () => {
  const phone = await phones.open();
  simulatedPhone.storageFails = true;
  await receive('Not saved at first');
  await eventually(() =>
    expect(phone.vizez.localStorageError).toBe('Zandle data could not be saved on this device.'),
  );
  // A failed save does not keep the text from being shown.
  expect(texts(phone)).toContain('Not saved at first');

  simulatedPhone.storageFails = false;
  await receive('Saved');
  await eventually(() => expect(texts(phone)).toContain('Saved'));
  await eventually(() => expect(phone.vizez.localStorageError).toBeNull());
  phone.close();
  await phones.cutOff();
  const again = await phones.launch();
  // The service is cut off, so both texts come from the device. The first is among them although
  // saving failed when it arrived, so it was saved later on.
  await eventually(() => expect(texts(again).slice(-2)).toEqual(['Not saved at first', 'Saved']));
});

test('a transcript is gone as soon as it has expired, though the service still sends it', async () => {
  const phone = await phones.open();
  const [soon, longAgo] = phone.vizez.calls.filter(({ transcript }) => transcript);
  // The type of soon includes undefined, as the demo might hold fewer transcripts; the helpers
  // assert that the call is there.
  const change = (call: typeof soon, fields: object) =>
    phones.turn('/calls/change', { callId: call!.id, change: fields });
  const shown = (call: typeof soon) => phone.vizez.calls.find(({ id }) => id === call!.id);
  const gone = { transcript: '', transcriptSegments: [] };

  // Expiry lies 1500 ms ahead, which leaves time to see the transcript together with its new
  // expiry before it has to vanish. No further change is sent in between, so the phone itself must
  // act when the time comes.
  const transcriptExpiresAt = Date.now() + 1500;
  await change(soon, { transcriptExpiresAt });
  const { transcript } = soon!;
  await eventually(() => expect(shown(soon)).toMatchObject({ transcriptExpiresAt, transcript }));
  await eventually(() => expect(shown(soon)).toMatchObject(gone));

  // Only the creation time moves, to 31 days ago, so a transcript can also expire by the age of
  // its call.
  await change(longAgo, { createdAt: Date.now() - 31 * dayMs });
  await eventually(() => expect(shown(longAgo)).toMatchObject(gone));
});

test("the service's issue comes and goes in the notice bar", async () => {
  const phone = await phones.open();
  await phones.turn('/service-issue', { text: 'Texts are delayed.' });
  await eventually(() => expect(phone.workspace.visibleNotice).toBe('Texts are delayed.'));
  // A call without text clears the issue, and the bar must hide by itself.
  await phones.turn('/service-issue', {});
  await eventually(() => expect(phone.workspace.noticeVisible).toBe(false));
});

test('what a closed phone still holds can send nothing for the next account', async () => {
  const mayas = await phones.open();
  // Taken from the first phone while it is open, as a view might hold on to them across a change
  // of account.
  const { sendMessage, updateOwnerAvailability } = mayas.vizez;
  mayas.close();
  const jonas = await phones.open('jonas');
  phones.begin();
  await expect(sendMessage(ELENA, 'From the wrong person')).rejects.toThrow(RECONNECT);
  await expect(updateOwnerAvailability((value) => value)).rejects.toThrow('account changed');
  // The count starts at phones.begin() above, so zero means that the refused text never reached
  // the service, under either account.
  expect(phones.times('/v1/messages')).toBe(0);
  expect(jonas.vizez.messages).toEqual([]);
});
