/*
 * Takes a call capability through its life: refused without scopes, accepted from its own device,
 * and refused when it is absent, sent by another device or out of date.
 */
import { signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

test('a command on a call needs this device’s own, still valid capability', async () => {
  const sandbox = await Sandbox.start();
  const maya = await signedIn(sandbox);
  const deviceId = 'phone';
  const issue = (scopes: string[]) => maya.post('/v1/capabilities/calls', { deviceId, scopes });
  expect(await issue([])).toMatchObject({ status: 400, body: { retryable: false } });

  const { token } = (await issue(['call:control'])).body;
  const end = async (capability: string, device = deviceId) => {
    const response = await sandbox.app.request('http://127.0.0.1/vizez-api/v1/calls/end', {
      method: 'POST',
      headers: {
        Cookie: maya.cookie,
        'X-Vuvov-Call-Capability': capability,
        'X-Vuvov-Device': device,
      },
      body: '{"id":"unknown"}',
    });
    return response.status;
  };
  // No call has this id, so the command cannot succeed. Any status but 401 shows that the
  // capability itself was accepted.
  expect(await end(token)).not.toBe(401);
  expect([await end(''), await end(token, 'tablet')]).toEqual([401, 401]);
  // Ten minutes is well past the five-minute lifetime, even with five seconds of clock skew added.
  await turn(sandbox, '/clock', { ms: 10 * 60_000 });
  expect(await end(token)).toBe(401);
  await turn(sandbox, '/clock', { ms: 0 });
});
