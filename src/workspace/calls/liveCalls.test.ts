/*
 * Plays calls through the phone object, over a simulated device and a sandbox service, and checks
 * what the owner sees, which requests were sent and whether the phone is free afterwards. The
 * sandbox and the device are shared by the tests, while `phone` is replaced when a view is closed
 * and opened again, so the helpers read it anew at each try. A test sets faults and switches
 * before the act they disturb, then rings or dials, acts, and polls for the outcome. Calls move on
 * as the sandbox's clock is advanced, whereas delays of requests take real time.
 */
import { dayMs, type SyncedCall } from '@/domain';
import { linePaths } from '@/platform/simulated/lineProtocol';
import { simulatedPhone as device } from '@/platform/simulated/phone';
import {
  assistantActivity,
  callClockTiming,
  callRecording,
  canJoinAssistant,
} from '@/presentation';
import { reachableDevices } from '../../../sandbox/endpoints/calls/live/audience';
import { hostedSnackbar, registerSnackbarHost, settleSnackbar } from '@/ui/snackbars/snackbarQueue';
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';

// The whole phone object, over the simulated phone and the sandbox.

const snackbarHost = { inModal: false };
// The tests act as the view that shows snackbars: a notice is read back through this host and
// settled by hand.
registerSnackbarHost(snackbarHost);

const FRIEND = '+12025550119';
/**
 * Compared by `toThrow` and `stringContaining`, which both accept a longer text, so words may
 * follow this sentence.
 */
const UNCONFIRMED = 'Zandle could not confirm that this call ended.';

let phones: Phones;
let phone: OpenPhone;

beforeAll(async () => {
  phones = await startPhones();
});
afterAll(() => phones.close());

beforeEach(async () => {
  // The device outlives a test, and a test that fails halfway leaves its switches flipped. They
  // are set back before the phone opens, so that it starts on a device that works.
  const switches = { microphone: 'granted', offline: false, audioFails: false };
  Object.assign(device, switches, { keepsSystemCall: false });
  phone = await phones.open();
  // Without this wait a test could ring the phone, or count its requests, while it is still being
  // registered.
  await expectReachable();
});
afterEach(async () => {
  phones.reset();
  // The next test opens a phone on the same device, so the registration of this one has to be gone
  // first.
  await expectUnregistered();
});

/**
 * Alerts are enrolled only after the first presence report of a registered device. What the phone that
 * was closed before has sent may still arrive.
 */
const expectReachable = () =>
  eventually(() => {
    // Read within the poll, so that requests are compared with the session of the phone that is
    // open now.
    const session = phones.api.authClient.getCookie();
    const sent = phones
      .reached()
      .filter(({ headers }) => headers.get('X-Vizez-Cookie') === session)
      .map(({ path }) => path);
    expect(sent).toContain('/v1/devices/alert-push');
  });
const expectUnregistered = () =>
  eventually(() => expect(device.voiceState()).toMatchObject({ registered: false }));

const pass = (ms: number) => phones.turn('/clock', { ms });
/**
 * Gives undefined until the call has arrived. `toMatchObject` then fails and is tried again, so
 * even `expectSynced(id, {})` waits for something: that the call is there at all.
 */
const synced = (callId: string) => phone.vizez.calls.find(({ id }) => id === callId);
const expectSynced = (callId: string, fields: object) =>
  eventually(() => expect(synced(callId)).toMatchObject(fields));
/**
 * While no call is shown `activeCall` is null, which fails the match as well, so this waits both
 * for a call and for its fields.
 */
const expectActive = (fields: object) =>
  eventually(() => expect(phone.vizez.activeCall).toMatchObject(fields));

/** The id of the first synced call that is wanted. */
async function eventuallyFind(wanted: (call: SyncedCall) => boolean): Promise<string> {
  await eventually(() => expect(phone.vizez.calls.some(wanted)).toBe(true));
  return phone.vizez.calls.find(wanted)!.id;
}

/** The sync counts as offline; other requests still arrive. */
async function loseTouch(): Promise<void> {
  await phones.cutOff();
  // The phone notices the loss only after a while, and what the tests do next depends on its
  // knowing.
  await eventually(() => expect(phone.vizez.connected).toBe(false));
}

/** Nothing is shown, held or left on the phone, so that the next call can be made. */
const expectFree = (error: unknown = null) =>
  eventually(() => {
    // Null demands that no error is left. A test that expects a notice has to pass it, or this
    // wait would run out.
    expect(phone.vizez).toMatchObject({ activeCall: null, systemCallCleanup: null, error });
    expect(phone.vizez.holdsOutgoingSetup()).toBe(false);
    expect(device.voiceState()).not.toMatchObject({ hasSystemCall: true });
  });

/**
 * Callers read the call from the phone's list right away, so this returns only once it has been
 * synced. A wish is spread last and can therefore override `hold`.
 */
async function ring(wish: object): Promise<string> {
  const { id } = (await phones.turn('/calls/ring', { hold: true, ...wish })) as SyncedCall;
  await expectSynced(id, {});
  return id;
}

async function answerFriend(): Promise<string> {
  const id = await ring({ from: FRIEND, known: true });
  // There must be a leg on this phone before it can be answered, so the ring is awaited first.
  await expectActive({ id, voiceStatus: 'incoming' });
  await phone.vizez.answerCall();
  await expectActive({ id, status: 'in-progress', voiceStatus: 'connected' });
  return id;
}

async function dialFriend(plan: object = {}): Promise<string> {
  // The plan applies to the next call that is placed, so it has to be there before `placeCall`.
  await phones.turn('/calls/next', { hold: true, ...plan });
  // The digits of FRIEND as they are typed within the country. The result is taken as present
  // because null stands for a call that was ended while it was being placed.
  const { callId: id } = (await phone.vizez.placeCall('(202) 555-0119'))!;
  await expectActive({ id, status: 'ringing', voiceStatus: 'ringing' });
  return id;
}

describe('a contact who calls', () => {
  test('is answered, heard and muted; afterwards the call has its summary', async () => {
    const id = await answerFriend();
    // Four seconds of the call are played, so that more than one piece of the transcript can
    // arrive.
    await pass(4000);
    await eventually(() =>
      expect(phone.vizez.activeCall?.transcriptSegments?.length).toBeGreaterThan(1),
    );
    await phone.vizez.muteCall();
    await phone.vizez.speakerCall();
    await expectActive({ muted: true, voiceAudio: { current: { type: 'speaker' } } });
    await phone.vizez.addAssistant();
    await expectActive({ assistantStatus: 'active' });

    await phones.turn('/calls/hang-up', { callId: id });
    await expectFree();
    // The summary is not there at the moment of hanging up; two more seconds are played to let it
    // come.
    await pass(2000);
    await expectSynced(id, { status: 'completed', summary: expect.stringMatching(/\w/) });
  });

  test('has the assistant join, and is recorded, although the answers were lost', async () => {
    const id = await answerFriend();
    // With 'after', the request takes effect and only its answer is lost. The phone has to learn
    // from elsewhere that the assistant joined.
    await phones.fault({ path: '/v1/calls/assistant', lose: 'after' });
    await phone.vizez.addAssistant();
    await expectActive({ assistantJoined: true });
    const isRecorded = () => callRecording(synced(id)!).enabled;
    // The opposite of the present setting, so that the wait below cannot be met by a request that
    // did nothing.
    const wanted = !isRecorded();
    await phones.fault({ path: '/v1/calls/recording', lose: 'after' });
    await phone.vizez.setCallRecording(id, wanted);
    await eventually(() => expect(isRecorded()).toBe(wanted));
    // Two requests in all, one for each command: the lost answers were made up for without asking
    // again.
    expect(phones.times('/v1/calls/assistant') + phones.times('/v1/calls/recording')).toBe(2);
    await phone.vizez.endCall();
  });

  test('has each command done and shown while the reads after them are still open', async () => {
    const id = await answerFriend();
    // Three seconds are far less than the 12 that a read takes below, so what is seen in that time
    // cannot come from such a read.
    const soon = (check: () => unknown) => eventually(check, 3000);
    async function doneSoon(command: Promise<unknown>) {
      // A flag is polled instead of awaiting the command, so that a command which waits for the
      // slow reads fails here after three seconds and does not hold up the test.
      let done = false;
      void command.then(() => (done = true));
      await soon(() => expect(done).toBe(true));
    }
    // With the streams silent and the reads slow, neither can bring the new state in time. What
    // the phone shows must come from the commands themselves.
    await phones.turn('/streams/mute', { muted: true });
    await phones.fault({ path: '/v1/sync', method: 'GET', delayMs: 12_000, times: 9 });

    const { enabled } = callRecording(synced(id)!);
    // Switched over and back again, so that both directions are seen to work.
    for (const wanted of [!enabled, enabled]) {
      await doneSoon(phone.vizez.setCallRecording(id, wanted));
      await soon(() => expect(callRecording(synced(id)!).enabled).toBe(wanted));
    }
    await doneSoon(phone.vizez.addAssistant());
    await soon(() => expect(synced(id)).toMatchObject({ assistantStatus: 'active' }));
    await doneSoon(phone.vizez.sendAssistantReply(id, 'Take a message'));
    await doneSoon(phone.vizez.endCall());
    // The sandbox is shared, so the streams are given their voice back for the tests that follow.
    await phones.turn('/streams/mute', { muted: false });
  });

  test('and is declined goes to the assistant, without an end request', async () => {
    const id = await ring({ from: FRIEND, known: true });
    await expectActive({ id });
    // The call is still ringing, so this End only declines it. The call itself lives on with the
    // assistant, which is why no end request may be sent.
    await phone.vizez.endCall();
    await expectSynced(id, { assistantStatus: 'active' });
    await expectFree();
    expect(phones.times('/v1/calls/end')).toBe(0);
  });

  test.each([
    ['declined', () => ring({ from: FRIEND, known: true })],
    ['hung up on', answerFriend],
  ])('and is %s can call back at once', async (_, call) => {
    const first = await call();
    await expectActive({ id: first });
    await phone.vizez.endCall();
    await expectFree();
    const owner = phones.sandbox.accounts.get('account-maya')!;
    // A phone that the service does not yet count as reachable again would be passed over by the
    // second ring, so that is awaited on the service's side.
    await eventually(() => expect(reachableDevices([owner])).toHaveLength(1));
    const id = await ring({ from: FRIEND, known: true });
    await expectActive({ id, voiceStatus: 'incoming' });
    await phone.vizez.endCall();
  });

  test('rings a phone that has been in a pocket for a week without a call', async () => {
    const owner = phones.sandbox.accounts.get('account-maya')!;
    // Counted beforehand, so that the wait below is met only by a report that follows the move to
    // the background.
    const told = phones.times('/v1/devices/presence');
    device.background();
    await eventually(() => expect(phones.times('/v1/devices/presence')).toBeGreaterThan(told));
    // Two steps of four days make eight, more than the week. The network changes after each, as it
    // may for a phone that is carried about.
    for (const network of ['CELLULAR', 'WIFI'] as const) {
      await pass(4 * dayMs);
      await phones.api.authClient.getSession();
      device.network.set(network);
    }
    // The view is still in the background here. The service must nevertheless find this one device
    // before the ring.
    await eventually(() => expect(reachableDevices([owner])).toHaveLength(1));
    const id = await ring({ from: FRIEND, known: true });
    await expectActive({ id, voiceStatus: 'incoming' });
    await phone.vizez.endCall();
    device.foreground();
    await pass(0);
  });

  test('and has stopped ringing as the owner declines is left to the assistant', async () => {
    const id = await ring({ from: FRIEND, known: true });
    await expectActive({ id, voiceStatus: 'incoming' });
    // Taken while the call still rings, as a button drawn at that time would hold it. It is
    // pressed after the ringing has stopped, so this older function has to cope with a call that
    // is no longer shown.
    const { endCall } = phone.vizez;
    await pass(30_000);
    await expectFree();
    await endCall();
    await expectSynced(id, { status: 'in-progress', assistantStatus: 'active' });
    // The late press must not end the call for the caller, who is already with the assistant.
    expect(phones.times('/v1/calls/end')).toBe(0);
  });

  test.each([
    ['was answered elsewhere first', 'Another device already answered this call.', 409],
    ['has just given up', 'This call invitation no longer rings.', 410],
  ])('and %s leaves no notice behind', async (_, error, status) => {
    const id = await ring({ from: FRIEND, known: true });
    await expectActive({ id, voiceStatus: 'incoming' });
    // Kept before the spy replaces it; otherwise passing a request on would call the spy again
    // without end.
    const send = globalThis.fetch;
    const refusing = jest.spyOn(globalThis, 'fetch').mockImplementation((...request) => {
      // Only reports on the line are refused. The rest still reaches the sandbox, so the phone
      // goes on syncing meanwhile.
      if (!String(request[0]).endsWith(linePaths.reports)) return send(...request);
      return Promise.resolve(Response.json({ error }, { status }));
    });
    await phone.vizez.answerCall();
    refusing.mockRestore();
    await eventually(() => expect(hostedSnackbar(snackbarHost)?.message).toBe(error));
    // The notice is checked as a snackbar and then settled, so that it does not meet the next
    // case. The wait after it checks that no error stays on the phone besides.
    settleSnackbar(hostedSnackbar(snackbarHost)!.id);
    await expectFree();
    await phones.turn('/calls/hang-up', { callId: id });
  });

  test('and is lost shows as dropped, without a banner', async () => {
    const id = await answerFriend();
    device.drop('The network is gone.');
    await expectSynced(id, { status: 'in-progress', dropped: { lostConnection: true } });
    // Called without an argument, this also demands a null error, which is what rules the banner
    // out.
    await expectFree();
  });
});

describe('dialing', () => {
  test('connects when the other side answers, sends digits, and ends', async () => {
    const id = await dialFriend();
    const key = phone.vizez.activeCall?.voiceKey;
    // The first call is only ringing, and that is enough to refuse a second.
    await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow('End your current call first.');
    await pass(3000);
    // The key must stay the same from ringing to connected. If there was none, the text given
    // instead matches nothing, so that two missing keys cannot pass as equal.
    await expectActive({ id, voiceStatus: 'connected', voiceKey: key ?? 'the placement’s key' });
    for (const digit of '4#') await phone.vizez.sendDigit(digit);
    expect(device.digits).toEqual(['4', '#']);

    await phone.vizez.endCall();
    await expectFree();
    await expectSynced(id, { status: 'completed', endedByLabel: 'You' });
  });

  test.each<[string, string, () => Promise<unknown>]>([
    ['a call is answered', 'End your current call first.', answerFriend],
    [
      'somebody else signs in',
      'Voice session changed. Try the call again.',
      async () => {
        phone.close();
        phone = await phones.open('jonas');
      },
    ],
  ])('places nothing when %s beneath the microphone’s prompt', async (_, refusal, meanwhile) => {
    device.microphone = 'undetermined';
    let answer = () => {};
    const answered = new Promise<void>((resolve) => (answer = resolve));
    // The prompt stays open until `answer` is called. That makes the gap between asking for the
    // microphone and getting it, in which `meanwhile` changes the situation.
    const prompt = jest.spyOn(device, 'prompt').mockReturnValueOnce(answered);
    const placing = phone.vizez.placeCall(FRIEND);
    await eventually(() => expect(prompt).toHaveBeenCalled());
    await meanwhile();
    // Granted before the prompt closes, so that the placement can be refused only for what
    // happened in between.
    device.microphone = 'granted';
    answer();
    await expect(placing).rejects.toThrow(refusal);
    // The situation is checked again after the prompt and before the service is asked, so no call
    // has to be undone there.
    expect(phones.times('/v1/calls')).toBe(0);
    // After the change of account there may be no call to end, so a rejection is of no interest
    // here.
    await phone.vizez.endCall().catch(() => {});
    await expectFree();
    prompt.mockRestore();
  });

  test.each<[string, () => Promise<unknown>]>([
    [
      'ending while it rings',
      async () => {
        const id = await dialFriend();
        await phone.vizez.endCall();
        await expectSynced(id, { status: 'canceled' });
      },
    ],
    [
      'ending before the service has answered',
      async () => {
        // The answer is held back for 300 ms, so that End falls while the call is still
        // provisional.
        await phones.fault({ path: '/v1/calls', delayMs: 300 });
        const placing = phone.vizez.placeCall(FRIEND);
        await expectActive({ provisional: true, direction: 'outgoing' });
        await phone.vizez.endCall();
        // Null rather than an error: the owner ended the call, so there is no failure to tell.
        expect(await placing).toBeNull();
        // The service may have made the call although its answer came too late, so it still has to
        // be told of the end.
        await eventually(() => expect(phones.times('/v1/calls/end')).toBe(1));
      },
    ],
    [
      'a busy line',
      async () => {
        const id = await dialFriend({ outcome: 'busy' });
        await pass(3000);
        await expectSynced(id, { status: 'busy' });
      },
    ],
    [
      'a refused microphone',
      async () => {
        device.microphone = 'blocked';
        await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow('Allow microphone access');
        // The microphone is checked before the service is asked, so a refusal leaves no call
        // behind.
        expect(phones.times('/v1/calls')).toBe(0);
        device.microphone = 'granted';
      },
    ],
    [
      'a service that refuses the call',
      async () => {
        await phones.fault({ path: '/v1/calls', status: 402, body: { error: 'No minutes.' } });
        await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow('No minutes.');
        // The service refused to make the call, so there is nothing to end.
        expect(phones.times('/v1/calls/end')).toBe(0);
      },
    ],
    [
      'a room that cannot be entered',
      async () => {
        await phones.fault({ path: '/v1/calls/room', status: 500, body: { error: 'No room.' } });
        await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow('No room.');
        // By the time the room is refused the call exists, so the phone has to end it, and once
        // only.
        expect(phones.times('/v1/calls/end')).toBe(1);
      },
    ],
    [
      'an end that failed, and was pressed again',
      async () => {
        // Entering the room fails, and so does the end that is to clean up after it. The call
        // therefore stays on show as unconfirmed until the owner presses End again.
        for (const path of ['/v1/calls/room', '/v1/calls/end']) {
          await phones.fault({ path, status: 503 });
        }
        await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow(UNCONFIRMED);
        await expectActive({ endUnconfirmed: true });
        await phone.vizez.endCall();
      },
    ],
    [
      'a call that the service has lost',
      async () => {
        await dialFriend();
        device.offline = true;
        await phones.fault({
          path: '/v1/calls/end',
          status: 404,
          body: { code: 'call_not_found' },
        });
        // The failure is told to whoever pressed End, yet the phone must not hold on to a call
        // that the service no longer knows. The wait after the mishap checks that.
        await expect(phone.vizez.endCall()).rejects.toThrow();
        device.offline = false;
      },
    ],
    [
      'audio that fails',
      async () => {
        device.audioFails = true;
        // Half a second in which the leg has ended but the service has not confirmed it. The call
        // must be shown as ended then, and not yet as unconfirmed.
        await phones.fault({ path: '/v1/calls/end', delayMs: 500 });
        const { callId } = (await phone.vizez.placeCall(FRIEND))!;
        await expectActive({ id: callId, voiceStatus: 'ended' });
        expect(phone.vizez.activeCall?.endUnconfirmed).toBeUndefined();
        await expectSynced(callId, { status: 'canceled' });
        expect(phone.vizez.error).toBe('The call’s audio could not be connected.');
        // `expectFree` accepts no error by default, and this one stays until it is cleared.
        phone.vizez.clearError();
        device.audioFails = false;
      },
    ],
  ])('is free again after %s', async (_, mishap) => {
    // Each mishap checks its own outcome. Common to them is what follows: the phone gets free, and
    // a further call can be placed and ended on it.
    await mishap();
    await expectFree();
    await dialFriend();
    await phone.vizez.endCall();
    await expectFree();
  });

  test.each([
    ['is a second behind the phone', 1000, null, 0],
    ['stays out for three', 3500, expect.stringContaining(UNCONFIRMED), 1],
  ])('a call that the other side ends is in doubt if its record %s', async (_, ms, error, ends) => {
    const id = await dialFriend({ outcome: 'busy' });
    // The record is held back for a second longer than the test waits below, 2000 ms against 1000
    // and 4500 against 3500, so it cannot have arrived when the error is read.
    for (const path of ['/v1/sync', '/v1/sync/events'])
      await phones.fault({ path, delayMs: ms + 1000, times: 100 });
    // An open stream could still bring the record, past the slowed requests.
    await phones.turn('/streams/cut', {});
    await pass(3000);
    await eventually(() => expect(device.voiceState().status).toBe('ended'));
    await expectActive({ id, voiceStatus: 'ended' });
    await new Promise((resolve) => setTimeout(resolve, ms));
    // After one second nothing is told and nothing is sent. After three and a half the phone has
    // asked the service once to end the call, and tells the owner of its doubt.
    expect([phone.vizez.error, phones.times('/v1/calls/end')]).toEqual([error, ends]);
    phones.begin();
    await expectSynced(id, { status: 'busy' });
    await expectFree();
  });

  test.each([
    ['busy', async () => void (await pass(3000))],
    ['hung up', () => phone.vizez.endCall()],
  ])(
    'a call that was %s is in no doubt when a ring is declined before its record has come',
    async (_, end) => {
      const id = await dialFriend({ outcome: 'busy' });
      for (const path of ['/v1/sync', '/v1/sync/events'])
        await phones.fault({ path, delayMs: 2500, times: 100 });
      // The end request is slow as well, so in the second case the ring below comes while the
      // phone still waits for its answer.
      await phones.fault({ path: '/v1/calls/end', delayMs: 1500 });
      await phones.turn('/streams/cut', {});
      // Not awaited, because the ring has to come before this is done.
      void end();
      // The leg of the first call has to be off the device before another can ring there.
      await eventually(() => expect(device.voiceState()).toMatchObject({ hasSystemCall: false }));
      // Rung on the device itself and not through the sandbox, so no record of this call will
      // come.
      device.ring({ sid: 'again', peerNumber: FRIEND });
      await expectActive({ voiceStatus: 'incoming' });
      await phone.vizez.endCall();
      // Once the ring is declined, the earlier call is on show again, since its record is still
      // missing. The interruption must not have turned that into a doubt.
      await expectActive({ id, voiceStatus: 'ended' });
      expect(phone.vizez).toMatchObject({
        error: null,
        activeCall: expect.not.objectContaining({ endUnconfirmed: true }),
      });
      phones.begin();
      await expectFree();
    },
  );

  test('the next call is placed as soon as the last one has ended', async () => {
    await answerFriend();
    await phone.vizez.endCall();
    // Waits only until no call is shown, not for the full `expectFree`, so the next call goes out
    // at the first moment the owner could place it.
    await eventually(() => expect(phone.vizez.activeCall).toBeNull());
    await dialFriend();
    await phone.vizez.endCall();
    await expectFree();
  });

  test('a call ended before the service has answered stays ended while another is answered', async () => {
    await phones.fault({ path: '/v1/calls', delayMs: 1000 });
    const placing = phone.vizez.placeCall('+12025550164');
    await expectActive({ provisional: true, direction: 'outgoing' });
    await phone.vizez.endCall();
    // Answered while the first request is still open, so its late answer finds another call in
    // progress.
    const id = await answerFriend();
    expect(await placing).toBeNull();
    // The placement gave null and no id, so the call that the service made all the same is found
    // by its number.
    const dialed = await eventuallyFind(({ destination }) => destination === '+12025550164');
    await expectSynced(dialed, { status: 'canceled' });
    // Cancelling the late call must not touch the one that was answered meanwhile.
    await expectActive({ id, voiceStatus: 'connected' });
    await phone.vizez.endCall();
    await expectFree();
  });

  test.each([
    ['created', '/v1/calls', 500],
    ['created', '/v1/calls', 100],
    ['connected', '/v1/calls/room', 500],
    ['connected', '/v1/calls/room', 100],
  ])('a call ended before it is %s by %s in %i ms never comes back', async (_, slow, delayMs) => {
    // The end is as slow as the step it overtakes, with a long and a short delay, so that the
    // answers come in at different moments.
    for (const path of [slow, '/v1/calls/end']) await phones.fault({ path, delayMs });
    const placing = phone.vizez.placeCall(FRIEND);
    await expectActive({ provisional: true, direction: 'outgoing' });
    // End is pressed only once the slow request has arrived, so that it falls within that request
    // and not before it.
    await eventually(() => expect(phones.times(slow)).toBe(1));
    await phone.vizez.endCall();
    await eventually(() => expect(phone.vizez.activeCall).toBeNull());
    const shown = new Set<unknown>();
    // A call that came back for a moment could slip between two single checks. What is shown is
    // therefore collected every 5 ms, and the set must hold nothing but null in the end.
    const watch = setInterval(() => shown.add(phone.vizez.activeCall), 5);
    expect(await placing).toBeNull();
    await eventually(() => expect(phones.times('/v1/calls/end')).toBe(1));
    await expectFree();
    clearInterval(watch);
    expect([...shown]).toEqual([null]);
    // Counted again now that the phone is free, because a second end request could have followed
    // the first.
    expect(phones.times('/v1/calls/end')).toBe(1);
  });

  test('a call ended while its audio connects is not told as unconfirmed', async () => {
    const { provideVoiceMedia } = device.module;
    let reached = false;
    device.module.provideVoiceMedia = async (...given) => {
      reached = true;
      await new Promise((resolve) => setTimeout(resolve, 300));
      device.module.provideVoiceMedia = provideVoiceMedia;
      return provideVoiceMedia(...given);
    };
    await phones.fault({ path: '/v1/calls/end', delayMs: 300 });
    const placing = phone.vizez.placeCall(FRIEND);
    await eventually(() => expect(reached).toBe(true));
    await phone.vizez.endCall();
    await eventually(() => expect(phone.vizez.activeCall).toBeNull());
    const shown = new Set<unknown>();
    const watch = setInterval(() => {
      // The error is collected along with the call, so that a notice shown for a moment and taken
      // back is caught too.
      shown.add(phone.vizez.activeCall).add(phone.vizez.error);
    }, 5);
    expect(await placing).toBeNull();
    await eventually(() => expect(phones.times('/v1/calls/end')).toBe(1));
    await expectFree();
    clearInterval(watch);
    expect([...shown]).toEqual([null]);
  });

  test.each([['/v1/calls'], ['/v1/calls/room']])(
    'after hanging up while %s takes long, the same number is called at once',
    async (slow) => {
      await phones.turn('/calls/next', { hold: true });
      // The service is still busy with the first call when the second is placed. Both have the
      // same number, so nothing but their ids tells them apart.
      await phones.fault({ path: slow, delayMs: 3000 });
      await phones.fault({ path: '/v1/calls/end', delayMs: 1000 });
      const placing = phone.vizez.placeCall(FRIEND);
      await eventually(() => expect(phones.times(slow)).toBe(1));
      await phone.vizez.endCall();
      expect(await placing).toBeNull();
      await expectFree();
      const { callId } = (await phone.vizez.placeCall(FRIEND))!;
      await expectActive({ id: callId, voiceStatus: 'connected' });
      await eventually(() => expect(phones.times('/v1/calls/end')).toBe(1));
      // Checked after the end request has been sent: it was meant for the first call and must
      // leave the second one connected.
      expect(phone.vizez.activeCall).toMatchObject({ id: callId });
      await phone.vizez.endCall();
      await expectFree();
    },
  );

  test('an End while it rings shows the call as over before the service has answered', async () => {
    const id = await dialFriend();
    // Nor does the service hear that the leg has gone.
    device.offline = true;
    await phones.fault({ path: '/v1/calls/end', delayMs: 2000 });
    // Not awaited, since the test is about what is shown while this is under way.
    void phone.vizez.endCall();
    const over = { id, voiceStatus: 'ended' };
    // The limit of 1500 ms is below the 2000 that the answer takes, so the call must be shown as
    // ended without it.
    await eventually(() => expect(phone.vizez.activeCall).toMatchObject(over), 1500);
    await expectFree();
  });

  test('an end that is lost while the other side still rings is asked for again', async () => {
    const callId = await dialFriend();
    // Nor does the service hear that the leg has gone.
    device.offline = true;
    // With 'before', the request never reaches the service. The call can therefore be cancelled
    // only if the phone asks once more.
    await phones.fault({ path: '/v1/calls/end', lose: 'before' });
    await phone.vizez.endCall();
    // The reason shows that the end request did it, and not that the service gave up on the call
    // for another cause.
    await expectSynced(callId, { status: 'canceled', endReason: 'owner-ended' });
    await expectFree();
  });

  test('a call connects although the answer that admits this phone was lost', async () => {
    // The service has admitted the phone, but the phone does not know. It must still get into the
    // room instead of giving the call up.
    await phones.fault({ path: '/v1/calls/room', lose: 'after' });
    const { callId } = (await phone.vizez.placeCall(FRIEND))!;
    await expectActive({ id: callId, voiceStatus: 'connected' });
    await phone.vizez.endCall();
    await expectFree();
  });

  test('the next call goes out while the read after the last is still open', async () => {
    await phones.fault({ path: '/v1/sync', method: 'GET', delayMs: 6000 });
    for (const calls of [1, 2]) {
      void phone.actions.callContact(FRIEND);
      // The count runs on, 1 after the first call and 2 after the second. The limit of three
      // seconds is half of what the open read takes.
      await eventually(() => expect(phones.times('/v1/calls')).toBe(calls), 3000);
      await expectActive({ status: 'ringing' });
      void phone.vizez.endCall();
      await expectFree();
    }
  });

  test('the next call to the same number is shown in full after a minimized one', async () => {
    await dialFriend();
    phone.workspace.setCallMinimized(true);
    // The wait makes sure that the first call really was minimized; otherwise the check at the end
    // would prove nothing.
    await eventually(() => expect(phone.workspace.callMinimized).toBe(true));
    await phone.vizez.endCall();
    await expectFree();
    await dialFriend();
    // Minimizing belongs to the one call, even though the next goes to the same number.
    expect(phone.workspace.callMinimized).toBe(false);
    await phone.vizez.endCall();
  });

  test('an assistant call needs no phone', async () => {
    const placed = await phone.vizez.placeCall(FRIEND, 'Ask when they open.');
    await expectSynced(placed!.callId, { mode: 'delegate' });
    expect(assistantActivity(synced(placed!.callId)!).title).toBe('Assistant is connecting');
    // The phone is free while the call goes on, because the assistant holds it and no leg rings
    // here.
    await expectFree();
    await loseTouch();
    // Out of touch, the phone can no longer vouch for the state it shows, and marks the call so.
    // The mark must be gone once the record has come in again.
    await expectSynced(placed!.callId, { unverified: true });
    await phones.turn('/calls/hang-up', placed!);
    phones.begin();
    await expectSynced(placed!.callId, { status: 'canceled' });
    expect(synced(placed!.callId)).not.toHaveProperty('unverified');
  });

  test('a direct call whose answer was lost is placed anew once it has ended', async () => {
    const known = phone.vizez.calls.map(({ id }) => id);
    // The answers to two requests are lost, so the placement fails for the owner although the
    // service did make a call.
    await phones.fault({ path: '/v1/calls', lose: 'after', times: 2 });
    await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow();
    // The owner got no id for this call, so it is recognized as the one that was not in the list
    // before.
    const lost = await eventuallyFind(({ id }) => !known.includes(id));
    await phones.turn('/calls/hang-up', { callId: lost });
    await expectSynced(lost, { status: expect.stringMatching(/canceled|failed/) });

    await phones.turn('/calls/next', { hold: true });
    const { callId } = (await phone.vizez.placeCall(FRIEND))!;
    // The same number is dialed again after the lost call has ended, so the phone must not take up
    // that old call.
    expect(callId).not.toBe(lost);
    await pass(6000);
    await expectSynced(callId, { status: 'in-progress' });
    await phones.turn('/calls/hang-up', { callId });
  });

  test('an assistant’s call is not told as failed when only its repeat was refused', async () => {
    await phones.fault({ path: '/v1/calls', lose: 'after' });
    // The first request makes the call and loses its answer; this refusal then meets the repeat.
    // It says nothing about the call that already exists, so the placement has to succeed.
    await phones.fault({ path: '/v1/calls', status: 409 });
    const placed = await phone.vizez.placeCall(FRIEND, 'Ask when they open.');
    await expectSynced(placed!.callId, { objective: 'Ask when they open.' });
    await phones.turn('/calls/hang-up', placed!);
  });

  test.each([
    ['is under way', false],
    ['is over', true],
  ])('an assistant’s call that %s when its lost answer is made up for is one', async (_, over) => {
    const known = phone.vizez.calls.map(({ id }) => id);
    const added = () => phone.vizez.calls.filter(({ id }) => !known.includes(id));
    await phones.fault({ path: '/v1/calls', lose: 'after', times: 2 });
    if (over) await phones.turn('/calls/next', { outcome: 'busy' });
    const first = phone.vizez.placeCall(FRIEND, 'Ask when they open.');
    // Without the sync, the phone cannot find the call in its list and is left with checking
    // whether the service made it.
    await phones.cutOff();
    const checked = { commandsUnderWay: [{ checking: true }] };
    await eventually(() => expect(phone.vizez).toMatchObject(checked));
    // Time for the busy line to end the call while the phone still does not know of it.
    if (over) await pass(10_000);
    phones.begin();
    const placed = (await first)!;
    // The mark may be absent on a call that is under way, which counts as false.
    expect(placed.over ?? false).toBe(over);
    // An array matches only at equal length, so this also rules out that a repeat has made a
    // second call.
    await eventually(() => expect(added()).toMatchObject([{ id: placed.callId }]));
    await phones.turn('/calls/hang-up', placed).catch(() => {});
  });
});

describe('a stranger whom the assistant answers', () => {
  test('hears a reply, and is then taken over', async () => {
    const id = await ring({ answeredBy: 'assistant' });
    await expectSynced(id, { assistantStatus: 'active' });
    await phone.vizez.sendAssistantReply(id, 'Call back later');
    await phone.vizez.requestOwnerTakeover(id);
    // The assistant's call becomes the owner's under the same id; no new call is made.
    await expectActive({ id, participation: 'owner_active', voiceStatus: 'connected' });

    await phone.vizez.endCall();
    await expectSynced(id, { status: 'completed' });
    await expectFree();
  });

  test('is taken over anew after the owner hung up while the audio connected', async () => {
    const id = await ring({ answeredBy: 'assistant' });
    const { provideVoiceMedia } = device.module;
    device.module.provideVoiceMedia = async (...given) => {
      // Restored first, so that the second takeover below connects its audio undisturbed. The
      // owner then hangs up from within the connecting, at the very moment the test is about.
      device.module.provideVoiceMedia = provideVoiceMedia;
      await phone.vizez.endCall();
      return provideVoiceMedia(...given);
    };
    await phone.vizez.requestOwnerTakeover(id);
    // Hanging up in the middle of a takeover gives the call back to the assistant instead of
    // ending it.
    await expectSynced(id, { participation: 'assistant_active' });
    await expectFree();
    await phone.vizez.requestOwnerTakeover(id);
    await expectActive({ id, participation: 'owner_active', voiceStatus: 'connected' });
  });

  test('is taken over, and ends before this phone can hang up', async () => {
    const id = await ring({ answeredBy: 'assistant' });
    await phone.vizez.requestOwnerTakeover(id);
    await expectActive({ id, participation: 'owner_active', voiceStatus: 'connected' });
    const { endVoiceForCall } = device.module;
    // Holds the hang-up back until the leg has ended by itself, so that the device is asked to end
    // a leg that is already over.
    device.module.endVoiceForCall = async (sid) => {
      device.module.endVoiceForCall = endVoiceForCall;
      await eventually(() => expect(device.voiceState().status).toBe('ended'));
      return endVoiceForCall(sid);
    };
    await phone.vizez.endCall();
    await expectFree();
  });

  test.each([
    ['/v1/calls/takeover', 409, 0],
    ['/v1/calls/takeover', 502, 1],
    ['/v1/calls/room', 409, 1],
  ])('stays with it when %s is answered %i; leaves: %i', async (path, status, leaves) => {
    const id = await ring({ answeredBy: 'assistant' });
    await phones.fault({ path, status });
    await expect(phone.vizez.requestOwnerTakeover(id)).rejects.toMatchObject({ status });
    // A 409 from the takeover means that the owner never got in, so there is nothing to leave.
    // After a 502 it may have taken effect, and when the room refuses it has, so the phone leaves
    // once.
    expect(phones.times('/v1/calls/leave')).toBe(leaves);
    await expectSynced(id, { participation: 'assistant_active' });

    // The earlier refusal must not stand in the way of another try.
    await phone.vizez.requestOwnerTakeover(id);
    await expectActive({ id, voiceStatus: 'connected' });
  });

  test.each([true, false])(
    'is taken over although the answer was lost; in a room: %s',
    async (room) => {
      const id = await ring({ answeredBy: 'assistant', room });
      await expectSynced(id, { assistantStatus: 'active' });
      await phones.fault({ path: '/v1/calls/takeover', lose: 'after' });
      await phone.vizez.requestOwnerTakeover(id);
      // In a room this phone connects by itself. Without one the takeover arrives as a ring, which
      // the owner still has to answer.
      await expectActive({ id, voiceStatus: room ? 'connected' : 'incoming' });
    },
  );

  test('is taken over by the same request when its answer was lost twice', async () => {
    const id = await ring({ answeredBy: 'assistant' });
    await phones.fault({ path: '/v1/calls/takeover', lose: 'after', times: 2 });
    // The leave that follows the failed takeover is lost too, so the service goes on counting the
    // owner as taking over. The next request has to fit in with that.
    await phones.fault({ path: '/v1/calls/leave', lose: 'before' });
    await expect(phone.vizez.requestOwnerTakeover(id)).rejects.toThrow();
    await phone.vizez.requestOwnerTakeover(id);
    await expectActive({ id, voiceStatus: 'connected' });
  });

  test('rings anew when a takeover was declined whose answer had been lost', async () => {
    const id = await ring({ answeredBy: 'assistant', room: false });
    await expectSynced(id, { assistantStatus: 'active' });
    await phones.fault({ path: '/v1/calls/takeover', lose: 'after', times: 2 });
    await expect(phone.vizez.requestOwnerTakeover(id)).rejects.toThrow();
    // The request failed for the owner, but the service acted on it, so the phone rings all the
    // same.
    await expectActive({ id, voiceStatus: 'incoming' });
    await phone.vizez.endCall();
    await expectSynced(id, { participation: 'assistant_active' });

    // The takeover before was declined, so this has to count as a new one. Taken for a repeat of
    // the old, it would not ring.
    await phone.vizez.requestOwnerTakeover(id);
    await expectActive({ id, voiceStatus: 'incoming' });
  });

  async function invited(wish: object, rings: boolean) {
    const callId = await ring({ answeredBy: 'assistant', ...wish });
    await phones.turn('/calls/invite', { callId, ring: rings });
    await expectSynced(callId, { assistance: { phase: 'inviting' } });
    if (rings) await expectActive({ id: callId, voiceStatus: 'incoming' });
    // Read once, when the invitation has been synced. `respond` keeps this request and revision
    // for later answers too, as a view would that has not been drawn again.
    const { requests, revision } = synced(callId)!.assistance!;
    const respond = (action: 'listen' | 'join' | 'handle', guard?: () => void) =>
      phone.vizez.respondCallJoin(callId, requests[0]!.id, action, revision, guard);
    return { callId, respond };
  }

  test('can be listened to on a carrier call, which goes on when the owner leaves', async () => {
    const { callId, respond } = await invited({ room: false }, true);
    await respond('listen');
    await expectActive({ voiceStatus: 'connected', assistance: { phase: 'listening' } });
    await phone.vizez.endCall();
    // The owner only listened, so leaving ends the owner's leg and not the call.
    await expectSynced(callId, { status: 'in-progress', assistance: { phase: 'assistant' } });
    await expectFree();
  });

  test('is joined on a carrier call although the first answer was lost', async () => {
    const { callId, respond } = await invited({ room: false }, true);
    await phones.fault({ path: '/v1/calls/join', lose: 'after' });
    await respond('join');
    await expectActive({ id: callId, voiceStatus: 'connected' });
  });

  test.each([
    ['not now', false, 'listen', 'ended'],
    ['not now', true, undefined, 'ended'],
    ['join', true, undefined, 'connected'],
  ] as const)(
    'out of touch, "%s" is an act of the device; in a room: %s',
    async (answer, room, first, status) => {
      const { respond } = await invited({ room }, true);
      // In the first case the owner already listens when the connection is lost, so "not now" has
      // to end a connected leg and not just a ring.
      if (first) await respond(first);
      if (first) await expectActive({ voiceStatus: 'connected' });
      await loseTouch();
      await respond(answer === 'join' ? 'join' : 'handle');
      // Asked of the device, because the record cannot follow while the sync is cut off.
      await eventually(() => expect(device.voiceState().status).toBe(status));
    },
  );

  test.each([true, false])('is joined in its room; the phone rang: %s', async (rings) => {
    const { callId, respond } = await invited({}, rings);
    // In a room the invitation can be joined but not listened to. The refusal must leave the
    // invitation open for the join that follows.
    await expect(respond('listen')).rejects.toThrow('not available on this call yet');
    await respond('join');
    // Joining goes through an introduction first; the owner becomes active only after two more
    // seconds of the call.
    await expectActive({ id: callId, assistance: { phase: 'introducing' } });
    await pass(2000);
    await expectActive({ participation: 'owner_active', voiceStatus: 'connected' });
    // If the phone rang, joining answers that ring and needs no request of its own. Otherwise the
    // service is asked once.
    expect(phones.times('/v1/calls/join')).toBe(rings ? 0 : 1);
  });

  test('is not heard here when joining is called off before the audio connects', async () => {
    const { callId, respond } = await invited({}, false);
    const onceAdmitted = () => {
      // Lets the join pass until the room has been asked for and throws from then on, so the
      // calling off falls between being admitted and the audio.
      if (phones.times('/v1/calls/room') > 0) throw new Error('Called off.');
    };
    await expect(respond('join', onceAdmitted)).rejects.toThrow('Called off.');
    expect(device.voiceState()).not.toMatchObject({ sid: callId });
  });

  test('stays with it while the owner can’t be heard, and nothing is asked of the service', async () => {
    const { callId, respond } = await invited({}, false);
    device.microphone = 'blocked';
    const refusal = 'Allow microphone access in Settings.';
    await expect(phone.vizez.requestOwnerTakeover(callId)).rejects.toThrow(refusal);
    await expect(respond('join')).rejects.toThrow(refusal);
    // The microphone is checked before either request, so the assistant is not disturbed by an
    // owner who could not be heard.
    expect(phones.times('/v1/calls/takeover') + phones.times('/v1/calls/join')).toBe(0);

    // Not blocked but not yet asked for: here the phone may prompt, and it goes on once the
    // microphone is granted.
    device.microphone = 'undetermined';
    await phone.vizez.requestOwnerTakeover(callId);
    await expectActive({ id: callId, voiceStatus: 'connected' });
    expect(device.microphone).toBe('granted');
  });

  test.each([true, false])('stays with it during another call; in a room: %s', async (room) => {
    const own = await answerFriend();
    const { callId, respond } = await invited({ room }, false);
    const refusal = 'End your current call first.';
    await expect(respond('join')).rejects.toThrow(refusal);
    await expect(phone.vizez.requestOwnerTakeover(callId)).rejects.toThrow(refusal);
    // Both are refused on the phone itself, so the service never hears of them.
    expect(phones.times('/v1/calls/join') + phones.times('/v1/calls/takeover')).toBe(0);

    await phones.turn('/calls/hang-up', { callId: own });
    await expectFree();
    // The invitation outlasts the other call, and the answer prepared before that call ended is
    // still accepted.
    await respond('join');
    await expectActive({ id: callId });
  });

  test.each([true, false])('stays with it after "Not now"; in a room: %s', async (room) => {
    const { callId, respond } = await invited({ room }, true);
    await respond('handle');
    await expectSynced(callId, { status: 'in-progress', assistance: { phase: 'assistant' } });
    await expectFree();
  });

  test('is seen to stay with it after "Not now" while the read after that is still open', async () => {
    const { callId, respond } = await invited({}, false);
    await phones.turn('/streams/mute', { muted: true });
    await phones.fault({ path: '/v1/sync', method: 'GET', delayMs: 6000, times: 3 });
    void respond('handle');
    const phase = () => synced(callId)?.assistance?.phase;
    // Three seconds against reads of six, with the streams silent: the phase has to change on the
    // strength of the answer alone.
    await eventually(() => expect(phase()).toBe('assistant'), 3000);
    await phones.turn('/streams/mute', { muted: false });
  });

  test.each([true, false])(
    'can still be taken over once the owner has missed its request; in a room: %s',
    async (room) => {
      const id = await ring({ answeredBy: 'assistant', ask: true, room });
      await pass(8000);
      await expectActive({ id, voiceStatus: 'incoming' });
      // Long enough for the ring to end unanswered, which leaves the stranger with the assistant.
      await pass(38_000);
      await expectFree();
      await eventually(() => expect(canJoinAssistant(synced(id)!)).toBe(true));
      await phone.vizez.requestOwnerTakeover(id);
      await expectActive({ id, voiceStatus: room ? 'connected' : 'incoming' });
    },
  );
});

test('a call moves here from another device, which keeps it while audio fails here', async () => {
  const id = await ring({ from: FRIEND, known: true, answeredBy: 'another device' });
  // Kept in order to check later that the failed move left the audio where it was.
  const elsewhere = synced(id)!.ownerAudio!.deviceId;
  device.microphone = 'blocked';
  await expect(phone.vizez.moveCallHere(id)).rejects.toThrow('Allow microphone access');
  // A blocked microphone is found out before the other device is asked to give up anything.
  expect(phones.times('/v1/calls/move')).toBe(0);

  device.microphone = 'granted';
  device.audioFails = true;
  await expect(phone.vizez.moveCallHere(id)).rejects.toThrow('Your other device keeps the call.');
  // This time the move had begun when the audio failed, so it has to be taken back.
  expect(phones.times('/v1/calls/move/cancel')).toBe(1);
  await expectSynced(id, { status: 'in-progress', ownerAudio: { deviceId: elsewhere } });
  // The failure has left a notice, whose wording was checked on the rejection above, so any text
  // will do here.
  await expectFree(expect.any(String));
  // It was only the leg on this phone that failed. The call goes on elsewhere and must not be
  // shown as dropped.
  expect(synced(id)).not.toHaveProperty('dropped');

  device.audioFails = false;
  await phone.vizez.moveCallHere(id);
  await expectActive({ id, voiceStatus: 'connected' });
  await expectSynced(id, { ownerAudio: { deviceId: await phones.api.getDeviceId() } });
});

test('a call moves here although the first and the last answer were lost', async () => {
  const id = await ring({ from: FRIEND, known: true, answeredBy: 'another device' });
  const path = '/v1/calls/move/confirm';
  await phones.fault({ path: '/v1/calls/move', lose: 'after' });
  // The delay of 1 ms does no harm and only uses up the first confirmation, so that the loss set
  // next strikes the following one.
  await phones.fault({ path, delayMs: 1 });
  await phones.fault({ path, lose: 'after' });
  await phone.vizez.moveCallHere(id);
  // A lost answer is not a refusal. Cancelling here would take back a move that the service has
  // already made.
  expect(phones.times('/v1/calls/move/cancel')).toBe(0);
  await expectActive({ id, voiceStatus: 'connected' });
});

test.each([
  ['moved here', 'another device', 'moveCallHere', '/v1/calls/move', '/v1/calls/move/cancel'],
  ['taken over', 'assistant', 'requestOwnerTakeover', '/v1/calls/takeover', '/v1/calls/leave'],
] as const)(
  'a call that is %s while the account is left connects no audio, and waits for none',
  async (_, answeredBy, enter, path, undo) => {
    const id = await ring({ from: FRIEND, known: true, answeredBy });
    // Two seconds in which the account can be left while the request is still open.
    await phones.fault({ path, delayMs: 2000 });
    const entering = phone.vizez[enter](id);
    await eventually(() => expect(phones.times(path)).toBe(1));
    phone.close();
    // Opened without waiting, so that the next account starts while the old request is still being
    // given up.
    const next = phones.open('jonas');
    await expect(entering).rejects.toThrow('Your account changed.');
    await next;
    expect(device.voiceState()).not.toMatchObject({ sid: id });
    // The service may have carried out the request for the account that was left, so it has to be
    // undone once.
    expect(phones.times(undo)).toBe(1);
  },
);

describe('ending', () => {
  test('that the service cannot confirm is tried again, then told, until the call is over', async () => {
    const id = await answerFriend();
    // Otherwise the service could learn from the lost leg that the call is over, without an end
    // request.
    device.offline = true;
    // Zero lets the phone repeat at once, so the test does not have to sit through its pause.
    const headers = { 'Retry-After': '0' };
    await phones.fault({ path: '/v1/calls/end', status: 503, headers, times: 2 });
    await phone.vizez.endCall();
    await expectFree(expect.stringContaining(UNCONFIRMED));
    expect(phones.times('/v1/calls/end')).toBe(2);

    await phones.turn('/calls/hang-up', { callId: id });
    // The notice goes by itself once the record says that the call is over.
    await expectFree();
  });

  test.each([
    ['here', () => phone.vizez.endCall()],
    ['by the other side', (callId: string) => phones.turn('/calls/hang-up', { callId })],
  ])('%s is seen at once while an older read is still open', async (_, end) => {
    const id = await answerFriend();
    await phones.turn('/streams/mute', { muted: true });
    const reads = phones.times('/v1/sync');
    await phones.fault({ path: '/v1/sync', method: 'GET', delayMs: 12_000 });
    // Makes sure the slow read has started before the call ends. Its answer is then older than the
    // end, and the phone may not wait for it.
    await eventually(() => expect(phones.times('/v1/sync')).toBeGreaterThan(reads));
    await end(id);
    await eventually(() => expect(synced(id)?.status).toBe('completed'), 3000);
    await phones.turn('/streams/mute', { muted: false });
  });

  test.each([
    ['is sent', 0, 'completed', null],
    ['is told as unconfirmed', 2, 'in-progress', expect.stringContaining(UNCONFIRMED)],
  ])('%s while the sync is out of touch', async (_, lost, status, notice) => {
    const id = await answerFriend();
    device.offline = true;
    await loseTouch();
    // With zero the fault strikes no request, so the one end request gets through. With two, the
    // first and its repeat are both lost.
    await phones.fault({ path: '/v1/calls/end', lose: 'before', times: lost });
    await phone.vizez.endCall();
    // At least one request is sent in either case: max(0, 1) is 1 and max(2, 1) is 2.
    await eventually(() => expect(phones.times('/v1/calls/end')).toBe(Math.max(lost, 1)));
    phones.begin();
    await expectFree(notice);
    await expectSynced(id, { status });
  });

  test('a leg that outlives its call is hung up', async () => {
    const id = await ring({ from: FRIEND, known: true, answeredBy: 'another device' });
    // Puts a leg of the same call on this device although another device holds the call. When the
    // call ends, nobody hangs up here, so the phone has to do it.
    device.ring({ sid: id });
    await expectActive({ id });
    await phones.turn('/calls/hang-up', { callId: id });
    await expectFree();
  });

  test('a call that Android keeps blocks the next until it is ended here', async () => {
    await answerFriend();
    device.keepsSystemCall = true;
    await phone.vizez.endCall();
    // The leg is over but Android still lists the call. That is shown as a failed cleanup, and it
    // blocks a new call until it is tried again with success.
    await eventually(() => expect(phone.vizez.systemCallCleanup).toBe('failed'));
    await expect(phone.vizez.placeCall(FRIEND)).rejects.toThrow('End your current call first.');
    device.keepsSystemCall = false;
    await phone.vizez.retrySystemCallEnd();
    await expectFree();
  });
});

describe('a phone whose view Android has ended', () => {
  // Only the phone object goes. The simulated device keeps its call meanwhile, and the new phone
  // has to find its way back from that.
  const reopen = async () => {
    phone.close();
    await new Promise((resolve) => setTimeout(resolve, 300));
    phone = await phones.open();
  };

  test.each([
    ['answered', answerFriend],
    [
      'placed',
      async () => {
        const id = await dialFriend();
        await pass(3000);
        await expectActive({ id, status: 'in-progress', voiceStatus: 'connected' });
        return id;
      },
    ],
  ])('keeps the call that was %s, with its clock, and can end it', async (_, call) => {
    const id = await call();
    const clock = () => callClockTiming(phone.vizez.activeCall!).startedAt;
    const began = clock();
    await reopen();
    await expectActive({ id, status: 'in-progress', voiceStatus: 'connected' });
    // The new view must take the start from the call itself. Counting from its own opening would
    // set the clock back.
    expect(clock()).toBe(began);

    await phone.vizez.muteCall();
    await phone.vizez.speakerCall();
    await phone.vizez.sendDigit('4');
    await expectActive({ muted: true, voiceAudio: { current: { type: 'speaker' } } });
    await phone.vizez.endCall();
    await expectSynced(id, { status: 'completed', endedByLabel: 'You' });
    await expectFree();
  });

  test('rings on, and is answered by the next', async () => {
    const id = await ring({ from: FRIEND, known: true });
    await expectActive({ id, voiceStatus: 'incoming' });
    await reopen();
    await expectActive({ id, voiceStatus: 'incoming' });
    await phone.vizez.answerCall();
    await expectActive({ id, status: 'in-progress', voiceStatus: 'connected' });
    await phone.vizez.endCall();
    await expectFree();
  });

  test.each([['/v1/calls'], ['/v1/calls/room']])(
    'goes on placing a call while %s is answered',
    async (slow) => {
      await phones.turn('/calls/next', { hold: true });
      await phones.fault({ path: slow, delayMs: 1500 });
      // This promise belongs to the view that is about to be closed, so its outcome is ignored.
      // The next view is the one to be watched.
      void phone.vizez.placeCall(FRIEND).catch(() => {});
      await eventually(() => expect(phones.times(slow)).toBe(1));
      await reopen();
      const placed = { direction: 'outgoing', destination: FRIEND };
      // Seen first as provisional, so it is certain that the new view took the call over before
      // the service had answered.
      await expectActive({ ...placed, provisional: true });
      await expectActive({ ...placed, status: 'ringing', voiceStatus: 'ringing' });
      const { id } = phone.vizez.activeCall!;
      await phone.vizez.endCall();
      await expectSynced(id, { status: 'canceled' });
      await expectFree();
    },
  );

  test('ends the call that is still being placed', async () => {
    // Three seconds are enough to close the view, open the next and press End before the answer
    // comes.
    await phones.fault({ path: '/v1/calls', delayMs: 3000 });
    void phone.vizez.placeCall(FRIEND).catch(() => {});
    await eventually(() => expect(phones.times('/v1/calls')).toBe(1));
    await reopen();
    await expectActive({ provisional: true, direction: 'outgoing' });
    await phone.vizez.endCall();
    await expectFree();
    // The end can be sent only once the service has made the call, so it is awaited after the
    // phone is already free.
    await eventually(() => expect(phones.times('/v1/calls/end')).toBe(1));
    expect(await eventuallyFind(({ status }) => status === 'canceled')).toBeTruthy();
    await dialFriend();
    await phone.vizez.endCall();
  });

  test('can call although the microphone’s prompt went with the view', async () => {
    device.microphone = 'undetermined';
    // A prompt that never closes, for this one time only. The next view asks again and gets the
    // device's real prompt.
    const prompt = jest.spyOn(device, 'prompt').mockReturnValueOnce(new Promise(() => {}));
    // Not awaited, because with the prompt left open this may never settle.
    void phone.vizez.placeCall(FRIEND);
    await eventually(() => expect(prompt).toHaveBeenCalled());
    await reopen();
    await dialFriend();
    await phone.vizez.endCall();
    await expectFree();
    prompt.mockRestore();
  });

  test('goes on taking a call over', async () => {
    const id = await ring({ answeredBy: 'assistant' });
    await phones.fault({ path: '/v1/calls/takeover', delayMs: 1500 });
    void phone.vizez.requestOwnerTakeover(id).catch(() => {});
    await eventually(() => expect(phones.times('/v1/calls/takeover')).toBe(1));
    // The takeover is still unanswered here, so it has to be finished without the view that began
    // it.
    await reopen();
    await expectActive({ id, participation: 'owner_active', voiceStatus: 'connected' });
    await phone.vizez.endCall();
    await expectFree();
  });

  test('still rings an hour later, and the next view shows who calls', async () => {
    phone.close();
    await pass(3_600_000);
    // `ring` cannot be used, as it waits for the call to appear in an open phone, and there is
    // none.
    const { id } = (await phones.turn('/calls/ring', {
      from: FRIEND,
      known: true,
      hold: true,
    })) as SyncedCall;
    // With no view open, the device is the only place where the ring can be seen.
    await eventually(() =>
      expect(device.voiceState()).toMatchObject({ status: 'incoming', sid: id }),
    );
    phone = await phones.open();
    await expectActive({ id, voiceStatus: 'incoming' });
    await phone.vizez.endCall();
    await expectFree();
  });

  test('shows a call as dropped that was lost meanwhile, without a banner', async () => {
    const id = await answerFriend();
    phone.close();
    // Lost between two views, so neither saw it happen; the next one has to learn of it from what
    // was kept.
    device.drop('The network is gone.');
    phone = await phones.open();
    await expectSynced(id, { status: 'in-progress', dropped: { lostConnection: true } });
    await expectFree();
  });

  test('is not told once more why a call failed', async () => {
    device.audioFails = true;
    await phone.vizez.placeCall(FRIEND);
    const error = 'The call’s audio could not be connected.';
    await eventually(() => expect(phone.vizez.error).toBe(error));
    await expectFree(error);
    device.audioFails = false;
    await reopen();
    // A repeated notice would need a moment to appear. Checked at once, the error would be null in
    // any case.
    await new Promise((resolve) => setTimeout(resolve, 100));
    expect(phone.vizez.error).toBeNull();
  });

  test('leaves its call to nobody else who signs in', async () => {
    await answerFriend();
    phone.close();
    phone = await phones.open('jonas');
    // The new account must see neither the call nor anything left over from it.
    await expectFree();
    // Opening another account has to enrol the device anew, for that account's session.
    await expectReachable();
  });
});

describe('signing out', () => {
  test('is refused during a call, and afterwards takes the device off the service', async () => {
    await answerFriend();
    await expect(phone.vizez.signOut()).rejects.toThrow(
      'End your current call before signing out.',
    );
    // Signing out other devices is held back during a call too, with a reason of its own.
    await expect(phone.vizez.signOutOtherDevices()).rejects.toThrow('changing signed-in devices');
    await phone.vizez.endCall();
    await expectFree();

    phones.begin();
    await phone.vizez.signOut();
    expect(phones.times('/v1/contacts/screening')).toBe(1);
    expect(device.voiceState()).toMatchObject({ registered: false });
  });

  test('is stopped by a call that rings meanwhile, whose end is still heard', async () => {
    // Keeps the sign-out under way long enough for a call to come in between.
    await phones.fault({ path: '/v1/contacts/screening', delayMs: 200 });
    const signingOut = phone.vizez.signOut();
    // The device has already been taken off when the ring comes, so this is a late call that was
    // on its way before.
    await expectUnregistered();
    device.ring({ sid: 'late' });
    await expect(signingOut).rejects.toThrow('End your current call before signing out.');
    await expectActive({ voiceStatus: 'incoming' });
    device.drop();
    // Signing out was called off halfway, yet the phone must still listen to the device; otherwise
    // the call would stay on show after its leg has gone.
    await expectFree();
  });
});
