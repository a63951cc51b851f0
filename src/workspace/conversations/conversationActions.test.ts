/*
 * Drives the phone's conversation actions against a service whose answers can be lost, delayed or
 * refused on a chosen path, and checks what became of each command. One service is started for the
 * whole run, while each test opens its own phone and the fixture is reset afterwards. Results are
 * judged from three sides: what the action resolves or rejects with, what another session reads
 * from the service, and how many requests a path received. Faults are set before the action that
 * is to meet them.
 */
import { eventually, startPhones, type OpenPhone, type Phones } from '../phone.fixture';

const ELENA = '+12025550119';

let phones: Phones;
let phone: OpenPhone;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
beforeEach(async () => {
  phone = await phones.open();
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * Typed in national form on purpose: `recipientOf` turns it into the E.164 number in `ELENA`, so
 * `pendingId` finds the same command.
 */
const send = (text: string) => phone.vizez.sendMessage('(202) 555-0119', text);
const pendingId = (text: string) =>
  phone.vizez.pendingMessageId(ELENA, text, phone.vizez.selectedLineId);

/**
 * Reads through another session, so it counts what the service stored and not what this phone
 * believes it sent.
 */
async function copiesOf(text: string): Promise<number> {
  const { body } = await (await phones.elsewhere()).get('/v1/workspace');
  return body.messages.filter((message: { text: string }) => message.text === text).length;
}

test.each([
  ['once', { lose: 'after' }],
  ['twice', { lose: 'after', times: 2 }],
  ['before it came there', { lose: 'before' }],
] as const)('a text whose answer is lost %s goes out once', async (lost, fault) => {
  const text = `Lost ${lost}`;
  await phones.fault({ path: '/v1/messages', ...fault });
  await send(text);
  expect(await copiesOf(text)).toBe(1);
  // The first text is settled by now, so the same words make a new command and the count goes from
  // 1 to 2.
  await send(text);
  expect(await copiesOf(text)).toBe(2);
});

test('a text that never came has failed, and goes out once when it is sent again', async () => {
  // Two losses use up both the request and its repeat. The read that follows finds no such text,
  // which is what makes the failure certain and a new send harmless.
  await phones.fault({ path: '/v1/messages', lose: 'before', times: 2 });
  await expect(send('On my way')).rejects.toThrow('The connection broke before this was sent.');
  await send('On my way');
  expect(await copiesOf('On my way')).toBe(1);
});

test('a text that the phone has slept upon has failed, and doesn’t go out a day late', async () => {
  await phones.fault({ path: '/v1/messages', delayMs: 300, lose: 'before' });
  const sending = send('At the door');
  // The request must have left before the clock jumps a day, so that its loss is noticed only
  // after the jump and no repeat goes out.
  await eventually(() => expect(phones.times('/v1/messages')).toBe(1));
  await phones.turn('/clock', { ms: 24 * 3_600_000 });
  await expect(sending).rejects.toThrow('The connection broke before this was sent.');
  await phones.turn('/clock', { ms: 0 });
  expect(await copiesOf('At the door')).toBe(0);
});

test('the same words are another text under another id, and the same one after a restart', async () => {
  const reply = (requestId: string) =>
    phone.vizez.sendMessage(ELENA, 'OK', undefined, false, { requestId });
  // Two ids make two commands despite equal words. The third reply reuses `request-2` from a
  // reopened phone and adds nothing, so the count stays 2.
  await Promise.all([reply('request-1'), reply('request-2')]);
  phone.close();
  phone = await phones.open();
  await reply('request-2');
  await phone.vizez.findMessage('request-2');
  await expect(phone.vizez.findMessage('request-3')).rejects.toThrow();
  expect(await copiesOf('OK')).toBe(2);
});

test('a text that the carrier left uncertain is asked for again, and not doubled', async () => {
  await phones.turn('/texts/next', { status: 'uncertain' });
  // The first pass leaves the command open under the answer's id. The second posts that same id,
  // and the service answers with the text it has, so one copy remains.
  for (let time = 0; time < 2; time += 1) {
    await expect(send('Maybe')).rejects.toThrow('The carrier outcome is not confirmed.');
  }
  expect(await copiesOf('Maybe')).toBe(1);
});

test('an accepted text counts as sent when only the read after it fails', async () => {
  await phones.fault({ path: '/v1/sync', status: 500 });
  await send('See you');
  // `send` doesn't wait for its refresh, so the failing read may start only after it has resolved.
  await eventually(() => expect(phones.times('/v1/sync')).toBeGreaterThan(0));
  expect(pendingId('See you')).toBeUndefined();
});

// The last two rows differ only in `gaveUp`: while the service may still learn the outcome, the id
// is kept for asking again; once it has given up, the command is closed.
test.each([
  [{ status: 'failed' }, false],
  [{ status: 'sending_failed' }, false],
  [{ status: 'delivery_failed' }, false],
  [{ status: 'uncertain', gaveUp: true }, false],
  [{ status: 'uncertain' }, true],
])('the answer %j is a failure, and its request id stays: %s', async (outcome, stays) => {
  const text = JSON.stringify(outcome);
  await phones.turn('/texts/next', outcome);
  await expect(send(text)).rejects.toThrow();
  expect(pendingId(text) !== undefined).toBe(stays);
});

// The line is refused while the command is being built, before anything is pending or posted.
test('a text from a line that the account lacks is never sent', async () => {
  await expect(phone.vizez.sendMessage(ELENA, 'Hi', 'gone')).rejects.toThrow(
    'Choose an active messaging line assigned to you.',
  );
  expect(phones.times('/v1/messages')).toBe(0);
});

test('an answer that comes after the account has gone is not acted on', async () => {
  await phones.fault({ path: '/v1/messages', delayMs: 200 });
  const sending = send('Late');
  // Closing only after the request has left, within its 200 ms delay, makes the answer and not the
  // request meet the closed account.
  await eventually(() => expect(phones.times('/v1/messages')).toBe(1));
  phone.close();
  await expect(sending).rejects.toThrow('Your account changed. Check message activity');
});

test('a conversation that is marked read stops being unread', async () => {
  await phones.turn('/texts/receive', { from: ELENA, text: 'New' });
  const elena = () => phones.app.selectPeople(phone.vizez)[0]!;
  await eventually(() => expect(elena().latest?.text).toBe('New'));
  const { unread, conversations } = elena();
  const { lineId, incoming } = conversations[0]!;
  const ids = incoming.map(({ id }) => id);
  await phone.vizez.markConversationRead(lineId, ELENA, ids);
  await eventually(() => expect(elena().unread).toBe(unread - 1));
  expect(await phone.vizez.checkSmsReply(ELENA, lineId)).toEqual({ _tag: 'Ready' });
});

test('a review is reported once, and again only after a failure', async () => {
  const { id } = phone.vizez.calls.find(({ transcript }) => transcript)!;
  const path = `/v1/calls/${id}/review`;
  await phones.fault({ path, status: 500 });
  await expect(phone.vizez.markCallReviewed(id)).rejects.toThrow();
  // The failed call took its mark back, so one of these two posts and the other returns at once,
  // as does the call after them. One failure and one success make 2 requests.
  await Promise.all([phone.vizez.markCallReviewed(id), phone.vizez.markCallReviewed(id)]);
  await phone.vizez.markCallReviewed(id);
  expect(phones.times(path)).toBe(2);
});

test('a follow-up that was changed elsewhere is read again, and the refusal passed on', async () => {
  const { callId, revision } = phone.vizez.callFollowUps[0]!;
  await expect(
    phone.vizez.saveCallFollowUp(callId, 'Old', 'done', revision + 1),
  ).rejects.toMatchObject({
    status: 409,
  });
  // The one read is the refresh after the conflict, which fetches the revision that the next try
  // needs.
  expect(phones.times('/v1/sync')).toBe(1);
});

test('a follow-up whose answer was lost is saved, and its next change goes out', async () => {
  const { callId, revision } = phone.vizez.callFollowUps[0]!;
  await phones.fault({ path: '/v1/calls/follow-up', lose: 'after' });
  // The trailing space shows that the stored text is compared with the trimmed one.
  await phone.vizez.saveCallFollowUp(callId, 'Ring back ', 'done', revision);
  await phone.vizez.saveCallFollowUp(callId, 'Ring back', 'pending', revision + 1);
  // Now nothing arrives: the stored status is still `pending`, not `done`, so the error is passed
  // on.
  await phones.fault({ path: '/v1/calls/follow-up', lose: 'before' });
  await expect(
    phone.vizez.saveCallFollowUp(callId, 'Ring back', 'done', revision + 2),
  ).rejects.toThrow();
});

test('a contact that could not even be sent is certainly not saved', async () => {
  await phones.cutOff();
  // Until the phone has noticed the cut, the connection check would let the request go, and its
  // loss would not be a certain refusal.
  await eventually(() => expect(phone.vizez.connected).toBe(false));
  await expect(phone.vizez.addContact('Ola', '+12025550177')).rejects.toMatchObject({
    outcome: 'rejected',
    message: 'Reconnect before changing your phone service.',
  });
});
