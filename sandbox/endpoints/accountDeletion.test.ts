/*
 * Drives account deletion through signed-in clients against a staged sandbox. The cases cover what
 * refuses it (a shared membership, an unfinished call, a wrong confirmation), and what has to
 * outlive it: a business account that the person had left, and other people's accounts. The last
 * case then signs in with the freed number and expects an empty workspace.
 */
import { randomUUID } from 'node:crypto';
import { signedIn } from '../client';
import { callId, setStage } from './calls/calls.fixture';

const path = '/v1/account/delete';
const confirmed = { confirmation: 'DELETE' };

test('a member of a shared account has to leave it first', async () => {
  const { maya } = await setStage({ demo: {} });
  expect((await maya.post(path, confirmed)).body.error).toMatch(/^Leave your shared accounts/);
});

test('a shared account still takes calls after a former member is deleted', async () => {
  const { sandbox, maya, ring, call } = await setStage({ demo: {} });
  const priya = await signedIn(sandbox, 'priya');
  const business = '/v1/workspaces/workspace%3Abusiness';
  // Priya has to leave the business first, or her own deletion would be refused. The command names
  // the revision it expects, so that is read just before.
  await priya.post(`${business}/commands`, {
    requestId: randomUUID(),
    expectedRevision: (await priya.get('/v1/workspaces')).body.workspaces[1].revision,
    command: { type: 'remove_member', membershipId: 'business-priya' },
  });
  expect((await priya.post(path, confirmed)).status).toBe(200);

  const id = await ring({ account: 'workspace:business', lineId: 'line-desk' });
  expect((await call(id, `${business}/vizez/workspace`)).assistantStatus).toBe('active');
  expect((await maya.get(business)).status).toBe(200);
});

test('a deleted account is gone for every session, and its number starts anew', async () => {
  const { sandbox, maya, place } = await setStage();
  const [tablet, jonas] = [await signedIn(sandbox), await signedIn(sandbox, 'jonas')];
  // Read now, because the account can no longer be looked up once it is deleted.
  const phoneNumber = sandbox.account('account-maya').vizezNumber!;
  // The word is compared with its case: "delete" is answered with 400, "DELETE" goes through.
  expect((await maya.post(path, { confirmation: 'delete' })).status).toBe(400);
  await place();
  expect((await maya.post(path, confirmed)).body.error).toMatch(/^End all calls/);
  await maya.post('/v1/calls/end', { id: callId });

  const stream = await tablet.fetch('/v1/sync/events');
  expect((await maya.post(path, confirmed)).status).toBe(200);
  // The body ends only when the stream is closed, so this waits for the deletion to cut the
  // tablet's open connection.
  await stream.text();
  const answers = await Promise.all([maya, tablet, jonas].map((one) => one.get('/v1/workspace')));
  expect(answers.map(({ status }) => status)).toEqual([401, 401, 200]);
  expect(answers[2]!.body.lines).toHaveLength(1);

  const auth = (step: string, body: object) =>
    sandbox.app.request(`http://127.0.0.1/vizez-api/api/auth/phone-number/${step}`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify({ phoneNumber, ...body }),
    });
  await auth('send-otp', {});
  const entered = await auth('verify', { code: sandbox.codes.get(phoneNumber) });
  const headers = { Cookie: entered.headers.getSetCookie()[0]!.split(';')[0]! };
  const anew = await sandbox.app.request('http://127.0.0.1/vizez-api/v1/workspace', { headers });
  expect(await anew.json()).toMatchObject({ lines: [], calls: [] });
});
