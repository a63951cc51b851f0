/*
 * Sends and receives texts through one sandbox that all tests share, so messages, opt-outs and the
 * clock carry over from one to the next. That is why the tests use different strangers, and why
 * Jonas's opt-out has to be lifted before a later test texts him. Maya's side goes through the
 * client; the other side and the carrier act through switches.
 */
import { smsOptedOutGuidance, smsRecipientFirstGuidance } from '@/domain/messaging/smsPolicyError';
import { firstResponseDisclosure } from '@/domain/messaging/smsReply';
import { signedIn, turn } from '../client';
import { Sandbox } from '../sandbox';

const mayasLine = { lineId: 'line-maya', number: '+12025550143' };
const jonas = '+12025550187';

let sandbox: Sandbox;
let maya: Awaited<ReturnType<typeof signedIn>>;
let requests = 0;

beforeAll(async () => {
  sandbox = await Sandbox.start();
  maya = await signedIn(sandbox, 'maya');
});
afterAll(() => turn(sandbox, '/clock', { ms: 0 }));

/**
 * A new request id each time, for a repeated id counts as the same request; `fields` can replace
 * any of these.
 */
const text = (to: string, fields: object = {}) => ({
  requestId: `request-${(requests += 1)}`,
  lineId: mayasLine.lineId,
  to,
  text: 'Hello',
  ...fields,
});
const availability = (to: string) =>
  maya.post('/v1/sms/reply-status', { lineId: mayasLine.lineId, to }).then(({ body }) => body);

/** Somebody texts Maya, a little later than whatever came before. */
async function receive(from: string, words: string): Promise<{ id: string; createdAt: number }> {
  // Without the step two texts could bear the same time, and the read marker would then name both.
  await turn(sandbox, '/clock', { ms: 10 });
  return turn(sandbox, '/texts/receive', { from, text: words }) as never;
}

test('a stranger must text first; then the first reply carries the disclosure', async () => {
  const stranger = '+14155552671';
  expect(await availability(stranger)).toEqual({ _tag: 'RecipientFirst' });
  expect(await maya.post('/v1/messages', text(stranger))).toEqual({
    status: 403,
    body: { error: smsRecipientFirstGuidance, code: 'SMS_RECIPIENT_FIRST', unsent: true },
  });

  await receive(stranger, 'Is the room still free?');
  expect(await availability(stranger)).toEqual({ _tag: 'Ready' });
  expect(await maya.post('/v1/messages', text(stranger))).toMatchObject({
    status: 200,
    body: { text: `${firstResponseDisclosure}\n\nHello`, status: 'sent' },
  });
  expect((await maya.post('/v1/messages', text(stranger))).body.text).toBe('Hello');
});

test('a repeated request sends nothing twice', async () => {
  const receiver = await signedIn(sandbox, 'jonas');
  // Jonas has not written first, yet he gets the text: his number belongs to an account in this
  // sandbox.
  const request = text(jonas);
  const first = await maya.post('/v1/messages', request);
  expect(first.body).toMatchObject({ id: request.requestId, status: 'sent' });
  expect(await maya.post('/v1/messages', request)).toEqual(first);
  // The same id with other words is not a repetition, so it is refused.
  expect(await maya.post('/v1/messages', { ...request, text: 'Other' })).toMatchObject({
    status: 409,
  });

  const { messages } = (await receiver.get('/v1/workspace')).body;
  // Three requests, one text with Jonas.
  expect(messages.filter(({ from }: { from: string }) => from === mayasLine.number)).toHaveLength(
    1,
  );
});

test('a STOP takes effect at once, and a START ends it', async () => {
  const stranger = '+14155552672';
  await receive(stranger, 'Hello');
  // Spaces and lower case do not hide the keyword.
  await receive(stranger, ' stop ');
  // Back to the state of a stranger, although this one has texted before.
  expect(await availability(stranger)).toEqual({ _tag: 'RecipientFirst' });
  expect((await maya.post('/v1/messages', text(stranger))).body.code).toBe('SMS_RECIPIENT_FIRST');

  await receive(stranger, 'START');
  expect((await maya.post('/v1/messages', text(stranger))).body.status).toBe('sent');
});

test("an opt-out also holds on the service's own network", async () => {
  await receive(jonas, 'Stop');
  // On this network nobody has to text first, so the answer is `Refused` and not `RecipientFirst`.
  expect(await availability(jonas)).toEqual({
    _tag: 'Refused',
    message: smsOptedOutGuidance,
  });
  // The send itself is not turned away: it gives a text with the status `failed`.
  expect((await maya.post('/v1/messages', text(jonas))).body).toMatchObject({
    status: 'failed',
    error: smsOptedOutGuidance,
  });

  // Also needed by the next test, which texts Jonas again.
  await receive(jonas, 'unstop');
  expect((await maya.post('/v1/messages', text(jonas))).body.status).toBe('sent');
});

test('the carrier may report that a text failed', async () => {
  const { id } = (await maya.post('/v1/messages', text(jonas))).body;
  const report = { id, status: 'delivery_failed', errorCode: '40005' };
  // The report holds only the code; the sentence is worked out from it.
  expect(await turn(sandbox, '/texts/report', report)).toMatchObject({
    ...report,
    error: 'Not delivered: this text expired before it could be delivered (40005)',
  });
});

test('texts are marked read, up to the newest', async () => {
  const stranger = '+14155552673';
  const first = await receive(stranger, 'Hello');
  const second = await receive(stranger, 'Are you there?');
  const read = (...messageIds: string[]) =>
    maya.post('/v1/conversations/read', { lineId: mayasLine.lineId, peer: stranger, messageIds });

  // Only the second text is named, for it alone bears the time in `through`.
  const marker = {
    lineId: mayasLine.lineId,
    peer: stranger,
    through: second.createdAt,
    idsAtThrough: [second.id],
  };
  expect(await read(first.id, second.id)).toEqual({ status: 200, body: marker });
  // Reading an older text does not move the marker back.
  expect((await read(first.id)).body).toEqual(marker);
  expect((await maya.get('/v1/workspace')).body.conversationReads).toEqual([marker]);
  expect(await read('unknown')).toEqual({
    status: 400,
    body: { error: 'Message does not belong to this conversation.' },
  });
});

test('an invitation tells how to text the line first', async () => {
  const invite = (senderName: string) =>
    maya.post('/v1/sms/invitations', { lineId: mayasLine.lineId, senderName });
  expect((await invite('Maya')).body).toMatchObject({
    senderName: 'Maya',
    number: mayasLine.number,
    code: expect.stringMatching(/^[A-Z2-9]{12}$/),
    url: expect.stringContaining('/sms?code='),
  });
  // A name of mere spaces counts as none.
  expect((await invite(' ')).status).toBe(400);
});
