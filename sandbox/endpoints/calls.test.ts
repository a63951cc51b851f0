/*
 * Places calls through the API and checks how they then stand in the workspace. The cases cover
 * direct and assistant calls, requests that are repeated or refused, and calls whose status is
 * changed from outside. Each starts with a fresh sandbox, so a count of calls includes only its
 * own.
 */
import { carrierFor } from '../carrier';
import { signedIn, turn } from '../client';
import { phoneOf } from '../phone';
import { Sandbox } from '../sandbox';

const destination = '+12025550187';
const request = { requestId: 'request-0001', lineId: 'line-maya', destination };
/**
 * An objective makes it an assistant's call; 60 minutes come back as 3600 seconds.
 */
const booking = { ...request, objective: 'Book a table for two.', maxDurationMinutes: 60 };

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;

beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox, 'maya');
});

const calls = async () => (await maya.get('/v1/workspace')).body.calls;

test('a direct call waits for the device and stands in the workspace', async () => {
  const created = await maya.post('/v1/calls', request);
  expect(created).toMatchObject({
    status: 200,
    body: { id: 'request-0001', mode: 'direct', status: 'awaiting-client', destination },
  });
  expect(await calls()).toContainEqual(expect.objectContaining(created.body));
});

test('a request repeated after a lost answer places one call', async () => {
  // The call is placed and only its answer is lost, so the first attempt fails for the client
  // alone.
  await turn(sandbox, '/faults', { path: '/v1/calls', lose: 'after' });
  await maya.post('/v1/calls', booking).catch(() => undefined);
  expect(await maya.post('/v1/calls', booking)).toMatchObject({
    status: 200,
    body: { mode: 'delegate', status: 'queued', maxDurationSeconds: 3_600 },
  });
  expect(await calls()).toHaveLength(1);
  // The id alone is not enough for a repeat: other contents under the same id are a conflict.
  expect(await maya.post('/v1/calls', { ...booking, objective: 'Cancel it.' })).toEqual({
    status: 409,
    body: { error: 'This request ID already belongs to a different request.' },
  });
});

// Each row changes one field of a valid direct request, and none may leave a call behind.
test.each([
  [{ requestId: 'x' }, 400, { error: 'Provide a valid number and call request.' }],
  [{ destination: '911' }, 400, { error: 'Use the system Vuvov app for an emergency call.' }],
  [{ lineId: 'line-jonas' }, 403, { error: 'Select one of your voice-capable numbers.' }],
  [
    { ownerDelivery: 'cellular' },
    400,
    { error: 'Call through your cell is available for your own Zandle calls.', unsent: true },
  ],
])('%j is refused', async (changes, status, body) => {
  expect(await maya.post('/v1/calls', { ...request, ...changes })).toEqual({ status, body });
  expect(await calls()).toEqual([]);
});

test('the other side of an assistant’s call answers, unless the call has ended', async () => {
  await maya.post('/v1/calls', booking);
  const account = sandbox.account('account-maya');
  // Looked up each time, since a change puts a new record in the map.
  const stored = () => phoneOf(account).calls.get(booking.requestId)!;
  // Switched on before the carrier starts, so that its timers are the ones advanced below; signing
  // in and booking have run on real time.
  jest.useFakeTimers();
  try {
    await carrierFor(sandbox, account).delegate(stored());
    jest.advanceTimersByTime(1_000);
    expect(stored()).toMatchObject({ status: 'ringing', assistantStatus: 'joining' });
    await turn(sandbox, '/calls/change', {
      callId: booking.requestId,
      change: { status: 'canceled' },
    });
    // The steps still to come must not overwrite the canceled status.
    jest.advanceTimersByTime(5_000);
    expect(stored().status).toBe('canceled');
  } finally {
    // Restored even after a failure, or later cases would wait on timers that never fire.
    jest.useRealTimers();
  }
});

test('a call rings until it is over', async () => {
  // The switch returns the call it made, whose id is needed to change it afterwards.
  const call = await turn(sandbox, '/calls/ring', { from: destination });
  const callId = (call as { id: string }).id;
  expect(await calls()).toMatchObject([{ id: callId, direction: 'incoming', status: 'ringing' }]);
  await turn(sandbox, '/calls/change', { callId, change: { status: 'no-answer' } });
  expect(await calls()).toMatchObject([{ id: callId, status: 'no-answer' }]);
});
