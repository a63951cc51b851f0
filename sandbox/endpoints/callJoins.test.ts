/*
 * Plays the owner's ways into a call that the assistant is carrying: answering an invitation,
 * declining it, or taking over unasked. Every case starts from the same active call, and the
 * sandbox's switches stand for the assistant and the passing of time. The last case uses the same
 * call to name the voices in its transcript.
 */
import { signedIn, turn } from '../client';
import { Sandbox } from '../sandbox';

const callId = 'request-0001';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;

/** A call that the assistant carries, as far as it asks for the owner. */
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox, 'maya');
  await maya.post('/v1/calls', {
    requestId: callId,
    lineId: 'line-maya',
    destination: '+12025550187',
    objective: 'Book a table.',
  });
  // A takeover counts the assistant as active only when it has joined and its status is "active",
  // so both are set.
  const change = { status: 'in-progress', assistantJoined: true, assistantStatus: 'active' };
  await turn(sandbox, '/calls/change', { callId, change });
});

/**
 * The first invitation of a call gets the id "invitation-1". Without a revision the field drops
 * out of the JSON, and the endpoint takes the current one.
 */
const answer = (action: string, revision?: number) =>
  maya.post('/v1/calls/join', { callId, requestId: 'invitation-1', action, revision });

test('an invited owner listens, joins and leaves', async () => {
  await turn(sandbox, '/calls/invite', { callId, reason: 'They need a card number.' });
  expect((await answer('listen', 1)).body.assistance).toMatchObject({
    phase: 'listening',
    requests: [{ actor: 'owner', name: 'Maya Lindqvist', status: 'listening' }],
  });
  // Listening has moved the revision on, so joining with 1 is refused until the new one is read.
  expect(await answer('join', 1)).toEqual({
    status: 400,
    body: { error: 'The call context changed. Review it before joining.' },
  });
  const { revision } = (await maya.get('/v1/workspace')).body.calls[0].assistance;
  expect((await answer('join', revision)).body.assistance.phase).toBe('human');
  expect((await answer('leave')).body.assistance).toMatchObject({
    phase: 'assistant',
    requests: [{ status: 'withdrawn' }],
  });
});

test('declining leaves the call with the assistant, who may ask again', async () => {
  const invitation = { callId, reason: 'They need a card number.' };
  await turn(sandbox, '/calls/invite', invitation);
  expect((await answer('handle', 1)).body.assistance).toMatchObject({
    phase: 'assistant',
    requests: [{ status: 'declined' }],
  });
  // The declined request stays in the list, so the next one is numbered 2.
  expect(await turn(sandbox, '/calls/invite', invitation)).toMatchObject({
    assistance: { phase: 'inviting', requests: [{}, { id: 'invitation-2' }] },
  });
});

test('an owner who takes over rings, answers and is on the call', async () => {
  const takeover = { callId, requestId: 'takeover-0001', deviceId: 'phone' };
  const asked = await maya.post('/v1/calls/takeover', takeover);
  expect(asked.body).toMatchObject({
    participation: 'owner_requested',
    takeover: { requestId: 'takeover-0001', requestedBy: 'owner' },
  });
  // The same request id gives the same answer, while a new id is refused as long as the first
  // request is open.
  expect(await maya.post('/v1/calls/takeover', takeover)).toEqual(asked);
  expect(
    await maya.post('/v1/calls/takeover', { ...takeover, requestId: 'takeover-0002' }),
  ).toMatchObject({
    status: 400,
    body: { error: 'Another step-in request is already in progress.' },
  });

  const call = async () => (await maya.get('/v1/workspace')).body.calls[0];
  // The device's reports arrive on real timers, the last after 700 ms, so the call is polled until
  // that one has landed.
  while ((await call()).participation !== 'owner_active') {
    await new Promise((resolve) => setTimeout(resolve, 20));
  }
  expect(await call()).not.toHaveProperty('takeover');
});

test('a takeover that nobody answers in time gives the call back to the assistant', async () => {
  await maya.post('/v1/calls/takeover', { callId, requestId: 'takeover-0001' });
  // The request has run out by this clock, so the next report from the device ends it instead of
  // ringing.
  await turn(sandbox, '/clock', { ms: 30_000 });
  try {
    const call = async () => (await maya.get('/v1/workspace')).body.calls[0];
    while ((await call()).participation === 'owner_requested') {
      await new Promise((resolve) => setTimeout(resolve, 20));
    }
    expect(await call()).toMatchObject({ participation: 'assistant_active' });
    expect(await call()).not.toHaveProperty('takeover');
  } finally {
    // Set back even when an expectation fails, so the shift does not outlast this case.
    await turn(sandbox, '/clock', { ms: 0 });
  }
});

test('a regenerated transcript carries the names given to the voices', async () => {
  const segment = { id: 's1', speaker: 'remote', speakerId: 'voice-1', text: 'Hello' };
  await turn(sandbox, '/calls/change', { callId, change: { transcriptSegments: [segment] } });
  const path = `/v1/calls/${callId}/transcript-regenerations`;
  const speakerLabels = [{ speakerId: 'voice-1', names: ['Ana'] }];
  expect((await maya.post(path, { speakerLabels })).status).toBe(200);
  // The name reaches both the plain text and the segment of that voice.
  expect((await maya.get('/v1/workspace')).body.calls[0]).toMatchObject({
    transcript: 'Ana: Hello',
    transcriptSegments: [{ speakerDisplayName: 'Ana' }],
    transcriptRevision: { revision: 1, speakerLabels },
  });
  // A voice without a single name is refused, and so is a call that does not exist.
  expect((await maya.post(path, { speakerLabels: [{ speakerId: 'v', names: [] }] })).status).toBe(
    400,
  );
  expect(
    (await maya.post('/v1/calls/none/transcript-regenerations', { speakerLabels })).status,
  ).toBe(404);
});
