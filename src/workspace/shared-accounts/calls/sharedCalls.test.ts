/*
 * Runs calls of a shared account through the whole app, with a simulated phone and a service that
 * the tests can steer. A test typically opens the app, makes the service delay, refuse or lose
 * chosen requests, acts as the member would, and waits with `eventually` for the state to settle.
 * Requests are counted by path, which shows that a command went to the family's account and how
 * often. The `phones` are started once and shared, so each test relies on the reset after the one
 * before.
 */
import { activeVoiceCallKey } from '@/native';
import { simulatedPhone } from '@/platform/simulated/phone';
import { startCallingPhones, type CallingPhones } from '../../calls/callingPhone.fixture';
import { eventually, type OpenPhone } from '../../phone.fixture';
import { FAMILY, inFamily, sentToFamily, show, untilShown } from '../family.fixture';

const GRANDPA = '+12025550112';
const SCREENING_MS = 8000;

let phones: CallingPhones;
beforeAll(async () => {
  phones = await startCallingPhones();
});
afterEach(() => phones.hangUpAndReset());
afterAll(() => phones.close());

/**
 * Comes back only when the app names the family as owner of its active call, so a test can act on
 * the ring at once. The screening time is passed by hand before that.
 */
async function ringFamily(phone: OpenPhone): Promise<string> {
  const id = await phones.ring({ account: FAMILY, from: GRANDPA, known: true });
  await phones.pass(SCREENING_MS);
  await eventually(() => expect(phone.vizez.activeCallOwner?.accountId).toBe(FAMILY));
  return id;
}

/**
 * Asks from another device, so the answer is the service's own record and not what the app under
 * test believes. Gives undefined when the call is not listed.
 */
async function atService(id: string | undefined) {
  const { body } = await (await phones.elsewhere()).get(sentToFamily('/workspace'));
  return body.calls.find((call: { id: string }) => call.id === id);
}

/**
 * Compares only the fields given, and keeps trying, because the state follows the service and the
 * phone with some delay.
 */
const hasCall = (phone: OpenPhone, call: object) =>
  eventually(() => expect(phone.vizez.activeCall).toMatchObject(call));
const hasNoCall = (phone: OpenPhone) => eventually(() => expect(phone.vizez.activeCall).toBeNull());

test('a family’s call rings while Personal is shown, and answering switches to the family', async () => {
  const phone = await phones.openForCalls();
  const id = await ringFamily(phone);
  const name = expect.stringMatching(/ · Lindqvist family$/);
  expect(phone.vizez).toMatchObject({
    personal: undefined,
    activeCall: { id, name, voiceStatus: 'incoming' },
    activeCallParticipantId: 'creator:family',
  });
  // A call that only rings already blocks a new one, although it belongs to another account than
  // the one shown.
  await expect(phone.vizez.placeCall(GRANDPA)).rejects.toThrow('End your current call first.');

  await phone.vizez.answerCall();
  await untilShown(phone, FAMILY);
  expect(phone.workspaces.previousAccount?.name).toBe('Personal');
  await hasCall(phone, { id, voiceStatus: 'connected', participation: 'owner_active' });

  // From Personal too, the end goes to the family.
  await show(phone, 'account-maya');
  await phone.vizez.endCall();
  await hasNoCall(phone);
  expect(phones.times(sentToFamily('/calls/end'))).toBe(1);
  expect(await atService(id)).toMatchObject({ status: 'completed' });
});

test('a family’s call has its history read once, and then only what is new', async () => {
  const phone = await phones.openForCalls();
  await ringFamily(phone);
  await phone.vizez.answerCall();
  await untilShown(phone, FAMILY);
  const reads = () => phones.reached().filter(({ path }) => path === sentToFamily('/sync'));
  await eventually(() => expect(reads().length).toBeGreaterThan(3));
  // A read without a cursor fetches the history from its start. Of the four or more reads awaited
  // above just one may do so; the others must go on from a cursor.
  expect(reads().filter(({ query }) => !query.get('cursor'))).toHaveLength(1);
  expect(phones.times(sentToFamily('/workspace'))).toBe(0);
});

// Ending a call that still rings turns down this member's ring alone. The service is sent no end,
// and the call runs on with the assistant.
test('declining a ring leaves the caller to the others', async () => {
  const phone = await phones.openForCalls();
  const id = await ringFamily(phone);
  await phone.vizez.endCall();
  await hasNoCall(phone);
  await eventually(async () =>
    expect(await atService(id)).toMatchObject({ assistantStatus: 'active' }),
  );
  expect(await atService(id)).toMatchObject({ status: 'in-progress' });
  expect(phones.times(sentToFamily('/calls/end'))).toBe(0);
});

test('a ring that was answered elsewhere ends although the phone was not told to stop', async () => {
  const phone = await phones.openForCalls();
  const callId = await ringFamily(phone);
  // The invitation is taken from the ring now on the phone, so that the end written into the
  // call's record below is for this very ring.
  const { invitationId } = simulatedPhone.voiceState() as { invitationId?: string };
  const end = { eventId: 'end', invitationId, deviceId: 'here', generation: 1 };
  const roomInvitationEnds = [{ ...end, expiresAt: Date.now() + 30_000 }];
  await phones.turn('/calls/change', { account: FAMILY, callId, change: { roomInvitationEnds } });
  // The phone has to fall silent as well as the app. Only the service's record tells of the end
  // here, so this depends on the refresh passing that record on to the phone.
  await eventually(() => expect(simulatedPhone.voiceState().status).not.toBe('incoming'));
  await hasNoCall(phone);
});

test('a call placed while the read after it fails is placed once, connects, and ends', async () => {
  // Gathers the key of the active call at every render. A single key at the end of the test means
  // that the call kept its identity from dialling to hanging up, also when the service's record
  // took over.
  const screens = new Set<string>();
  const phone = await phones.openForCalls(() => {
    const call = phones.app.useVizezState(({ activeCall }) => activeCall);
    if (call) screens.add(activeVoiceCallKey(call));
  });
  await show(phone, FAMILY);
  await phones.turn('/calls/next', { account: FAMILY, hold: true });
  // Only the reads fail, not the request that places the call. A failed read must neither undo the
  // call nor cause it to be placed again, which the count of one at the end confirms.
  await phones.fault({ path: inFamily('/sync'), status: 500, times: 2 });
  const placed = await phone.vizez.placeCall(GRANDPA);
  await hasCall(phone, { id: placed?.callId, voiceStatus: 'ringing' });

  await phones.pass(3000);
  await hasCall(phone, { status: 'in-progress', voiceStatus: 'connected' });
  const since = phone.vizez.activeCall?.voiceConnectedAt;
  await phones.turn('/calls/say', { account: FAMILY, callId: placed?.callId, text: 'Hello' });
  await hasCall(phone, { transcript: expect.stringContaining('Hello') });
  // The refresh that brought the transcript builds the call anew. The time of connecting has to be
  // carried over from the call shown before.
  expect(phone.vizez.activeCall?.voiceConnectedAt).toBe(since);

  await phone.vizez.endCall();
  await hasNoCall(phone);
  expect(screens.size).toBe(1);
  expect(phones.times(sentToFamily('/calls'))).toBe(1);
  expect(await atService(placed?.callId)).toMatchObject({ status: 'completed' });
});

test('ending while it rings leaves the member free to dial again, without a notice', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  // The second number can only be dialled if nothing of the first call is left, as a call still
  // active would make `placeCall` refuse.
  for (const number of [GRANDPA, '+12025550136']) {
    await phone.vizez.placeCall(number);
    await phone.vizez.endCall();
    await hasNoCall(phone);
    expect(phone.vizez.endNotice).toBeNull();
  }
  expect(phones.times(sentToFamily('/calls/end'))).toBe(2);
});

test('an End while it rings shows the call as over before its record has come', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  await phone.vizez.placeCall(GRANDPA);
  await hasCall(phone, { voiceStatus: 'ringing' });
  // Both reads take 3000 ms, while the wait below gives up after 1500 ms. The 'ended' seen there
  // can therefore come only from the app's own handling of End, not from a record.
  for (const path of ['/sync', '/workspace'])
    await phones.fault({ path: inFamily(path), delayMs: 3000, times: 9 });
  // Not awaited, because the state is to be watched while the end is still under way.
  void phone.vizez.endCall();
  await eventually(() => expect(phone.vizez.activeCall?.voiceStatus).toBe('ended'), 1500);
  await hasNoCall(phone);
});

test('the next call goes out while the read after the last is still open', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  // The read is held for 6000 ms, but each call must go out within 3000 ms. A second call that
  // waited for the read after the first would miss that limit.
  await phones.fault({ path: inFamily('/workspace'), delayMs: 6000 });
  for (const calls of [1, 2]) {
    void phone.actions.callContact(GRANDPA);
    await eventually(() => expect(phones.times(sentToFamily('/calls'))).toBe(calls), 3000);
    await hasCall(phone, { status: 'ringing' });
    void phone.vizez.endCall();
    await hasNoCall(phone);
  }
});

test('one End is enough while the call is being set up', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  // Holding back the room for three seconds keeps the call in its setup, so that End meets it
  // while it is still 'awaiting-client'.
  await phones.fault({ path: inFamily('/calls/room'), delayMs: 3000 });
  const placing = phone.vizez.placeCall(GRANDPA);
  const name = 'Grandpa Gunnar · Lindqvist family';
  await hasCall(phone, { destination: GRANDPA, name, status: 'awaiting-client' });
  await phone.vizez.endCall();
  // Looked at without waiting: by the time that `endCall` is done, the phone's leg must be over
  // too.
  expect(simulatedPhone.voiceState()).toMatchObject({ status: 'ended' });
  await hasNoCall(phone);
  // A call ended during its setup is no failure, so `placeCall` resolves with null instead of
  // rejecting.
  expect(await placing).toBeNull();
  expect(phone.vizez).toMatchObject({ activeCall: null, endNotice: null });
});

// End comes while the request that creates the call is still open. The service may create it all
// the same, so one end has to follow, without the call showing up again in between.
test('a call ended before it is created never comes back while that is on its way', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  await phones.fault({ path: inFamily('/calls'), delayMs: 500 });
  await phones.fault({ path: inFamily('/calls/end'), delayMs: 500 });
  const placing = phone.vizez.placeCall(GRANDPA);
  await eventually(() => expect(phones.times(sentToFamily('/calls'))).toBe(1));
  await phone.vizez.endCall();
  const shown = new Set<unknown>();
  // Samples the state every 5 ms from the End onwards. Even a short return of the call would add a
  // second entry to the set, which must hold null alone.
  const watch = setInterval(() => shown.add(phone.vizez.activeCall), 5);
  expect(await placing).toBeNull();
  await eventually(() => expect(phones.times(sentToFamily('/calls/end'))).toBe(1));
  // Outlasts the 500 ms by which the answer to the end is delayed, so the sampling also covers the
  // moment when that answer arrives.
  await new Promise((resolve) => setTimeout(resolve, 700));
  clearInterval(watch);
  expect([...shown]).toEqual([null]);
  expect(phone.vizez.endNotice).toBeNull();
});

test('a call goes on when another account is chosen while it is created', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  await phones.turn('/calls/next', { account: FAMILY, hold: true });
  // The delay leaves time to switch accounts between the sending of the request and its answer.
  // The call has to stay with the family, whose seat was taken before the switch.
  await phones.fault({ path: inFamily('/calls'), delayMs: 500 });
  const placing = phone.vizez.placeCall(GRANDPA);
  await eventually(() => expect(phones.times(sentToFamily('/calls'))).toBe(1));
  await show(phone, 'account-maya');
  await hasCall(phone, { id: (await placing)?.callId, voiceStatus: 'ringing' });
  await phone.vizez.endCall();
  await hasNoCall(phone);
});

// Each row gives the way into the call, the request held back, the voice status expected
// afterwards and the action that begins it.
test.each([
  ['placed', '/calls', 'ringing', (phone: OpenPhone) => phone.vizez.placeCall(GRANDPA)],
  [
    'taken over',
    '/calls/takeover',
    'connected',
    async (phone: OpenPhone) => {
      const id = await phones.ring({ account: FAMILY, answeredBy: 'assistant' });
      // The app must have the call in its list before the member can take it over, and that list
      // follows the service with a delay.
      await eventually(() => expect(phone.vizez.calls.some((call) => call.id === id)).toBe(true));
      return phone.vizez.requestOwnerTakeover(id);
    },
  ],
  [
    'joined',
    '/calls/join',
    'connected',
    async (phone: OpenPhone) => {
      const callId = await phones.ring({ account: FAMILY, answeredBy: 'assistant' });
      await phones.turn('/calls/invite', { account: FAMILY, callId, ring: false });
      const assistance = () => phone.vizez.calls.find(({ id }) => id === callId)?.assistance;
      await eventually(() => expect(assistance()).toMatchObject({ phase: 'inviting' }));
      // The revision is read together with the request, so the answer refers to the same state of
      // the assistance.
      const { requests, revision } = assistance()!;
      return phone.vizez.respondCallJoin(callId, requests[0]!.id, 'join', revision);
    },
  ],
])(
  'a call goes on when the app’s view ends while it is %s',
  async (_, path, voiceStatus, begin) => {
    let phone = await phones.openForCalls();
    await show(phone, FAMILY);
    await phones.turn('/calls/next', { account: FAMILY, hold: true });
    await phones.fault({ path: inFamily(path), delayMs: 1500 });
    // The view that began this is closed before the answer comes, so a rejection here says nothing
    // about the call. What counts is the state in the view opened next.
    void begin(phone).catch(() => {});
    await eventually(() => expect(phones.times(sentToFamily(path))).toBe(1));
    phone.close();
    // A new view on the same phones. It has to find the call that the closed one began, with its
    // owner, and be able to end it.
    phone = await phones.open();
    await eventually(() => expect(phone.vizez.activeCallOwner?.accountId).toBe(FAMILY));
    await hasCall(phone, { voiceStatus });
    await phone.vizez.endCall();
    await hasNoCall(phone);
  },
);

test('the assistant calls once for the family although the answer was lost twice', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  // Both requests reach the service and only their answers are lost. The app must still come to
  // know the call's id, and must not send a third request.
  await phones.fault({ path: inFamily('/calls'), lose: 'after', times: 2 });
  const placed = await phone.vizez.placeCall(GRANDPA, 'Ask when dinner is.');
  expect(await atService(placed?.callId)).toMatchObject({ mode: 'delegate' });
  expect(phones.times(sentToFamily('/calls'))).toBe(2);
  await phones.turn('/calls/hang-up', { account: FAMILY, ...placed });
});

test('an end that the service never confirms is said, until the call is seen to be over', async () => {
  const phone = await phones.openForCalls();
  await show(phone, FAMILY);
  await phones.turn('/calls/next', { account: FAMILY, hold: true });
  const placed = await phone.vizez.placeCall(GRANDPA);
  // With the phone offline and the service refusing each end, neither side can confirm it. The
  // call then stays on the screen, marked as in doubt, and a notice says so.
  simulatedPhone.offline = true;
  await phones.fault({ path: inFamily('/calls/end'), status: 500, times: 9 });
  await phone.vizez.endCall();
  await eventually(() =>
    expect(phone.vizez.endNotice).toMatch(/could not confirm that this call ended/),
  );
  expect(phone.vizez.activeCall).toMatchObject({ endUnconfirmed: true });

  // The service now lists the call as over. The next read finds that final status, which clears
  // the notice and the call together.
  await phones.turn('/calls/hang-up', { account: FAMILY, callId: placed?.callId });
  await eventually(() => expect(phone.vizez).toMatchObject({ activeCall: null, endNotice: null }));
});

// With `as const` the method names stay literal types, which `phone.vizez[enter]` needs to be a
// typed call.
test.each([
  ['taken over from the assistant', 'assistant', 'requestOwnerTakeover'],
  ['moved from another device', 'another device', 'moveCallHere'],
] as const)(
  'a call is %s though the next read fails, and then ends',
  async (_, answeredBy, enter) => {
    const phone = await phones.openForCalls();
    const id = await phones.ring({ account: FAMILY, answeredBy });
    await show(phone, FAMILY);
    await phones.fault({ path: inFamily('/sync'), status: 500, times: 99 });
    await phone.vizez[enter](id);
    // Waits until the failed read has been reported. Without this the call might be checked before
    // the failure had a chance to disturb it.
    await eventually(() => expect(phone.vizez.error).toEqual(expect.any(String)));
    phones.begin();
    await hasCall(phone, { id, voiceStatus: 'connected' });
    expect(phone.vizez.activeCallOwner).toMatchObject({
      accountId: FAMILY,
      line: { id: 'line-home' },
    });

    await phones.turn('/calls/hang-up', { account: FAMILY, callId: id });
    await hasNoCall(phone);
  },
);

test('switching the recording is judged by its own answer, not by the read after it', async () => {
  const phone = await phones.openForCalls();
  const id = await ringFamily(phone);
  await phone.vizez.answerCall();
  await untilShown(phone, FAMILY);
  await phones.fault({ path: inFamily('/sync'), status: 500, times: 99 });

  // This fault is used up by one request. The first switch is refused with 409, and the second
  // succeeds although the reads still fail.
  await phones.fault({ path: inFamily('/calls/recording'), status: 409 });
  await expect(phone.vizez.setCallRecording(id, false)).rejects.toMatchObject({ status: 409 });
  await phone.vizez.setCallRecording(id, false);
  phones.begin();
  expect(await atService(id)).toMatchObject({ recordingPaused: true });
});

test('the assistant joins the family’s call from Personal too, whatever the read after it does', async () => {
  const phone = await phones.openForCalls();
  const id = await ringFamily(phone);
  await phone.vizez.answerCall();
  await untilShown(phone, FAMILY);
  await hasCall(phone, { id, participation: 'owner_active' });
  await phones.fault({ path: inFamily('/sync'), status: 500, times: 99 });

  await phones.fault({ path: inFamily('/calls/assistant'), status: 409 });
  // The first of three requests, and the only one refused. The second must succeed despite the
  // failing reads, and the third is sent with Personal shown, yet still goes to the family.
  await expect(phone.vizez.addAssistant()).rejects.toMatchObject({ status: 409 });
  await phone.vizez.addAssistant();

  await show(phone, 'account-maya');
  await phone.vizez.addAssistant();
  expect(phones.times(sentToFamily('/calls/assistant'))).toBe(3);
  phones.begin();
  await hasCall(phone, { id, assistantJoined: true, assistantStatus: 'active' });
});

test('a personal call is not looked for in the shared accounts word by word', async () => {
  const phone = await phones.openForCalls();
  const callId = await phones.ring({ from: '+12025550119', known: true, silent: true });
  await hasCall(phone, { id: callId });
  await phone.vizez.answerCall();
  await hasCall(phone, { voiceStatus: 'connected', status: 'in-progress' });
  await new Promise((resolve) => setTimeout(resolve, 200));
  phones.begin();
  // Muting changes the active call and `refresh` reads the account. Neither may lead to a read of
  // the family, which has no part in a personal call.
  await phone.vizez.muteCall();
  await phone.vizez.refresh();
  expect(phones.times(sentToFamily('/sync'))).toBe(0);
});

test('the assistant’s request is answered from Personal, and its call goes with the leg', async () => {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ account: FAMILY, answeredBy: 'assistant', silent: true });
  await phones.turn('/calls/invite', { account: FAMILY, callId: id });
  await hasCall(phone, { id, voiceStatus: 'incoming' });
  // A reply goes out while the phone still rings. It doesn't answer the call, so the request to
  // join is still open below.
  await phone.vizez.sendAssistantReply(id, 'One moment');
  expect(phones.times(sentToFamily('/calls/assistant-reply'))).toBe(1);

  const { requests, revision } = phone.vizez.activeCall!.assistance!;
  // An invitation may hold requests to several members, so this member's own is found by its actor
  // and not by its position.
  const own = requests.find(({ actor }) => actor === 'creator:family')!;
  await phone.vizez.respondCallJoin(id, own.id, 'join', revision);
  await hasCall(phone, { id, voiceStatus: 'connected' });
  await untilShown(phone, FAMILY);

  await phone.vizez.endCall();
  await hasNoCall(phone);
  expect(phone.vizez.endNotice).toBeNull();
});

test('an end of a personal call is in doubt in every account, until that is dismissed', async () => {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ answeredBy: 'another device' });
  await eventually(() => expect(phone.vizez.calls.some((call) => call.id === id)).toBe(true));
  await phone.vizez.moveCallHere(id);
  await show(phone, FAMILY);
  simulatedPhone.offline = true;
  // Both attempts to end the call are lost before they reach the service. The doubt concerns a
  // personal call, but it has to be said with the family shown as well.
  await phones.fault({ path: '/v1/calls/end', lose: 'before', times: 2 });
  await phone.vizez.endCall();
  await eventually(() =>
    expect(phone.vizez.endNotice).toMatch(/could not confirm that this call ended/),
  );
  phone.vizez.dismissEndNotice();
  await eventually(() => expect(phone.vizez.endNotice).toBeNull());
});

// Unlike a call that was still ringing, this connected one leaves the screen at once. Only the
// notice stays, and it goes when the service lists the call as over.
test('an end that never leaves the phone is said, until the call is seen to be over', async () => {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ account: FAMILY, answeredBy: 'assistant' });
  await show(phone, FAMILY);
  await phone.vizez.requestOwnerTakeover(id);
  await hasCall(phone, { id, participation: 'owner_active', voiceStatus: 'connected' });
  simulatedPhone.offline = true;
  await phones.fault({ path: inFamily('/calls/end'), lose: 'before', times: 9 });
  await phone.vizez.endCall();
  await hasNoCall(phone);
  await eventually(() => expect(phone.vizez.endNotice).toMatch(/couldn't confirm the call ended/));
  await phones.turn('/calls/hang-up', { account: FAMILY, callId: id });
  await eventually(() => expect(phone.vizez.endNotice).toBeNull());
});

test('audio that fails in a family’s call is said there, until that is dismissed', async () => {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ account: FAMILY, answeredBy: 'assistant', silent: true });
  await phones.turn('/calls/invite', { account: FAMILY, callId: id });
  await hasCall(phone, { id, voiceStatus: 'incoming' });
  // Set only after the ring has arrived, so that it is the answering that fails and not the ring.
  simulatedPhone.audioFails = true;
  await phone.vizez.answerCall();
  await show(phone, FAMILY);
  await eventually(() =>
    expect(phone.workspace.visibleNotice).toBe('The call’s audio could not be connected.'),
  );
  simulatedPhone.audioFails = false;

  phone.actions.dismissNotice();
  await eventually(() => expect(phone.workspace.visibleNotice).toBeNull());
  await show(phone, 'account-maya');
  // The notice was dismissed in the family's account, and changing to Personal must not bring it
  // up again.
  expect(phone.workspace.visibleNotice).toBeNull();
});

// The same break is tried with the family shown and with Personal shown, since the reason has to
// reach the member in both.
test.each([FAMILY, 'account-maya'])(
  'why a family’s call broke off as it rang out is said once, with %s shown',
  async (shown) => {
    const phone = await phones.openForCalls();
    await show(phone, FAMILY);
    await phones.turn('/calls/next', { account: FAMILY, hold: true });
    await phone.vizez.placeCall(GRANDPA);
    await hasCall(phone, { voiceStatus: 'ringing' });
    await show(phone, shown);
    simulatedPhone.drop('Network request failed');
    await eventually(() => expect(phone.workspace.visibleNotice).toMatch(/^You're offline/));
    // Nobody has read it before both, the call and the phone, have told of it.
    await new Promise((resolve) => setTimeout(resolve, 300));
    phone.actions.dismissNotice();
    await eventually(() => expect(phone.workspace.visibleNotice).toBeNull());
  },
);

// With the family shown, the mark on the call in its list is enough and no notice appears. With
// Personal shown that list is out of sight, so the phone's own message is given.
test.each([
  [FAMILY, null],
  ['account-maya', 'The network is gone.'],
])('a family’s call that is lost with %s shown is marked, and said: %s', async (shown, notice) => {
  const phone = await phones.openForCalls();
  const id = await phones.ring({ account: FAMILY, answeredBy: 'another device' });
  await show(phone, FAMILY);
  await phone.vizez.moveCallHere(id);
  await hasCall(phone, { id, voiceStatus: 'connected' });
  await show(phone, shown);
  simulatedPhone.drop('The network is gone.');
  await hasNoCall(phone);
  await eventually(() => expect(phone.workspace.visibleNotice).toBe(notice));
  await show(phone, FAMILY);
  await eventually(() =>
    expect(phone.vizez.calls.find((call) => call.id === id)).toMatchObject({
      status: 'in-progress',
      dropped: { lostConnection: true },
    }),
  );
});
