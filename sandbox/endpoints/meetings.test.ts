/*
 * Follows one meeting bot from its start to its stop and checks, at each stage, the call that
 * mirrors it in the workspace. Events are reported through a switch, so the test need not wait for
 * the sandbox's timers.
 */
import { signedIn, turn } from '../client';
import { Sandbox } from '../sandbox';

test('notes start once for a meeting, and its call follows the bot to the end', async () => {
  const sandbox = await Sandbox.start();
  const maya = await signedIn(sandbox);
  const request = {
    requestId: 'request-1',
    platform: 'google-meet',
    meetingUrl: 'https://meet.google.com/abc-defg-hij',
    disclosureAccepted: true,
  };
  const start = (change = {}) => maya.post('/v1/meetings/start', { ...request, ...change });
  // The refusal stores nothing, so the same request id can be used for the real start.
  expect((await start({ disclosureAccepted: false })).status).toBe(400);
  const started = await start();
  expect(started).toMatchObject({ status: 200, body: { status: 'scheduled' } });
  // An equal creation time shows that the repeat got the first bot back.
  expect((await start()).body.createdAt).toBe(started.body.createdAt);
  // A new request id for the same meeting is a conflict.
  expect(await start({ requestId: 'request-2' })).toMatchObject({ status: 409 });

  const callStatus = async () => {
    const { calls } = (await maya.get('/v1/workspace')).body;
    return calls.find(({ id }: { id: string }) => id === started.body.callId).status;
  };
  expect(await callStatus()).toBe('dispatching');
  await turn(sandbox, '/meetings/event', { id: 'request-1', event: 'in_call_recording' });
  expect(await maya.post('/v1/calls/end', { id: started.body.callId })).toMatchObject({
    status: 409,
    body: { error: 'Use Stop notes in Meeting notes to remove this meeting bot.' },
  });
  expect(await callStatus()).toBe('in-progress');
  expect((await maya.post('/v1/meetings/stop', { id: 'request-1' })).body.status).toBe(
    'processing',
  );
  // The call is over as soon as the bot stops, while its notes are still being processed.
  expect(await callStatus()).toBe('completed');
});
