/*
 * Plays incoming calls from the first ring to their end on a stage made anew for each test. A test
 * describes the caller in the wish it gives to `stage.ring`, lets time pass or has devices report,
 * and then compares the call's record with what the phones heard. Since `heard` empties its list,
 * each reading shows what came after the one before, and the order of these checks matters.
 */
import type { GroupRule } from '@/domain/contacts/contactGroups';
import { settingsOf } from '../settings';
import { friend, setStage, type Stage, type TestPhone } from './calls.fixture';

let stage: Stage;
beforeEach(async () => {
  stage = await setStage();
});

/**
 * A known caller rings the devices directly, whereas a stranger, rung with an empty wish, is
 * screened by the assistant first under the default settings.
 */
const contact = { from: friend, known: true };
const withAssistant = { status: 'in-progress', assistantJoined: true, assistantStatus: 'active' };
const assistantOff = () =>
  stage.maya.post('/v1/settings/call-routing', {
    assistantEnabled: false,
    alwaysAssist: false,
    triageEnabled: true,
  });

test('a contact rings the phone, then the browser, and the first answer wins', async () => {
  const phone = await stage.phone();
  const browser = await stage.phone('browser-0001', 'web');
  const id = await stage.ring(contact);
  // The phone is in the first tier. The browser follows three seconds later, as nobody has
  // answered by then.
  expect([await phone.heard(), await browser.heard()]).toEqual([['ring'], []]);
  await stage.pass(3000);
  expect(await browser.heard()).toEqual(['ring']);

  expect(await browser.report('answered', id)).toMatchObject({ body: { generation: 1 } });
  // The device that answered gets no `stop`; that goes to the one still ringing.
  expect([await phone.heard(), await browser.heard()]).toEqual([['stop'], []]);
  // `toMatchObject` wants arrays of equal length, so this also shows that just the phone's
  // invitation was ended and the winner's was not.
  expect(await stage.call(id)).toMatchObject({
    status: 'in-progress',
    answeredAt: expect.any(Number),
    roomInvitations: [{ deviceId: 'phone-0001' }, { deviceId: 'browser-0001' }],
    roomInvitationEnds: [{ invitationId: phone.invitationId() }],
  });
  expect((await phone.report('answered', id)).body).toEqual({
    error: 'Another device already answered this call.',
  });
});

test('an answered call talks, is hung up by the caller and gets its summary', async () => {
  const phone = await stage.phone();
  const id = await stage.ring(contact);
  await phone.report('answered', id);
  await phone.report('connected', id);
  await stage.pass(4000);
  expect((await stage.call(id)).transcriptSegments).toHaveLength(3);
  // Together with the 4 seconds above this makes 30, the duration expected below. No device hangs
  // up, so it is the caller who ends the call.
  await stage.pass(26_000);
  expect(await phone.heard()).toEqual(['ring', 'stop']);
  const ended = await stage.call(id);
  expect(ended).toMatchObject({ status: 'completed', durationSeconds: 30, mode: 'direct' });
  // The summary comes in two steps: the ended call is still being processed, and two seconds later
  // the result is there.
  expect(ended.postCallStatus).toBe('processing');
  await stage.pass(2000);
  expect(await stage.call(id)).toMatchObject({
    postCallStatus: 'complete',
    summary: expect.stringContaining('moved Saturday to seven'),
  });
});

test('an answer just before the ring ends still connects, and is never rescued', async () => {
  const phone = await stage.phone();
  // `hold` keeps the caller on the line. This call is still in progress after 151 seconds, while
  // the one in the test before ends after 30.
  const id = await stage.ring({ ...contact, hold: true });
  // Takes the ring out of the list, so that the empty list at the end proves no `stop` followed.
  await phone.heard();
  const [invitation] = (await stage.call(id)).roomInvitations!;
  // Real time goes on while a test runs, so the clock is held for the one request.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(invitation!.expiresAt - 100);
  await phone.report('answered', id);
  clock.mockRestore();
  // The invitation had 100 ms left when it was answered, so it has long expired by now. The
  // connection still counts because the answer was in time.
  await stage.pass(31_000);
  expect((await phone.report('connected', id)).status).toBe(200);
  await stage.pass(120_000);
  const call = await stage.call(id);
  expect(call).toMatchObject({ status: 'in-progress', ownerAudio: { label: 'phone-0001' } });
  expect(call.assistantJoined).toBeUndefined();
  expect(await phone.heard()).toEqual([]);
});

test('when nobody answers, the assistant takes a message', async () => {
  const phone = await stage.phone();
  const id = await stage.ring(contact);
  // A contact's ring lasts 30 seconds: at 25 it is still going, and 5 seconds later the assistant
  // has the call.
  await stage.pass(25_000);
  expect((await stage.call(id)).status).toBe('ringing');
  await stage.pass(5000);
  expect(await stage.call(id)).toMatchObject(withAssistant);
  expect(await phone.heard()).toEqual(['ring', 'stop']);
  expect((await phone.report('answered', id)).body.error).toBe(
    'This device invitation has expired.',
  );
  await stage.pass(32_000);
  const call = await stage.call(id);
  expect(call).toMatchObject({
    status: 'completed',
    messageOutcome: 'left',
    intake: { status: 'submitted', fields: { callback_number: { value: friend } } },
  });
  // The phone was reachable and merely not answered. The mark belongs to calls for which no device
  // was on the line.
  expect(call.devicesUnreachable).toBeUndefined();
});

test('the assistant of an owner who keeps their name private goes by the line’s number', async () => {
  const id = await stage.ring({ answeredBy: 'assistant' });
  await stage.pass(1000);
  expect((await stage.call(id)).transcript).toMatch(/this is \(202\) 555-\d{4}’s assistant/);
});

test('a decline rings the second tier at once, and then the assistant answers', async () => {
  const phone = await stage.phone();
  const browser = await stage.phone('browser-0001', 'web');
  const id = await stage.ring(contact);
  await phone.report('declined', id);
  // No time has passed since the ring, so it is the decline and not the three-second wait that
  // brings in the browser.
  expect(await browser.heard()).toEqual(['ring']);
  await browser.report('declined', id);
  expect(await stage.call(id)).toMatchObject(withAssistant);
});

test.each([
  ['let pass', () => stage.pass(30_000)],
  ['declined', (id: string, phone: TestPhone) => phone.report('declined', id)],
])('the assistant takes the call of a stranger whose ring was %s', async (_, leave) => {
  // With triage off a stranger rings the phone like a contact instead of being screened, which
  // gives the test a ring to let pass or decline.
  await stage.maya.post('/v1/settings/call-routing', {
    assistantEnabled: true,
    alwaysAssist: false,
    triageEnabled: false,
  });
  const phone = await stage.phone();
  const id = await stage.ring();
  expect((await stage.call(id)).status).toBe('ringing');
  await leave(id, phone);
  await stage.pass(32_000);
  expect(await stage.call(id)).toMatchObject({ status: 'completed', messageOutcome: 'left' });
});

test('callers hear why the owner is away, and their group what it may know', async () => {
  // This is the settings object the sandbox itself uses, so the assignments below take effect
  // without a request. They have to come before the calls.
  const settings = settingsOf(stage.sandbox.account('account-maya'));
  // `disclosure` lists the keys of the brief items this group may hear. It names `where` but not
  // `back`, so the family learns of Gotland and not of Monday.
  const rule = {
    incoming: 'ring',
    whenAway: 'handle',
    disclosure: ['where'],
    ringThroughDnd: false,
  } satisfies GroupRule;
  settings.contactGroups = {
    groups: [{ id: 'family', name: 'Family', numbers: [friend], rule }],
  };
  settings.ownerAvailability = {
    ...settings.ownerAvailability,
    state: 'away',
    publicLine: 'I’m on a boat',
    briefItems: [
      { key: 'where', label: 'Where I am', text: 'Off Gotland.' },
      { key: 'back', label: 'Back on', text: 'Monday.' },
    ],
  };
  const heard = async (wish: object) => {
    const id = await stage.ring(wish);
    await stage.pass(30_000);
    return (await stage.call(id)).transcript;
  };
  const toFamily = await heard(contact);
  expect(toFamily).toMatch(/I’m on a boat\nAssistant: Off Gotland\.\nAssistant: /);
  expect(toFamily).not.toContain('Monday');
  // A stranger belongs to no group: they hear the public line, and the assistant goes straight on
  // without any brief item.
  expect(await heard({})).toMatch(/I’m on a boat\nAssistant: I’ll pass that on/);
});

test('Dana still calls about the bike once she is a contact', async () => {
  const id = await stage.ring({ known: true, answeredBy: 'assistant' });
  await stage.pass(8000);
  expect((await stage.call(id)).transcript).toContain('brake pads');
});

test('an answer whose audio fails leaves the caller with the assistant', async () => {
  const phone = await stage.phone();
  const id = await stage.ring(contact);
  await phone.report('answered', id);
  // The phone answered but never reported `connected`, so the caller has not been heard by anyone
  // and the assistant steps in.
  await phone.report('lost', id);
  const call = await stage.call(id);
  expect(call).toMatchObject(withAssistant);
  expect(call.ownerAnswerAttempt).toEqual({ at: expect.any(Number) });
});

test('without a device on the line the assistant answers at once', async () => {
  // The device stays known and keeps its reported presence, but its line is gone, so there is
  // nothing to ring.
  await (await stage.phone()).close();
  const id = await stage.ring(contact);
  expect(await stage.call(id)).toMatchObject({ ...withAssistant, devicesUnreachable: true });
});

// The second case leaves Do Not Disturb off, which shows that the redirect is enough by itself to
// keep the phone silent.
test.each([
  ['Do Not Disturb', {}, true],
  ['a ring of the owner’s own phone', { numberRedirect: { reason: 'no-answer' } }, false],
])('after %s nothing rings', async (_, wish, enabled) => {
  const phone = await stage.phone();
  await stage.maya.post('/v1/settings/do-not-disturb', { enabled });
  expect(await stage.call(await stage.ring({ ...contact, ...wish }))).toMatchObject(withAssistant);
  expect(await phone.heard()).toEqual([]);
});

// Of these assessments `urgent` alone makes the phone ring; a routine or unclear reason stays with
// the assistant.
test.each([
  ['I’m at your door with a parcel.', 'urgent', ['ring']],
  ['I’m calling to sell solar panels.', 'routine', []],
  ['Well…', 'insufficient', []],
])('a stranger is screened first: “%s”', async (reason, assessment, heard) => {
  const phone = await stage.phone();
  const callId = await stage.ring();
  expect(await stage.call(callId)).toMatchObject(withAssistant);
  // Checked before the caller speaks, so a ring found further down must come from the assessment.
  expect(await phone.heard()).toEqual([]);
  // The test supplies the assessment along with the words, so the outcome does not hang on how a
  // sentence is judged.
  await stage.turn('/calls/caller', { callId, reason, assessment });
  expect(await phone.heard()).toEqual(heard);
  // Long enough for the urgent case too, in which the ring goes unanswered before the call can
  // end.
  await stage.pass(120_000);
  expect((await stage.call(callId)).status).toBe('completed');
});

test('a blocked caller is declined', async () => {
  const phone = await stage.phone();
  // The replacement goes through if the list is still as described here: revision 0 and no
  // numbers, as on a new account.
  await stage.maya.post('/v1/settings/caller-block-list/compare-and-set', {
    expectedRevision: 0,
    expected: { numbers: [] },
    replacement: { numbers: [friend] },
  });
  // The caller is a contact as well, so this also shows that the block outweighs being known.
  const id = await stage.ring(contact);
  await stage.pass(2000);
  expect(await stage.call(id)).toMatchObject({
    status: 'no-answer',
    summary: 'Declined: this caller is in a blocked group.',
  });
  expect(await phone.heard()).toEqual([]);
});

// Strangers are still asked for their reason, which becomes the summary; contacts are not, and
// theirs stays empty.
test.each([
  ['a contact who is not answered', contact, true, ''],
  ['a contact without a phone to ring', contact, false, ''],
  ['a stranger who is not answered', {}, true, expect.stringContaining('brake pads')],
  ['a stranger who says nothing', { silent: true }, false, 'The caller did not leave a reason.'],
])('with the assistant off the call of %s ends', async (_, wish, hasPhone, summary) => {
  await assistantOff();
  if (hasPhone) await stage.phone();
  const id = await stage.ring(wish);
  // Twice the 30 seconds of a ring, so that the cases with a phone have time to ring out.
  await stage.pass(60_000);
  const call = await stage.call(id);
  expect(call).toMatchObject({ status: 'no-answer', summary });
  expect(call.assistantJoined).toBeUndefined();
});

test('a screening in which nothing is said ends too', async () => {
  const id = await stage.ring({ silent: true });
  await stage.pass(46_000);
  // `none` sets this call apart from the completed calls above in which a message was `left`.
  expect(await stage.call(id)).toMatchObject({ status: 'completed', messageOutcome: 'none' });
});

test('a caller who gives up stops the ring', async () => {
  const phone = await stage.phone();
  const callId = await stage.ring(contact);
  expect(await stage.turn('/calls/hang-up', { callId })).toMatchObject({ status: 'canceled' });
  expect(await phone.heard()).toEqual(['ring', 'stop']);
  // The phone names the invitation it heard, but the call behind it is gone, hence 410.
  expect((await phone.report('answered', callId)).status).toBe(410);
});

test('speech can grow word by word', async () => {
  const id = await stage.ring({ answeredBy: 'assistant', wordByWord: true });
  const [first] = (await stage.call(id)).transcriptSegments!;
  await stage.pass(3000);
  const [grown] = (await stage.call(id)).transcriptSegments!;
  // The id is unchanged, so the words were added to the first segment and did not start a new one.
  expect(grown).toMatchObject({ id: first!.id, endedAtMs: expect.any(Number) });
  // The space makes sure that whole words were added: `Hi` may grow into `Hi there` but not into
  // `High`.
  expect(grown!.text.startsWith(`${first!.text} `)).toBe(true);
});
