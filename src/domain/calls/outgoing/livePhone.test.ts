import type { MessageRecord } from '../../messaging/messageRecord';
import type { LiveCallRecord } from '../callRecord';
import { defaultCallRecordingSettings } from '../callRecordingSettings';
import { LiveError, makeLiveVizez } from './livePhone';
import type {
  CallRoomPort,
  LivePhoneProviders,
  LivePhoneStore,
  RequestClaim,
  UsageAdmission,
} from './livePhonePorts';

const line = { id: 'line-1', number: '+12135550100', country: 'US', voice: true, sms: true };
/**
 * Neither voice nor SMS, so that one line serves the refusals of both calls and texts.
 */
const muteLine = { ...line, id: 'line-2', voice: false, sms: false };
const peer = '+12133734253';

/**
 * The destination is written without "+" and with punctuation, so a created call also shows that
 * the number was normalized to `peer`.
 */
const call = { requestId: 'request-1', lineId: 'line-1', destination: '(213) 373-4253' };
const delegated = { ...call, objective: ' Book a table. ' };
const text = { requestId: 'request-1', lineId: 'line-1', to: peer, text: ' Hello ' };
const unconfirmed = 'The carrier outcome is not confirmed. Check activity before trying again.';
const revoked = 'This API key was revoked before the request reached the carrier.';

/** An account whose carrier takes everything, unless a test says otherwise. */
function account(
  changes: Partial<LivePhoneProviders> & {
    rooms?: Partial<CallRoomPort>;
    admission?: UsageAdmission;
    recordingMode?: 'all' | 'none';
  } = {},
) {
  // What is left in `carrier` goes over the default providers, so a test can also pass `undefined`
  // to take a provider away.
  const { rooms, admission, recordingMode = 'all', ...carrier } = changes;
  const calls = new Map<string, LiveCallRecord>();
  const messages = new Map<string, MessageRecord>();
  const fingerprints = new Map<string, string>();

  // The first claim of an id stores the record and its fingerprint; a later one changes nothing
  // and gets both back. Calls and texts share the fingerprints, which is why a test that creates
  // one of each gives the text an id of its own.
  function claim(
    id: string,
    kind: 'call' | 'message',
    fingerprint: string,
    record: LiveCallRecord | MessageRecord,
  ): RequestClaim<never> {
    const records = (kind === 'call' ? calls : messages) as Map<string, typeof record>;
    const fresh = !fingerprints.has(id);
    if (fresh) {
      fingerprints.set(id, fingerprint);
      records.set(id, record);
    }
    // Read after the write above, so a fresh claim returns its own record and a repeated one the
    // record as it stands by now, including what the dispatch has written since.
    return { fresh, value: records.get(id) as never, fingerprint: fingerprints.get(id) };
  }

  const store: LivePhoneStore = {
    calls: () => [...calls.values()],
    putCall: (stored) => calls.set(stored.id, stored),
    message: (id) => messages.get(id),
    messages: () => [...messages.values()],
    putMessage: (stored) => messages.set(stored.id, stored),
    smsReplyConsent: () => undefined,
    claim,
  };
  const providers = {
    lines: jest.fn(async () => [line, muteLine]),
    delegate: jest.fn(async () => ({ sid: 'sid-1', status: 'queued' })),
    send: jest.fn(async () => ({ sid: 'sid-1', status: 'queued' })),
    smsRoute: async () => 'on-net' as const,
    ...carrier,
  };
  // The clock stands still at 5,000, which shows up as `createdAt`. The hard limit is left
  // `undefined` so that the default applies, and without `rooms` the calls run on the carrier leg.
  const phone = makeLiveVizez(
    store,
    providers,
    () => 5_000,
    () => ({ ...defaultCallRecordingSettings, mode: recordingMode }),
    undefined,
    rooms && { reserve: (reserved) => reserved, dispatch: async (placed) => placed, ...rooms },
    admission,
  );
  return { phone, providers, calls, messages };
}

/**
 * Matches by status and message and ignores other fields, so a refusal may carry more, such as
 * `unsent`, unless a test asks for it through `more`.
 */
const refused = (status: number, message: string, more: object = {}) =>
  expect.objectContaining({ status, message, ...more });
/**
 * Rejects the way a carrier client does, with an error that carries the given fields. With no
 * fields it stands for a failure that says nothing about what the carrier did.
 */
const failing = (fields: object) => async () => {
  throw Object.assign(new Error('carrier'), fields);
};

describe('creating a call', () => {
  // The five minutes asked for do not shorten a direct call: the record keeps the default of
  // 14,400 seconds. The assistant's call in the next test does turn its 60 minutes into 3,600.
  test('a direct call waits for the owner’s device', async () => {
    const { phone, providers, calls } = account();
    const created = await phone.createCall({ ...call, maxDurationMinutes: 5 });
    expect(created).toEqual({
      id: 'request-1',
      provider: 'telnyx',
      lineId: 'line-1',
      destination: peer,
      name: peer,
      direction: 'outgoing',
      mode: 'direct',
      status: 'awaiting-client',
      createdAt: 5_000,
      durationSeconds: 0,
      maxDurationSeconds: 14_400,
      summary: '',
      transcript: '',
      capture: true,
      recordAudio: true,
      audioRetention: 'keep',
    });
    expect(calls.get('request-1')).toEqual(created);
    expect(providers.delegate).not.toHaveBeenCalled();
  });

  test('the assistant’s call goes to the carrier once, however often it is asked for', async () => {
    const admission = jest.fn(async () => undefined);
    const { phone, providers } = account({ admission });
    const created = await phone.createCall({ ...delegated, maxDurationMinutes: 60 });
    expect(created).toMatchObject({
      mode: 'delegate',
      objective: 'Book a table.',
      maxDurationSeconds: 3_600,
      providerSid: 'sid-1',
      status: 'queued',
    });
    // The very same object, since the repeated claim returns what the dispatch stored, not a copy
    // built from the second request.
    expect(await phone.createCall({ ...delegated, maxDurationMinutes: 60 })).toBe(created);
    expect(providers.delegate).toHaveBeenCalledTimes(1);
    expect(admission).toHaveBeenCalledTimes(1);
    // Admission sees the resolved number and the trimmed objective. The recording does not appear
    // in the fingerprint, because the request did not ask for one, even though the settings turn
    // it on.
    expect(admission).toHaveBeenCalledWith({
      operation: 'call',
      destination: peer,
      requestId: 'request-1',
      fingerprint: JSON.stringify([
        'line-1',
        peer,
        'delegate',
        'Book a table.',
        true,
        'max-minutes:60',
      ]),
    });
  });

  // The objective is part of the fingerprint, so the same id with another brief is a conflict, not
  // a repetition. The carrier has still been reached just once, by the first request.
  test('another request cannot take over a request id', async () => {
    const { phone, providers } = account();
    await phone.createCall(delegated);
    await expect(phone.createCall({ ...delegated, objective: 'Cancel it.' })).rejects.toEqual(
      refused(409, 'This request ID already belongs to a different request.'),
    );
    expect(providers.delegate).toHaveBeenCalledTimes(1);
  });

  const cellular = { ownerDelivery: 'cellular' };
  const key = { id: 'key-1', working: () => true };
  const ownCalls = 'Call through your cell is available for your own Zandle calls.';
  // In the order they are tested; each case also breaks rules that come later.
  test.each([
    [{ requestId: 'short' }, undefined, 400, 'Provide a valid number and call request.'],
    [{ objective: null }, undefined, 400, 'Provide a valid number and call request.'],
    [cellular, key, 403, 'Sign in to call through your cell.'],
    [{ objective: ' ' }, key, 400, 'API keys start assistant calls. Include an objective.'],
    [{ ...cellular, objective: 'x', lineId: 'x' }, undefined, 400, ownCalls],
    [{ ...cellular, lineId: 'x' }, undefined, 400, ownCalls],
    [
      { lineId: 'line-2', destination: '911' },
      undefined,
      403,
      'Select one of your voice-capable numbers.',
    ],
    [
      { channelId: 'wa', objective: 'x', destination: '911' },
      undefined,
      403,
      'WhatsApp calls require a signed-in person calling directly.',
    ],
    [{ channelId: 'wa' }, undefined, 403, 'This calling channel is unavailable.'],
    [
      { destination: '+19002345678', objective: ' ' },
      undefined,
      403,
      'Calls to premium-rate or shared-cost numbers are not supported.',
    ],
    [
      { objective: ' ', recordAudio: true, capture: false },
      undefined,
      400,
      'Describe what the assistant should ask.',
    ],
    [
      { recordAudio: true, capture: false },
      undefined,
      400,
      'Turn on transcription before saving a call recording.',
    ],
  ])('%j is refused', async (changes, apiKey, status, message) => {
    // These refusals come before the id is claimed. Nothing is stored, and a corrected request may
    // use the same id.
    const { phone, calls } = account();
    await expect(phone.createCall({ ...call, ...changes }, apiKey)).rejects.toEqual(
      refused(status, message),
    );
    expect(calls.size).toBe(0);
  });

  // In the table above, 911 loses to the earlier checks of the line and the channel. Here nothing
  // comes before it, and the error is told apart by its tag.
  test('an emergency number is answered as one', async () => {
    await expect(account().phone.createCall({ ...call, destination: '911' })).rejects.toMatchObject(
      { _tag: 'EmergencyCallUnsupported' },
    );
  });

  // Without the recording policy a request can turn recording off but not on: with settings
  // "none", `recordAudio: true` still gives false. With the policy the request's choice wins, and
  // the settings decide if it makes none. Without capture there is no audio in either case.
  test.each<['all' | 'none', object, boolean]>([
    ['all', {}, true],
    ['none', {}, false],
    ['none', { recordAudio: true }, false],
    ['none', { recordAudio: true, recordingPolicy: 1 }, true],
    ['all', { recordAudio: false }, false],
    ['all', { recordAudio: false, recordingPolicy: 1 }, false],
    ['all', { recordingPolicy: 1 }, true],
    ['all', { capture: false }, false],
    ['all', { capture: false, recordingPolicy: 1 }, false],
  ])('settings "%s" with %j record the audio: %s', async (recordingMode, choice, recordAudio) => {
    const created = await account({ recordingMode }).phone.createCall({ ...call, ...choice });
    expect(created.recordAudio).toBe(recordAudio);
    // The retention key is left out altogether when no audio is kept, not set to `undefined`.
    expect('audioRetention' in created).toBe(recordAudio);
  });

  test('an API key has no say in the recording', async () => {
    // From a signed-in person the same choice would turn the recording off, as the table above
    // shows. With a key the settings "all" stand. The objective is needed because a key cannot
    // start a direct call.
    const asked = { ...delegated, recordAudio: false, recordingPolicy: 1 };
    const created = await account().phone.createCall(asked, key);
    expect(created).toMatchObject({ recordAudio: true, createdByApiKey: 'key-1' });
  });
});

describe('what the carrier answers', () => {
  // A 4xx status means the carrier refused, so the record is "failed". A 5xx status or a lost
  // connection leaves open whether the carrier acted, so the record is "uncertain" and asks the
  // reader to check before trying again.
  test.each([
    [
      { status: 422, code: 40301 },
      'failed',
      "Not delivered: texting this number isn't supported (40301)",
    ],
    [{ status: 422, code: 'D17' }, 'failed', 'Carrier rejected this request (D17).'],
    [{ status: 400 }, 'failed', 'Carrier rejected this request.'],
    [{ status: 503 }, 'uncertain', unconfirmed],
    [{ code: 'ECONNRESET' }, 'uncertain', unconfirmed],
  ])('%j leaves a call and a text %s', async (failure, status, error) => {
    const { phone } = account({ delegate: failing(failure), send: failing(failure) });
    // The request itself succeeds here: a refusal by the carrier is told in the record and not
    // thrown.
    expect(await phone.createCall(delegated)).toMatchObject({ status, error });
    expect(await phone.sendMessage({ ...text, requestId: 'request-2' })).toMatchObject({
      status,
      error,
    });
  });

  test('never undoes what was written meanwhile', async () => {
    const { phone, calls, messages } = account({
      delegate: async ({ id }) => {
        calls.set(id, { ...calls.get(id)!, clientSid: 'leg', participation: 'owner_requested' });
        return { sid: 'sid-1', status: 'ringing' };
      },
      send: async ({ id }) => {
        messages.set(id, { ...messages.get(id)!, senderLabel: 'Maya' });
        return { sid: 'sid-2', status: 'sent' };
      },
    });
    expect(await phone.createCall(delegated)).toMatchObject({
      status: 'ringing',
      providerSid: 'sid-1',
      clientSid: 'leg',
      participation: 'owner_requested',
    });
    const sent = await phone.sendMessage({ ...text, requestId: 'request-2' });
    expect(sent).toMatchObject({ status: 'sent', providerSid: 'sid-2', senderLabel: 'Maya' });
    expect(messages.get('request-2')).toBe(sent);
  });

  // Once the status has left "dispatching", the carrier's answer is dropped, be it a receipt or an
  // error. The lost connection would otherwise turn a delivered text into an uncertain one.
  test('comes too late for a status event that was faster', async () => {
    const { phone, calls, messages } = account({
      delegate: async ({ id }) => {
        calls.set(id, { ...calls.get(id)!, status: 'in-progress' });
        return { sid: 'sid-1', status: 'queued' };
      },
      send: async ({ id }) => {
        messages.set(id, { ...messages.get(id)!, status: 'delivered' });
        throw new Error('connection lost');
      },
    });
    expect((await phone.createCall(delegated)).status).toBe('in-progress');
    const sent = await phone.sendMessage({ ...text, requestId: 'request-2' });
    expect(sent.status).toBe('delivered');
  });
});

describe('calls through rooms', () => {
  // `ownerDelivery` is accepted here because the account has rooms; without them the same request
  // is refused with 400. The answer is what `dispatch` returned, while the store holds the call as
  // it was reserved.
  test('are reserved, then dispatched in the form the requester gets', async () => {
    const { phone, calls } = account({
      rooms: {
        reserve: (reserved) => ({ ...reserved, transport: 'room', mediaGeneration: 1 }),
        dispatch: async (placed) => ({ ...placed, status: 'connecting' }),
      },
    });
    const created = await phone.createCall({ ...call, ownerDelivery: 'cellular' });
    expect(created).toMatchObject({ transport: 'room', status: 'connecting' });
    expect(calls.get('request-1')).toMatchObject({ transport: 'room', ownerDelivery: 'cellular' });
  });

  // Unlike a refusal on the carrier leg, a failed room dispatch fails the request as well as the
  // record. An error without a status is answered with 502, since its outcome is unknown.
  test.each([
    [{ status: 404 }, 'failed', 404],
    [{}, 'uncertain', 502],
  ])('that fail with %j are %s, and so is the request', async (failure, status, answer) => {
    const { phone, calls } = account({ rooms: { dispatch: failing(failure) } });
    await expect(phone.createCall(call)).rejects.toMatchObject({ status: answer });
    expect(calls.get('request-1')).toMatchObject({ status });
  });

  test('a failed dispatch keeps newer data, and leaves an ended call alone', async () => {
    const { phone, calls } = account({
      rooms: {
        dispatch: async ({ id, capture }) => {
          // `capture` merely picks the case: the first call has it on and has moved to "ringing"
          // when the dispatch fails, the second has it off and was canceled. The failure replaces
          // "ringing" but not the ended status, whereas an outcome on the carrier leg gives way to
          // both.
          const status = capture ? 'ringing' : 'canceled';
          calls.set(id, { ...calls.get(id)!, status, clientSid: 'leg' });
          throw new LiveError({ status: 409, message: 'Busy.' });
        },
      },
    });
    await expect(phone.createCall(call)).rejects.toThrow('Busy.');
    expect(calls.get('request-1')).toMatchObject({
      status: 'failed',
      error: 'Busy.',
      clientSid: 'leg',
    });
    const uncaptured = { ...call, requestId: 'request-2', capture: false };
    await expect(phone.createCall(uncaptured)).rejects.toThrow('Busy.');
    expect(calls.get('request-2')).toMatchObject({ status: 'canceled' });
  });

  test('a WhatsApp channel takes the place of the carrier', async () => {
    const channel = { version: 2, id: 'wa' } as never;
    const { phone } = account({ rooms: { resolveChannel: async () => channel } });
    const asked = { ...call, channelId: 'wa' };
    const created = await phone.createCall(asked);
    expect(created).toMatchObject({ channel });
    // A call has either a provider or a channel, so the carrier's name must not be left beside the
    // channel.
    expect(created.provider).toBeUndefined();
    await expect(
      phone.createCall({ ...asked, requestId: 'request-2', ownerDelivery: 'cellular' }),
    ).rejects.toThrow('WhatsApp calls use app audio.');
  });
});

describe('the account’s usage', () => {
  const limit = new LiveError({ status: 403, message: 'Limit reached.' });
  const unavailable =
    'Account usage checks are unavailable. Nothing was started; try again shortly.';

  // A `LiveError` from the check reaches the requester as it is. Any other error means that the
  // check itself broke down, and becomes a 503 saying that nothing was started.
  test.each([
    [limit, 403, 'Limit reached.'],
    [new Error('down'), 503, unavailable],
  ])('refuses with %s', async (thrown, status, message) => {
    const admission = async () => {
      throw thrown;
    };
    const { phone, providers, calls, messages } = account({ admission });
    await expect(phone.createCall(delegated)).rejects.toEqual(refused(status, message));
    await expect(phone.sendMessage({ ...text, requestId: 'request-2' })).rejects.toEqual(
      refused(status, message),
    );
    // The check runs after the claim, so the record already exists and has to be settled as
    // failed. Otherwise it would stay in "dispatching".
    expect(calls.get('request-1')).toMatchObject({ status: 'failed', error: message });
    expect(messages.get('request-2')).toMatchObject({ status: 'failed', error: message });
    expect(providers.delegate).not.toHaveBeenCalled();
    expect(providers.send).not.toHaveBeenCalled();
  });

  // The status is read again after the check. Since it is no longer "dispatching", the canceled
  // record is returned and the carrier is not asked.
  test('a call that was ended during the check is not placed', async () => {
    const { phone, providers, calls } = account({
      admission: async ({ requestId }) => {
        calls.set(requestId, { ...calls.get(requestId)!, status: 'canceled' });
      },
    });
    expect(await phone.createCall(delegated)).toMatchObject({ status: 'canceled' });
    expect(providers.delegate).not.toHaveBeenCalled();
  });
});

// Runs once on the carrier leg and once through rooms, as `{}` gives the account the default room
// port.
test.each([undefined, {}])(
  'a key revoked on the way stops the request (rooms: %j)',
  async (rooms) => {
    let working = true;
    const { phone, providers, calls, messages } = account({
      rooms,
      // The key still works when the request comes in and stops during the usage check, so it
      // takes a look right before the dispatch to notice.
      admission: async () => {
        working = false;
      },
    });
    const key = { id: 'key-1', working: () => working };
    await expect(phone.createCall(delegated, key)).rejects.toEqual(refused(401, revoked));
    expect(calls.get('request-1')).toMatchObject({ status: 'failed', error: revoked });
    // Lets the text start with a working key too; its own usage check then revokes it again.
    working = true;
    const sent = phone.sendMessage({ ...text, requestId: 'request-2' }, key);
    await expect(sent).rejects.toEqual(refused(401, revoked));
    expect(messages.get('request-2')).toMatchObject({ status: 'failed', error: revoked });
    expect(providers.delegate).not.toHaveBeenCalled();
    expect(providers.send).not.toHaveBeenCalled();
  },
);

describe('sending a text', () => {
  // Both requests are under way before either has claimed the id. The claim is made in one
  // synchronous step, so one of them finds it taken and does not send.
  test('the same request twice at once reaches the carrier once', async () => {
    const { phone, providers } = account();
    await Promise.all([phone.sendMessage(text), phone.sendMessage(text)]);
    expect(providers.send).toHaveBeenCalledTimes(1);
  });

  test('hands it to the carrier once', async () => {
    const { phone, providers, messages } = account();
    const sent = await phone.sendMessage(text);
    expect(sent).toEqual({
      id: 'request-1',
      provider: 'telnyx',
      lineId: 'line-1',
      from: line.number,
      to: peer,
      text: 'Hello\n\nReply STOP to opt out',
      incoming: false,
      status: 'queued',
      createdAt: 5_000,
      providerSid: 'sid-1',
    });
    // The repetition is compared by what was asked for, so it matches although the stored text has
    // been trimmed and has gained the opt-out line.
    expect(await phone.sendMessage(text)).toBe(messages.get('request-1'));
    expect(providers.send).toHaveBeenCalledTimes(1);
    await expect(phone.sendMessage({ ...text, text: 'Other' })).rejects.toMatchObject({
      status: 409,
    });
  });

  const key = { id: 'key-1', working: () => true };
  // The order counts here as well: 911 on a line without SMS is refused for the line, and a blank
  // text to a premium-rate number for the number. A key gets its own wording for such a number.
  test.each([
    [
      { text: 'x'.repeat(1601) },
      undefined,
      400,
      'Provide a recipient and a message up to 1,600 characters.',
    ],
    [{ lineId: 'line-2', to: '911' }, undefined, 403, 'Select one of your SMS-capable numbers.'],
    [
      { to: '+19002345678', text: ' ' },
      undefined,
      403,
      'Messages to premium-rate or shared-cost numbers are not supported.',
    ],
    [
      { to: '+19002345678' },
      key,
      403,
      'API keys cannot call or text premium-rate or shared-cost numbers.',
    ],
    [{ text: ' ' }, undefined, 400, 'Write a message first.'],
  ])('%j is refused', async (changes, apiKey, status, message) => {
    const { phone, messages } = account();
    await expect(phone.sendMessage({ ...text, ...changes }, apiKey)).rejects.toEqual(
      refused(status, message),
    );
    expect(messages.size).toBe(0);
  });

  // The route is asked for before the claim, so the id stays free and the same request can be
  // repeated once the route is known.
  test('without a known route nothing is stored', async () => {
    const { phone, messages } = account({ smsRoute: failing({}) });
    await expect(phone.sendMessage(text)).rejects.toMatchObject({
      status: 503,
      code: 'SMS_POLICY_UNAVAILABLE',
      unsent: true,
    });
    expect(messages.size).toBe(0);
  });

  test('off the carrier’s network only the owner’s own hand may write', async () => {
    const { phone, messages } = account({ smsRoute: undefined });
    // Gives the code of the refusal, so that the three senders can be compared in one line each.
    const code = (...more: [apiKey?: typeof key, origin?: { kind: string }]) =>
      phone.sendMessage(text, ...more).catch((refusal: LiveError) => refusal.code);
    expect(await code()).toBe('SMS_MANUAL_REPLY_REQUIRED');
    // The key outweighs the origin passed along with it: a request made with a key does not count
    // as written by hand.
    expect(await code(key, { kind: 'manual' })).toBe('SMS_MANUAL_REPLY_REQUIRED');
    expect(await code(undefined, { kind: 'manual' })).toBe('SMS_RECIPIENT_FIRST');
    expect(messages.size).toBe(0);
  });

  // 1,600 characters pass the input check, where 1,601 do not, but the rule for a first message
  // refuses them. The request still resolves, with a failed record that keeps the text without the
  // opt-out line.
  test('a text the rules refuse on the network is stored as failed', async () => {
    const { phone, providers } = account();
    const long = await phone.sendMessage({ ...text, text: 'x'.repeat(1600) });
    expect(long).toMatchObject({ status: 'failed', text: 'x'.repeat(1600) });
    expect(long.error).toMatch(/^Shorten this first message/);
    expect(providers.send).not.toHaveBeenCalled();
  });
});
