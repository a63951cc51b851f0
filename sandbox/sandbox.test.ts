/*
 * Drives one running sandbox from the outside: as a signed-in person, as a stranger and through
 * the `/sandbox` switches. The tests share the instance started before them, and the clock they
 * move is that of the whole process, so a test that shifts it has to put it back.
 */
import { signedIn, turn } from './client';
import { Sandbox } from './sandbox';

let sandbox: Sandbox;
beforeAll(async () => {
  sandbox = await Sandbox.start();
});

test('a person signs in and is answered; a stranger is not', async () => {
  const maya = await signedIn(sandbox);
  const stream = await maya.fetch('/v1/sync/events');
  expect(stream.headers.get('Content-Type')).toBe('text/event-stream');
  await stream.body?.cancel();
  const stranger = await sandbox.app.request('http://127.0.0.1/vizez-api/v1/sync/events');
  expect(stranger.status).toBe(401);
});

test('a planned fault answers once, in place of the endpoint', async () => {
  const maya = await signedIn(sandbox);
  await turn(sandbox, '/faults', { path: '/v1/nowhere', status: 503, body: { error: 'Later.' } });
  expect(await maya.post('/v1/nowhere')).toEqual({ status: 503, body: { error: 'Later.' } });
  // The first call has used up the plan, so this one reaches the endpoints, where no path matches
  // and `run` refuses.
  expect((await maya.post('/v1/nowhere')).status).toBe(404);
});

test('the clock moves for everybody, and back', async () => {
  const before = Date.now();
  await turn(sandbox, '/clock', { ms: 3_600_000 });
  expect(Date.now() - before).toBeGreaterThanOrEqual(3_600_000);
  await turn(sandbox, '/clock', { ms: 0 });
  expect(Date.now() - before).toBeLessThan(60_000);
});

test('only a check of the session renews it, as only there the cookie arrives', async () => {
  const maya = await signedIn(sandbox);
  await turn(sandbox, '/clock', { ms: 2 * 24 * 3_600_000 });
  expect(await maya.get('/v1/workspace')).toMatchObject({ status: 200 });
  const check = await maya.fetch('/api/auth/get-session');
  // The clock goes back before the last expectation, so that its failure can't leave later tests
  // two days ahead.
  await turn(sandbox, '/clock', { ms: 0 });
  expect(check.headers.get('Set-Cookie')).toContain('session_token');
});
