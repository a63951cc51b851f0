/*
 * Tests calls that the owner places: direct ones, for which a phone has to connect, ones that the
 * assistant makes from an objective, and ones through the owner's cell. Each test gets a fresh
 * stage, may set how the next call or the service is to behave, places a call and lets the stage's
 * time pass. The outcome is then read from the call record, the answers to requests and what the
 * phone heard. Order matters: a wish for the next call is set before the call is placed, and the
 * times that pass add up.
 */
import { settingsOf } from '../settings';
import { callId, friend, setStage, type Stage } from './calls.fixture';

let stage: Stage;
beforeEach(async () => {
  stage = await setStage();
});

/**
 * The objective makes this a call for the assistant, and the 60 minutes come back as 3,600 seconds
 * in the record.
 */
const booking = { objective: 'Book a table for two.', maxDurationMinutes: 60 };
const calls = async () => (await stage.maya.get('/v1/workspace')).body.calls;
const status = async () => (await stage.call()).status;

/**
 * Stops short of the answer: the call is still ringing when this returns, and three more seconds
 * bring it in progress unless another outcome was set.
 */
async function dial() {
  const phone = await stage.phone();
  await stage.place();
  await phone.post('/v1/calls/room');
  await phone.report('connected');
  return phone;
}

test('a direct call waits for the device, and is given up when none comes', async () => {
  const created = await stage.place();
  expect(created).toMatchObject({
    status: 200,
    body: { id: callId, mode: 'direct', status: 'awaiting-client', destination: friend },
  });
  expect(await calls()).toContainEqual(expect.objectContaining(created.body));
  // No phone asks for the room here, so the wait for one runs out within these two minutes.
  await stage.pass(120_000);
  expect(await status()).toBe('canceled');
});

test('a request repeated after a lost answer places one call', async () => {
  await stage.turn('/faults', { path: '/v1/calls', lose: 'after' });
  // The service places the call and only its answer is lost, so the failure is expected and
  // dropped.
  await stage.place(booking).catch(() => undefined);
  expect(await stage.place(booking)).toMatchObject({
    status: 200,
    body: { mode: 'delegate', maxDurationSeconds: 3_600 },
  });
  expect(await calls()).toHaveLength(1);
  // A request ID stands for one request: with another objective it is a conflict and not a repeat.
  expect(await stage.place({ ...booking, objective: 'Cancel it.' })).toEqual({
    status: 409,
    body: { error: 'This request ID already belongs to a different request.' },
  });
});

test.each([
  [{ requestId: 'x' }, 400, 'Provide a valid number and call request.'],
  [{ destination: '911' }, 400, 'Use the system Vuvov app for an emergency call.'],
  [{ lineId: 'line-jonas' }, 403, 'Select one of your voice-capable numbers.'],
])('%j is refused', async (changes, refusal, error) => {
  expect(await stage.place(changes)).toEqual({ status: refusal, body: { error } });
  expect(await calls()).toEqual([]);
});

test('a direct call rings, is answered and is ended for good', async () => {
  const phone = await dial();
  expect(await status()).toBe('ringing');
  await stage.pass(3000);
  expect(await status()).toBe('in-progress');
  await stage.pass(10_000);

  const end = (body = {}) => stage.maya.post('/v1/calls/end', { id: callId, ...body });
  // Asking for the status must leave the call going, or the next request would not be the one that
  // ends it.
  expect((await end({ action: 'status' })).body).toEqual({ callId, endConfirmed: false });
  expect((await end()).body).toEqual({ callId, endConfirmed: true });
  // Ending again a minute later succeeds but must not move the end. With a precision of -1 the
  // duration may be less than 5 seconds away from 10, so one of about 70 would fail.
  await stage.pass(60_000);
  expect((await end()).status).toBe(200);
  expect(await stage.call()).toMatchObject({
    status: 'completed',
    durationSeconds: expect.closeTo(10, -1),
    endReason: 'owner-ended',
    endedBy: { actor: 'owner', name: 'Maya Lindqvist' },
  });
  expect(await phone.heard()).toEqual(['stop']);
  expect((await phone.post('/v1/calls/room')).body.error).toBe('This call has ended.');
  expect(await end({ id: 'no-such-call' })).toMatchObject({
    status: 404,
    body: { code: 'call_not_found' },
  });
});

test('hanging up while it rings cancels the call, and nobody answers it afterwards', async () => {
  const phone = await dial();
  await phone.report('hung up');
  // Longer than the 3 seconds after which a ringing call is otherwise answered.
  await stage.pass(5000);
  expect(await stage.call()).toMatchObject({ status: 'canceled', durationSeconds: 0 });
});

test.each(['busy', 'no-answer'])('the next call can end as %s', async (outcome) => {
  await stage.turn('/calls/next', { outcome });
  const phone = await dial();
  await stage.pass(8000);
  expect([await status(), await phone.heard()]).toEqual([outcome, ['stop']]);
});

test('an uncertain outcome is told in the record', async () => {
  await stage.turn('/calls/next', { outcome: 'uncertain' });
  expect((await stage.place()).body).toMatchObject({
    status: 'uncertain',
    error: 'The carrier outcome is not confirmed. Check activity before trying again.',
  });
});

test('a lost leg leaves the call live for 30 seconds, in which the phone can come back', async () => {
  // The waits below add up to more than a minute, in which the other side must not hang up by
  // itself.
  await stage.turn('/calls/next', { hold: true });
  const phone = await dial();
  await stage.pass(3000);
  await phone.report('lost');
  await stage.pass(20_000);
  await phone.post('/v1/calls/room');
  await phone.report('connected');
  // This brings the time since the loss to 40 seconds. The alarm set for 30 does nothing, as the
  // phone became the holder again after 20 and that cleared ownerDroppedAt.
  await stage.pass(20_000);
  // Closing the line starts a new wait of 30 seconds: after 20 the call is still on, and 10 more
  // end it.
  await phone.close();
  await stage.pass(20_000);
  expect(await status()).toBe('in-progress');
  await stage.pass(10_000);
  expect(await stage.call()).toMatchObject({
    status: 'completed',
    endReason: 'media-lost',
    ownerDroppedAt: expect.any(Number),
  });
});

test('the assistant is added, and a recording begun in the call is ready after it', async () => {
  await dial();
  await stage.pass(3000);
  await stage.maya.post('/v1/calls/assistant', { id: callId });
  await stage.maya.post('/v1/calls/recording', { callId, enabled: true });
  expect(await stage.call()).toMatchObject({
    mode: 'direct',
    assistantStatus: 'active',
    recording: { status: 'recording' },
  });
  // Gives the call time to end by itself and the recording time to become playable.
  await stage.pass(32_000);
  const { recording } = await stage.call();
  expect((await stage.maya.fetch(recording!.playbackUrl!)).status).toBe(200);
});

test.each([true, false])('the assistant’s call needs no phone (room: %s)', async (room) => {
  await stage.turn('/calls/next', { room });
  await stage.place(booking);
  await stage.pass(1000);
  expect(await stage.call()).toMatchObject({ status: 'ringing', assistantStatus: 'joining' });
  await stage.pass(40_000);
  const call = await stage.call();
  expect(call).toMatchObject({ status: 'completed', postCallStatus: 'complete' });
  expect(call.transcript).toContain(booking.objective);
  // Only a room call names its transport; a carrier call leaves the field out.
  expect(call.transport).toBe(room ? 'room' : undefined);
});

test.each([
  ['all', 'This call is transcribed and recorded.'],
  ['none', 'This call is transcribed.'],
] as const)('the assistant tells whom it calls what is kept (%s)', async (mode, told) => {
  const settings = settingsOf(stage.sandbox.account('account-maya'));
  // The service reads this same settings object, so the assignment takes effect without a request.
  // The spread keeps the other recording choices.
  settings.callRecording = { ...settings.callRecording, mode };
  await stage.place(booking);
  await stage.pass(40_000);
  expect((await stage.call()).transcript).toContain(told);
});

test('a recording that is switched off while it rings is not begun', async () => {
  const settings = settingsOf(stage.sandbox.account('account-maya'));
  settings.callRecording = { ...settings.callRecording, mode: 'all' };
  await dial();
  // Has to be sent while the call rings, because a recording begins with the answer. With
  // recording switched off, the answer sets recordAudio to false and creates no recording.
  await stage.maya.post('/v1/calls/recording', { callId, enabled: false });
  await stage.pass(3000);
  expect(await stage.call()).toMatchObject({ status: 'in-progress', recordAudio: false });
  expect((await stage.call()).recording).toBeUndefined();
});

test('audio that is kept until the summary goes with it', async () => {
  const settings = settingsOf(stage.sandbox.account('account-maya'));
  const audioRetention = 'after-summary';
  settings.callRecording = { ...settings.callRecording, mode: 'all', audioRetention };
  await dial();
  await stage.pass(3000);
  expect((await stage.call()).recording).toMatchObject({ status: 'recording' });
  // In this time the call ends and its summary is made, after which the recording is kept only as
  // an expired entry with the reason for its deletion.
  await stage.pass(32_000);
  expect(await stage.call()).toMatchObject({
    postCallStatus: 'complete',
    recording: { status: 'expired', deletion: { reason: audioRetention } },
  });
});

test.each([
  ['promotional', 403, 'AI calls cannot be promotional. No call was placed.'],
  [
    'unclear',
    503,
    'Describe a clear non-promotional purpose for this AI call. No call was placed.',
  ],
  [
    'unavailable',
    503,
    "The assistant could not check this call's purpose. No call was placed. Try again.",
  ],
])('a purpose that is %s places nothing', async (purpose, refusal, error) => {
  await stage.turn('/calls/purpose', { purpose });
  expect(await stage.place(booking)).toMatchObject({
    status: refusal,
    body: { error, unsent: true },
  });
  // Time passes to show that the refused call does not begin later. Its record stays, with the
  // error and an empty transcript.
  await stage.pass(10_000);
  expect(await stage.call()).toMatchObject({ status: 'failed', error, transcript: '' });
});

describe('through the owner’s cell', () => {
  const throughCell = { ownerDelivery: 'cellular' };

  test('a cell that is not verified is not rung', async () => {
    const error = 'A current verified cell and owned Zandle line are required.';
    expect(await stage.place(throughCell)).toEqual({ status: 409, body: { error, unsent: true } });
    expect(await stage.call()).toMatchObject({ status: 'failed', error });
  });

  const unreached = { status: 'no-answer', ownerTransferFailure: 'owner-not-reachable' };
  // The two rows for none bound the wait for a cell that nobody answers: still connecting at 12
  // seconds, given up by 15. A machine that answers counts as not having reached the owner, and
  // that is known within 3 seconds.
  test.each([
    ['person', 6000, { status: 'in-progress', ownerAudio: { label: 'your cell' } }],
    ['machine', 3000, unreached],
    ['none', 12_000, { status: 'connecting' }],
    ['none', 15_000, unreached],
  ])('answered by %s, after %i ms', async (answer, ms, outcome) => {
    // The request ID of this proof is also the verification ID that the save below refers to, so
    // the number has to be proved first.
    const proof = { requestId: 'maya-cell', number: '+12025550191' };
    await stage.maya.post('/v1/cellular-forwarding/use-sign-in-number', proof);
    await stage.maya.post('/v1/cellular-forwarding/save', {
      expectedRevision: 0,
      verificationId: proof.requestId,
      lineIds: ['line-maya'],
    });
    await stage.turn('/calls/cell', { answer });
    await stage.place(throughCell);
    await stage.pass(ms);
    expect(await stage.call()).toMatchObject(outcome);
  });
});
