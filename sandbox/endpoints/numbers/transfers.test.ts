/*
 * Runs number transfers from start to finish through the sandbox's own endpoints. Before each test
 * a new sandbox starts and one account signs in. The tests then send port commands, move the clock
 * and switch how the carrier answers, and read the outcome from the answers or from the workspace.
 * Reading matters here, because transfers catch up with the passed time only when they are looked
 * at.
 */
import { signedIn, turn } from '../../client';
import { Sandbox } from '../../sandbox';

const number = '+14155550123';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
let requests = 0;
beforeEach(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox);
});
afterEach(() => turn(sandbox, '/clock', { ms: 0 }));

/**
 * The body is spread last, so a test can put its own requestId in place of the counted one.
 * Otherwise each call is a new command.
 */
const ports = (command: string, body: object = {}) =>
  maya.post(`/v1/numbers/ports/${command}`, { requestId: `request-${requests++}`, ...body });
const pass = (ms: number) => turn(sandbox, '/clock', { ms });
const workspace = async () => (await maya.get('/v1/workspace')).body;

async function started() {
  const { body } = await ports('start', { number, label: 'Old phone', carrierService: 'att' });
  return body.id as string;
}

async function submitted() {
  const id = await started();
  await ports('details', { id, details: { accountNumber: '77', pin: '1234' } });
  await ports('document', { id, kind: 'loa', filename: 'signed.pdf', file: 'JVBERi0=' });
  expect((await ports('submit', { id })).body).toMatchObject({ status: 'in-process' });
  return id;
}

test('a number moves over, and becomes a line', async () => {
  const id = await submitted();
  // The PIN went in with the details, but the order only notes that details were saved.
  expect(JSON.stringify(await workspace())).not.toContain('1234');
  // Two reviews of a minute each: from in-process to submitted, then to foc-date-confirmed.
  await pass(2 * 60_000);
  const [confirmed] = (await workspace()).portOrders;
  expect(confirmed).toMatchObject({ id, status: 'foc-date-confirmed' });
  expect(confirmed.updates).toMatchObject([{ sequence: 1, kind: 'foc-confirmed' }]);
  expect((await ports('seen', { id, through: 1 })).body.seenUpdate).toBe(1);

  // The confirmed date lies three days after the second review.
  await pass(3 * 86_400_000);
  expect((await ports('refresh', { id })).body.status).toBe('ported');
  const moved = await workspace();
  expect(moved.lines.at(-1)).toMatchObject({ id, number, label: 'Old phone', sms: true });

  await maya.post('/v1/numbers/release', { lineId: id, confirmNumber: number });
  const released = await workspace();
  expect(released.portOrders[0].releasedAt).toEqual(expect.any(Number));
  // Each look at the workspace tries to set up transfers that have no line, so it is read once
  // more to see that the released number stays away.
  expect((await workspace()).lines).toHaveLength(1);
});

test('a start whose answer is lost is the same transfer when started again', async () => {
  await turn(sandbox, '/carrier', { answer: 'lost' });
  const id = await started();
  // This start carries another requestId, so it is the number that leads back to the open
  // transfer.
  expect(await started()).toBe(id);
  expect((await ports('refresh', { id })).body.pendingCommandId).toBeDefined();
  await turn(sandbox, '/carrier', { answer: 'done' });
  // The carrier had already carried out the create, so the refresh only has to learn that and
  // clear the pending command.
  const { body } = await ports('refresh', { id });
  expect(body).toMatchObject({ id, status: 'draft' });
  expect(body.pendingCommandId).toBeUndefined();
});

test('a refused start leaves one stopped transfer, however often it is repeated', async () => {
  await turn(sandbox, '/carrier', { answer: 'refused' });
  // A fixed requestId makes the second start a repeat of the same command, which must not add a
  // second order.
  const start = { requestId: 'start-1', number, label: 'Old phone' };
  expect((await ports('start', start)).status).toBe(422);
  expect((await ports('start', start)).status).toBe(422);
  expect((await workspace()).portOrders).toMatchObject([{ status: 'failed' }]);
});

test('a refused change leaves the transfer open for another try', async () => {
  const id = await started();
  await turn(sandbox, '/carrier', { answer: 'refused' });
  const details = { id, details: { accountNumber: '77' } };
  expect((await ports('details', details)).status).toBe(422);
  await turn(sandbox, '/carrier', { answer: 'done' });
  expect((await ports('details', details)).body).toMatchObject({ detailsSaved: true });
  // Details alone are not enough: without the signed form, requirementsMet stays false.
  expect((await ports('submit', { id })).status).toBe(409);
});

test('a carrier that wants a correction gets one, and a canceled transfer ends', async () => {
  const id = await submitted();
  const reasons = [{ code: 'PIN_MISMATCH', description: 'The PIN is wrong.' }];
  await turn(sandbox, '/transfers', { number, status: 'exception', reasons });
  const [corrected] = (await workspace()).portOrders;
  expect(corrected).toMatchObject({ status: 'exception', reasons });
  // No report follows an exception by itself; the transfer waits until it is submitted again.
  expect((await ports('submit', { id })).body.status).toBe('in-process');
  expect((await ports('cancel', { id })).body.status).toBe('cancel-pending');
  await pass(60_000);
  expect((await ports('refresh', { id })).body.status).toBe('cancelled');
  // A cancelled transfer no longer counts as open, so the same number gets a new one.
  expect(await started()).not.toBe(id);
});

test('the letter of authorization is a PDF', async () => {
  const id = await started();
  const { file } = (await ports('authorization', { id })).body;
  expect(Buffer.from(file, 'base64').toString('latin1')).toMatch(/^%PDF-1\.4[^]*%%EOF\n$/);
});

test('a carrier that asks for a bill waits for it, and for its own look at it', async () => {
  await turn(sandbox, '/transfers/bill', { bill: 'asked' });
  const id = await started();
  await ports('details', { id, details: { accountNumber: '77' } });
  const upload = async (kind: string) =>
    (await ports('document', { id, kind, filename: 'a.pdf', file: 'JVBERi0=' })).body;
  expect((await upload('loa')).requirementsMet).toBe(false);
  expect((await upload('invoice')).requirementsMet).toBe(true);
  // The switch also recomputes transfers that exist already, so the uploaded bill stops counting.
  await turn(sandbox, '/transfers/bill', { bill: 'unchecked' });
  expect((await ports('refresh', { id })).body.requirementsMet).toBe(false);
});
