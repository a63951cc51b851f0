/*
 * Plays through what an invited owner can do while the assistant has the call: join, listen,
 * leave, turn it down or hang up. Each test starts on a new stage with one phone, and the call
 * then moves on through phone reports, posted answers and time that is passed by hand. The helpers
 * share callId, so a call must be rung before the assistance is read or an answer is sent.
 */
import { setStage, type Stage, type TestPhone } from './calls.fixture';

let stage: Stage;
let phone: TestPhone;
let callId: string;

beforeEach(async () => {
  stage = await setStage();
  phone = await stage.phone();
});

/** The assistant has screened a stranger, and asks for the owner. */
async function asked(wish: object = {}) {
  // The wish is spread last, so a test can switch `hold` off or add `room: false`.
  callId = await stage.ring({ ask: true, hold: true, ...wish });
  await stage.pass(8000);
}

const assistance = async () => (await stage.call(callId)).assistance!;
/**
 * The id is fixed to that of a call's first invitation, so this helper cannot answer a second one.
 */
const answer = async (action: string, revision?: number) =>
  phone.post('/v1/calls/join', { callId, requestId: 'invitation-1', action, revision });

test('picking up is joining: the owner is introduced, then has the call', async () => {
  await asked();
  expect(await phone.heard()).toEqual(['ring']);
  expect(await stage.call(callId)).toMatchObject({
    intake: { fields: { caller_name: { value: 'Dana Whitfield' } } },
    assistance: { phase: 'inviting', requests: [{ actor: 'owner', name: 'Maya Lindqvist' }] },
  });
  await phone.report('answered', callId);
  // Time alone does not bring the owner in: the request stays 'connecting' until the phone reports
  // that it is connected.
  await stage.pass(5000);
  expect((await assistance()).requests).toMatchObject([{ status: 'connecting' }]);
  await phone.report('connected', callId);
  expect(await stage.call(callId)).toMatchObject({
    assistantStatus: 'active',
    assistance: { phase: 'introducing' },
  });
  // This is as long as the introduction lasts, after which the owner takes over from the
  // assistant.
  await stage.pass(2000);
  expect(await stage.call(callId)).toMatchObject({
    assistantStatus: 'off',
    participation: 'owner_active',
    assistance: { phase: 'human' },
  });
  // The owner has the call by now, so hanging up ends it. A listener who hangs up only withdraws.
  await phone.report('hung up', callId);
  expect((await stage.call(callId)).status).toBe('completed');
});

test('a phone that is not ringing joins through the room', async () => {
  await asked();
  const tablet = await stage.phone('tablet-0001');
  await tablet.post('/v1/calls/join', { callId, requestId: 'invitation-1', action: 'join' });
  // The phone that was ringing is told to stop as soon as the tablet has joined.
  expect(await phone.heard()).toEqual(['ring', 'stop']);
  expect((await tablet.post('/v1/calls/room', { callId })).status).toBe(200);
  await tablet.report('connected', callId);
  await stage.pass(2000);
  expect((await stage.call(callId)).ownerAudio?.label).toBe('tablet-0001');
});

test('on a carrier call the owner listens, joins and leaves', async () => {
  await asked({ room: false });
  await answer('listen', 1);
  await phone.report('answered', callId);
  await phone.report('connected', callId);
  await stage.pass(60_000);
  expect((await assistance()).phase).toBe('listening');
  // Revision 1 was accepted for 'listen', but the state has moved on since. The same answer goes
  // through below with the current revision.
  expect((await answer('join', 1)).body).toEqual({
    error: 'The call context changed. Review it before joining.',
  });
  await answer('join', (await assistance()).revision);
  await stage.pass(2000);
  expect((await assistance()).phase).toBe('human');
  expect((await answer('leave')).body).toMatchObject({
    assistantStatus: 'active',
    assistance: { phase: 'assistant', requests: [{ status: 'withdrawn' }] },
  });
  // Going from listening to speaking uses the connection that is already there, so there is no
  // second ring.
  expect(await phone.heard()).toEqual(['ring', 'stop']);
});

test('a listener who hangs up leaves the call to the assistant', async () => {
  await asked({ room: false });
  await answer('listen', 1);
  await phone.report('answered', callId);
  await phone.report('connected', callId);
  await phone.report('hung up', callId);
  expect(await stage.call(callId)).toMatchObject({
    status: 'in-progress',
    assistance: { requests: [{ status: 'withdrawn' }] },
  });
});

// Each of these comes while the request is still only offered, which is why it ends as 'declined'
// and not as 'withdrawn'.
test.each([
  ['“Not now”', () => answer('handle', 1)],
  ['a decline on the phone', () => phone.report('declined', callId)],
  ['a ring that runs out', () => stage.pass(30_000)],
])('after %s the assistant takes a message', async (_, turnDown) => {
  await asked({ hold: false });
  await turnDown();
  expect(await assistance()).toMatchObject({ phase: 'ended', requests: [{ status: 'declined' }] });
  await stage.pass(30_000);
  expect(await stage.call(callId)).toMatchObject({ status: 'completed', messageOutcome: 'left' });
});

test('an invitation that was declined can be made again', async () => {
  callId = await stage.ring({ answeredBy: 'assistant', hold: true });
  const invitation = { callId, reason: 'They need a card number.' };
  await stage.turn('/calls/invite', invitation);
  // Takes the first ring out of what was heard, so that the check at the end sees only the stop
  // and the new ring.
  await phone.heard();
  const firstRing = phone.invitationId();
  await answer('handle', 1);
  // The declined request stays in the list, so the new one is numbered after it.
  expect(await stage.turn('/calls/invite', invitation)).toMatchObject({
    assistance: { phase: 'inviting', requests: [{ status: 'declined' }, { id: 'invitation-2' }] },
  });
  expect(await phone.heard()).toEqual(['stop', 'ring']);
  expect(phone.invitationId()).not.toBe(firstRing);
});
