/*
 * Proves a cell number by a texted code, saves it for the owner's lines and removes it again, then
 * checks what depends on it. The code is read from the sandbox, where a real owner would read it
 * on the cell. Saving and removing carry the revision last seen, so the order of the steps
 * matters. Other tests cover guesses made at once, a text that may not have arrived, the sign-in
 * number and the hotline PIN.
 */
import { signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

const number = '+14155550123';
const path = (command: string) => `/v1/cellular-forwarding/${command}`;

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
});
afterEach(() => turn(sandbox, '/clock', { ms: 0 }));

/**
 * The id chosen for the request is also the id under which the code is checked, and the proof
 * carries it on.
 */
async function prove(verificationId: string) {
  await maya.post(path('request-code'), { requestId: verificationId, number });
  const code = sandbox.codes.get(number);
  return maya.post(path('verify-code'), { verificationId, code });
}

test('a cell is proven by its code, saved with its lines, and removed', async () => {
  await prove('request-0');
  await turn(sandbox, '/clock', { ms: 30_000 });
  // The same number is proven a second time, so that the removal below has two proofs to revoke.
  const proof = await prove('request-1');
  expect(proof).toMatchObject({ status: 200, body: { id: 'request-1', number } });
  const choice = { verificationId: 'request-1', lineIds: ['line-maya'], expectedRevision: 0 };
  const saved = await maya.post(path('save'), choice);
  expect(saved.body).toMatchObject({
    value: { destination: proof.body, lineIds: ['line-maya'] },
    revision: 1,
    verifiedDestination: proof.body,
  });
  // The choice still expects revision 0, but the first save has raised it to 1, so nothing may
  // change.
  expect((await maya.post(path('save'), choice)).status).toBe(409);
  expect((await maya.post(path('status'))).body).toEqual(saved.body);

  const removed = await maya.post(path('remove'), { expectedRevision: 1 });
  expect(removed.body).toMatchObject({
    value: { destination: null, lineIds: [] },
    revision: 2,
    verifiedDestination: null,
  });
});

test('guesses sent at once are counted like any others', async () => {
  await maya.post(path('request-code'), { requestId: 'request-1', number });
  const right = sandbox.codes.get(number);
  // Keeps the guess wrong even in the one case where the random code is 000000.
  const wrong = right === '000000' ? '000001' : '000000';
  const guess = (code = wrong) =>
    maya.post(path('verify-code'), { verificationId: 'request-1', code });
  // Which of them arrives last is chance.
  const answers = await Promise.all([guess(), guess(), guess(), guess()]);
  // Three wrong guesses are told to check the code and the fourth finds it used up. If guesses
  // sent together were counted from the same starting value, more than three would pass as
  // ordinary mistakes.
  expect(answers.map(({ body }) => body.error).sort()).toEqual([
    'Check the code.',
    'Check the code.',
    'Check the code.',
    'That code is no longer available. Request another code.',
  ]);
  // Once the guesses are used up, even the right code is refused.
  expect((await guess(right)).body.error).toBe(
    'That code is no longer available. Request another code.',
  );
});

test('a code whose delivery is unsure works, and holds up the next one', async () => {
  // In this setting the code is texted and the delivery then reported as failed, which is why it
  // can be read below.
  await turn(sandbox, '/cell-codes', { delivery: 'uncertain' });
  const request = (requestId: string) => maya.post(path('request-code'), { requestId, number });
  const { body } = await request('request-1');
  // No other code may be requested until this one expires, so a minute later the second request is
  // still turned down.
  expect(body).toMatchObject({ delivery: 'uncertain', retryAt: body.expiresAt });
  await turn(sandbox, '/clock', { ms: 60_000 });
  expect((await request('request-2')).body.error).toBe(
    'Use the code already requested, or wait for that request to expire.',
  );
  const code = sandbox.codes.get(number);
  const confirmed = await maya.post(path('verify-code'), { verificationId: 'request-1', code });
  expect(confirmed.status).toBe(200);
});

test('the number signed in with needs no code, any other does', async () => {
  const use = (wanted: string) =>
    maya.post(path('use-sign-in-number'), { requestId: 'request-1', number: wanted });
  // This isn't the number the account signed in with, so it has to go through a code.
  expect(await use(number)).toEqual({
    status: 400,
    body: { error: 'Verify this cell number with a code.' },
  });
  const own = sandbox.account('account-maya').vizezNumber;
  expect((await use(own ?? '')).body).toMatchObject({ id: 'request-1', number: own });
});

test('a hotline PIN belongs to the cell it was set for', async () => {
  const hotline = (command: string, body = {}) => maya.post(`/v1/owner-hotline/${command}`, body);
  const save = { expectedRevision: 0, alwaysAskForPin: true, pin: '012345' };
  // No cell has been saved yet, so there is nothing the PIN could belong to.
  expect((await hotline('save', save)).status).toBe(409);

  await prove('request-1');
  // A cell that rings for no line is enough for the hotline.
  const cell = { verificationId: 'request-1', lineIds: [] };
  await maya.post(path('save'), { ...cell, expectedRevision: 0 });
  const set = await hotline('save', { ...save, expectedCellVerificationId: 'request-1' });
  expect(set.body).toMatchObject({ pinSet: true, revision: 1, cellVerificationId: 'request-1' });
  // The answer says that a PIN is set, but must not contain the PIN itself.
  expect(JSON.stringify(set.body)).not.toContain('012345');

  // Ten wrong entries turn the PIN off for other phones; saving with reenableOtherPhones turns it
  // on again.
  for (let attempt = 0; attempt < 10; attempt++) await turn(sandbox, '/hotline/wrong-pin');
  expect((await hotline('settings')).body.otherVizezPinDisabled).toBe(true);
  const again = { expectedRevision: 1, alwaysAskForPin: true, reenableOtherPhones: true };
  expect((await hotline('save', again)).body.otherVizezPinDisabled).toBeFalsy();

  // This is the cell's own revision, which is counted apart from the hotline's: the cell was saved
  // once, so it stands at 1.
  await maya.post(path('remove'), { expectedRevision: 1 });
  expect((await hotline('settings')).body).toMatchObject({ pinSet: false, cellVerified: false });
});
