/*
 * Follows the owner's replies from the request to what the caller hears. The first test puts a
 * finished call record straight into the phone's store and waits in real time; the group after it
 * rings a call on the stage and moves the clock instead. There `replied` fills `stage`, `phone`
 * and `callId`, so it has to run before `question` or any other step of a test.
 */
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { signedIn } from '../../client';
import { phoneOf } from '../../phone';
import { Sandbox } from '../../sandbox';
import { setStage, type Stage, type TestPhone } from './calls.fixture';

test('the assistant passes one reply on at a time', async () => {
  const sandbox = await Sandbox.start();
  const maya = await signedIn(sandbox);
  const { calls } = phoneOf(sandbox.account('account-maya'));
  const call = exampleCall({
    lineId: 'line-maya',
    status: 'in-progress',
    assistantJoined: true,
    assistantStatus: 'active',
  });
  calls.set(call.id, call);
  const reply = (requestId: string, text: string) =>
    maya.post('/v1/calls/assistant-reply', { callId: call.id, requestId, text });

  const queued = await reply('request-1', 'Call back later');
  expect(queued).toMatchObject({ status: 200, body: { id: 'request-1', status: 'queued' } });
  // The same request id gets the first answer back. It is not refused for waiting behind itself,
  // and nothing is queued a second time.
  expect(await reply('request-1', 'Call back later')).toEqual(queued);
  expect(await reply('request-2', 'One minute')).toEqual({
    status: 400,
    body: { error: "Wait for the previous message's outcome before sending another." },
  });

  // Until the first reply is settled, `request-2` would meet the same 400 as above.
  await passedOn();
  expect(calls.get(call.id)).toMatchObject({
    transcript: 'assistant: (202) 555-0143 can’t talk right now. Could you call back later?',
    assistantZandleOutcome: { zandleId: 'request-1', audioForwardedAt: expect.any(Number) },
  });
  expect((await reply('request-2', 'One minute')).status).toBe(200);
  expect(calls.get(call.id)?.assistantZandleOutcome).toHaveProperty('supersededAt');

  async function passedOn() {
    // Polls in real time, since the reply is due half a second after the request. The loop has no
    // limit of its own: a reply that is never said runs into the test's timeout.
    while (!calls.get(call.id)?.transcript) await new Promise((resolve) => setTimeout(resolve, 50));
  }
});

describe('a quick reply', () => {
  let stage: Stage;
  let phone: TestPhone;
  let callId: string;

  /** A stranger has called, and the owner replies so many milliseconds later. */
  async function replied(text: string, afterMs: number) {
    stage = await setStage();
    phone = await stage.phone();
    callId = await stage.ring({ ask: true });
    await stage.pass(afterMs);
    await stage.maya.post('/v1/calls/assistant-reply', { callId, requestId: 'reply-0001', text });
    // Equals the delay before a reply is passed on, so the assistant has dealt with it when
    // `replied` returns.
    await stage.pass(500);
  }
  // Late enough for the assistant to have asked for the owner, so the phone has rung. After 1000
  // ms it has not rung yet, and the tests use both moments.
  const askedMs = 8000;
  const question = async () => (await stage.call(callId)).assistance?.requests[0]?.status;

  test('has the caller call back later: they say so and hang up', async () => {
    await replied('Call back later', askedMs);
    expect(await phone.heard()).toEqual(['ring', 'stop']);
    await stage.pass(6000);
    expect(await stage.call(callId)).toMatchObject({
      status: 'completed',
      summary: expect.stringMatching(/\n\nAsked to call back later$/),
      transcript: expect.stringMatching(/call back later\?\n.*: Sure, .*Bye!$/),
    });
  });

  test('has a message taken at once', async () => {
    await replied('Take a message', askedMs);
    expect(await question()).toBe('declined');
    await stage.pass(2000);
    expect((await stage.call(callId)).transcript).toMatch(/I’ll pass that on\. .*$/);
  });

  test('has a message taken without asking for the owner', async () => {
    await replied('Take a message', 1000);
    await stage.pass(40_000);
    expect(await stage.call(callId)).toMatchObject({ status: 'completed', messageOutcome: 'left' });
    // The reply came before the owner was asked for, and the phone stays silent for the rest of
    // the call.
    expect(await phone.heard()).toEqual([]);
  });

  test.each([1000, askedMs])('has the caller wait for a minute (after %i ms)', async (afterMs) => {
    await replied('One minute', afterMs);
    // `replied` has let 500 ms go by since the reply, so this reaches 59.5 s, just inside the
    // minute. The next second makes it 60.5 s, and the question lapses.
    await stage.pass(59_000);
    expect(await question()).toBe('offered');
    expect(await phone.heard()).toEqual(['ring']);
    await stage.pass(1000);
    expect(await question()).toBe('declined');
  });
});
