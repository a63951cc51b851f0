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
  await maya.post('/v1/lines/redirected-numbers', { lineId, number, label: 'Cell' });
});
afterEach(() => turn(sandbox, '/clock', { ms: 0 }));

const tests = (command: string, body: object) =>
  maya.post(`/v1/lines/redirected-numbers/test${command}`, { lineId, ...body });
const pass = (ms: number) => turn(sandbox, '/clock', { ms });

async function forwardedNumber() {
  const { body } = await maya.get('/v1/workspace');
  return body.lines[0].redirectedNumbers[0];
}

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
  expect((await tests('', { requestId, number })).body).toMatchObject(started.body);
  expect((await tests('', { requestId: randomUUID(), number })).status).toBe(409);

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
  [undefined, { purpose: 'off-check' }, { status: 'answered', reason: 'voicemail' }, 'turnedOffAt'],
])('a test call that %j for %j ends as %j', async (fate, request, result, time) => {
  if (fate) await turn(sandbox, '/forwarding-tests', { number, ...fate });
  const view = await finished(request);
  expect(view).toMatchObject(result);
  const { lastVerifiedAt, lastFailedAt, turnedOffAt } = await forwardedNumber();
  const written = Object.entries({ lastVerifiedAt, lastFailedAt, turnedOffAt });
  expect(written.filter(([, at]) => at !== undefined).map(([name]) => name)).toEqual(
    time ? [time] : [],
  );
});

test('a stopped test stays stopped', async () => {
  const requestId = randomUUID();
  await tests('', { requestId, number });
  const stopped = await tests('/cancel', { requestId });
  expect(stopped.body).toMatchObject({ status: 'interrupted', reason: 'canceled' });
  await pass(60_000);
  expect((await tests('/status', { requestId })).body).toEqual(stopped.body);
  expect((await maya.post('/v1/lines/redirected-numbers/test/status')).status).toBe(404);
});

test('a line is renamed, and loses a number that forwards into it', async () => {
  await maya.post('/v1/lines/label', { lineId, label: ' Work ' });
  await maya.post('/v1/lines/redirected-numbers/remove', { lineId, number });
  const { body } = await maya.get('/v1/workspace');
  expect(body.lines[0]).toMatchObject({ label: 'Work', redirectedNumbers: [] });
});

test('a carrier is looked up, corrected, and keeps the voicemail number to go back to', async () => {
  const carrier = (command: string, body = {}) =>
    maya.post(`/v1/number-carrier/${command}`, { number, ...body });
  expect((await carrier('status', { simMccMnc: '310260' })).body).toMatchObject({
    lookupStatus: 'pending',
    effectiveCarrierId: 'standard-gsm',
    candidates: ['us-t-mobile'],
  });
  await pass(1000);
  const found = (await carrier('status')).body;
  expect(found).toMatchObject({ lookupStatus: 'found', match: 'carrier' });
  expect(found.effectiveCarrierId).toBe(found.detectedCarrierId);

  const selected = await carrier('select', { carrierId: 'us-verizon' });
  expect(selected.body.effectiveCarrierId).toBe('us-verizon');
  const restore = { confirmed: true, destination: '+14155550199' };
  expect((await carrier('restore', { restore })).body.restore).toMatchObject({
    carrierId: 'us-verizon',
    code: '*714155550199',
  });
  const own = { confirmed: true, destination: sandbox.account('account-maya').lineNumber };
  expect(await carrier('restore', { restore: own })).toEqual({
    status: 400,
    body: { error: 'That’s your Zandle line. Enter your carrier voicemail number.' },
  });
});
