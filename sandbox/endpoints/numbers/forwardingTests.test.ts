/*
 * Runs test calls to a number that should forward into the owner's line, and checks both the
 * test's own view and what is written on the saved number. Starting a test returns at once; moving
 * the clock and asking again brings it to its end. Switches decide what becomes of a call, or let
 * a real call come in between. The last tests cover carrier lookups, line labels and the code that
 * restores the carrier's voicemail.
 */
import { randomUUID } from 'node:crypto';
import { signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

const lineId = 'line-maya';
const number = '+14155550123';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
  // The number is saved on the line first, because the results of a test are written to this
  // entry.
  await maya.post('/v1/lines/redirected-numbers', { lineId, number, label: 'Cell' });
});
afterEach(() => turn(sandbox, '/clock', { ms: 0 }));

/**
 * An empty command starts a test, "/status" and "/cancel" deal with one that exists.
 */
const tests = (command: string, body: object) =>
  maya.post(`/v1/lines/redirected-numbers/test${command}`, { lineId, ...body });
const pass = (ms: number) => turn(sandbox, '/clock', { ms });

async function forwardedNumber() {
  const { body } = await maya.get('/v1/workspace');
  return body.lines[0].redirectedNumbers[0];
}

/**
 * 46 seconds are enough for each call in the table below to come to its end, the unanswered one
 * included.
 */
async function finished(request: object, ms = 46_000) {
  const requestId = randomUUID();
  await tests('', { requestId, number, ...request });
  await pass(ms);
  return (await tests('/status', { requestId })).body;
}

test('a test call that comes back proves the number', async () => {
  const requestId = randomUUID();
  const started = await tests('', { requestId, number });
  expect(started.body).toMatchObject({ id: requestId, status: 'running' });
  // Repeating the request id returns the running test, while a new id during that time is a
  // conflict.
  expect((await tests('', { requestId, number })).body).toMatchObject(started.body);
  expect((await tests('', { requestId: randomUUID(), number })).status).toBe(409);

  // The call comes back 20 seconds after dialing: at 19 it is still running, and one more second
  // settles it.
  await pass(19_000);
  expect((await tests('/status', { requestId })).body).toMatchObject({ status: 'running' });
  await pass(1000);
  const { body: view } = await tests('/status', { requestId });
  expect(view).toMatchObject({ status: 'working', forwardedAt: view.dialedAt + 20_000 });
  expect(await forwardedNumber()).toMatchObject({
    lastVerifiedAt: view.forwardedAt,
    forwardTypes: ['no-answer'],
    test: view,
  });
});

// Each row gives the call's fate, extra fields of the request, the expected view and the one time
// that is written on the number. Calls that were picked up or went in a loop write none, as they
// prove nothing either way. A call that comes back in a test for "busy" still counts as working,
// but for another condition. Without a fate, the off-check reaches voicemail, which shows that
// forwarding is off.
test.each([
  [{ becomes: 'unanswered' }, {}, { status: 'not-reaching' }, 'lastFailedAt'],
  [
    { becomes: 'answered', afterMs: 9000 },
    {},
    { status: 'answered', reason: 'picked-up' },
    undefined,
  ],
  [
    { becomes: 'forwarded', afterMs: 20_000 },
    { condition: 'busy' },
    { status: 'working', reason: 'other-condition' },
    'lastVerifiedAt',
  ],
  [{ becomes: 'loop' }, {}, { status: 'failed', reason: 'loop' }, undefined],
  [undefined, { purpose: 'off-check' }, { status: 'answered', reason: 'voicemail' }, 'turnedOffAt'],
])('a test call that %j for %j ends as %j', async (fate, request, result, time) => {
  // Set before the test starts, because a test takes its fate along at the start.
  if (fate) await turn(sandbox, '/forwarding-tests', { number, ...fate });
  const view = await finished(request);
  expect(view).toMatchObject(result);
  const { lastVerifiedAt, lastFailedAt, turnedOffAt } = await forwardedNumber();
  // Comparing the names of all times that are set also catches one that was written by mistake.
  const written = Object.entries({ lastVerifiedAt, lastFailedAt, turnedOffAt });
  expect(written.filter(([, at]) => at !== undefined).map(([name]) => name)).toEqual(
    time ? [time] : [],
  );
});

test('a stopped test stays stopped', async () => {
  const requestId = randomUUID();
  await tests('', { requestId, number });
  // Canceling doesn't end the test at once: hanging up takes another second.
  expect((await tests('/cancel', { requestId })).body).toMatchObject({ status: 'stopping' });
  await pass(1000);
  const stopped = await tests('/status', { requestId });
  expect(stopped.body).toMatchObject({ status: 'interrupted', reason: 'canceled' });
  // Long after the call would have ended by itself, the view must still be the same.
  await pass(60_000);
  expect((await tests('/status', { requestId })).body).toEqual(stopped.body);
  // Without a line and a request id no test can be found.
  expect((await maya.post('/v1/lines/redirected-numbers/test/status')).status).toBe(404);
});

test('a number that forwards every call proves just that', async () => {
  // Saving the number again with another scope changes what a returning call proves: every call is
  // forwarded, not just unanswered ones.
  await maya.post('/v1/lines/redirected-numbers', {
    lineId,
    number,
    label: 'Cell',
    scope: 'every',
  });
  await finished({});
  expect((await forwardedNumber()).forwardTypes).toEqual(['unconditional']);
});

test('a forwarded call interrupts a test, and its number is learned', async () => {
  const requestId = randomUUID();
  await tests('', { requestId, number });
  const from = '+14155550177';
  // The call was forwarded by a number that isn't saved yet, so it stops the test and also adds
  // that number behind the first one.
  await turn(sandbox, '/calls/ring', { numberRedirect: { from, reason: 'busy' } });
  expect((await tests('/status', { requestId })).body.status).toBe('interrupted');
  const { body } = await maya.get('/v1/workspace');
  const learned = { number: from, learned: true, forwardTypes: ['busy'] };
  expect(body.lines[0].redirectedNumbers[1]).toMatchObject(learned);
});

test.each([
  ['ambiguous', { lookupStatus: 'found', match: 'network' }],
  ['unavailable', { lookupStatus: 'unavailable', match: 'unknown' }],
  ['pending', { lookupStatus: 'pending' }],
])('a lookup can be made to end as %s', async (answer, view) => {
  await turn(sandbox, '/carrier-lookup', { answer });
  // The first status request starts the lookup; the second, five seconds later, shows how it
  // ended.
  await maya.post('/v1/number-carrier/status', { number });
  await pass(5000);
  expect((await maya.post('/v1/number-carrier/status', { number })).body).toMatchObject(view);
});

test('a line is renamed, and loses a number that forwards into it', async () => {
  // The spaces around the label are dropped.
  await maya.post('/v1/lines/label', { lineId, label: ' Work ' });
  await maya.post('/v1/lines/redirected-numbers/remove', { lineId, number });
  const { body } = await maya.get('/v1/workspace');
  expect(body.lines[0]).toMatchObject({ label: 'Work', redirectedNumbers: [] });
});

test('a carrier is looked up, corrected, and keeps the voicemail number to go back to', async () => {
  const carrier = (command: string, body = {}) =>
    maya.post(`/v1/number-carrier/${command}`, { number, ...body });
  // While the lookup is pending, the SIM's network code gives a candidate, but a general carrier
  // stays in effect.
  expect((await carrier('status', { simMccMnc: '310260' })).body).toMatchObject({
    lookupStatus: 'pending',
    effectiveCarrierId: 'standard-gsm',
    candidates: ['us-t-mobile'],
  });
  await pass(1000);
  const found = (await carrier('status')).body;
  expect(found).toMatchObject({ lookupStatus: 'found', match: 'carrier' });
  expect(found.effectiveCarrierId).toBe(found.detectedCarrierId);

  // The owner's selection takes the place of the detected carrier.
  const selected = await carrier('select', { carrierId: 'us-verizon' });
  expect(selected.body.effectiveCarrierId).toBe('us-verizon');
  const restore = { confirmed: true, destination: '+14155550199' };
  // The code is *71 followed by the number without +1, so +14155550199 gives *714155550199.
  expect((await carrier('restore', { restore })).body.restore).toMatchObject({
    carrierId: 'us-verizon',
    code: '*714155550199',
  });
  // The owner's own line can't be the voicemail to go back to, since calls would keep coming here.
  const own = { confirmed: true, destination: sandbox.account('account-maya').lineNumber };
  expect(await carrier('restore', { restore: own })).toEqual({
    status: 400,
    body: { error: 'That’s your Zandle line. Enter your carrier voicemail number.' },
  });
});
