import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { signedIn } from '../../client';
import { phoneOf } from '../../phone';
import { Sandbox } from '../../sandbox';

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
  expect(await reply('request-1', 'Call back later')).toEqual(queued);
  expect(await reply('request-2', 'One minute')).toEqual({
    status: 400,
    body: { error: "Wait for the previous message's outcome before sending another." },
  });

  await passedOn();
  expect(calls.get(call.id)).toMatchObject({
    transcript: 'assistant: (202) 555-0143 can’t talk right now. Could you call back later?',
    assistantZandleOutcome: { zandleId: 'request-1', audioForwardedAt: expect.any(Number) },
  });
  expect((await reply('request-2', 'One minute')).status).toBe(200);
  expect(calls.get(call.id)?.assistantZandleOutcome).toHaveProperty('supersededAt');

  async function passedOn() {
    while (!calls.get(call.id)?.transcript) await new Promise((resolve) => setTimeout(resolve, 50));
  }
});
