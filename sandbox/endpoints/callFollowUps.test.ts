/*
 * Saves a follow-up for a finished call, marks it done, and checks that a device with an outdated
 * revision is turned away. It also covers a malformed body and a call that belongs to someone
 * else.
 */
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { signedIn } from '../client';
import { phoneOf } from '../phone';
import { Sandbox } from '../sandbox';

test('a follow-up is saved after the call, and done later, from one device at a time', async () => {
  const sandbox = await Sandbox.start();
  const maya = await signedIn(sandbox);
  const call = exampleCall();
  // Put straight into the phone's records, so no call has to be placed and ended first.
  phoneOf(sandbox.account('account-maya')).calls.set(call.id, call);
  const save = (status: string, expectedRevision: number) =>
    maya.post('/v1/calls/follow-up', {
      callId: call.id,
      text: 'Call back',
      status,
      expectedRevision,
    });

  expect(await save('pending', 0)).toMatchObject({
    status: 200,
    body: { callId: call.id, peer: call.destination, status: 'pending', revision: 1 },
  });
  expect(await save('done', 1)).toMatchObject({ status: 200, body: { revision: 2 } });
  // The stored follow-up is at revision 2 by now, so a save that expects 1 conflicts.
  expect(await save('pending', 1)).toEqual({
    status: 409,
    body: { error: 'This follow-up changed on another device. Refresh and review it.' },
  });
  expect(await maya.post('/v1/calls/follow-up', [])).toEqual({
    status: 400,
    body: { error: 'Invalid follow-up.' },
  });
  // Calls are looked up in the caller's own account, so Maya's call does not exist for Jonas.
  const jonas = await signedIn(sandbox, 'jonas');
  expect(
    await jonas.post('/v1/calls/follow-up', {
      callId: call.id,
      text: 'Call back',
      status: 'pending',
      expectedRevision: 0,
    }),
  ).toEqual({ status: 404, body: { error: 'Source call not found.' } });
});
