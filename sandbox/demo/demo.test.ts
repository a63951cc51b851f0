/*
 * Reads the filled demo back through the endpoints, as signed-in people see it, and holds it
 * against the app's own schemas and rules. One sandbox with ten years of history serves all the
 * tests, so what one of them sends is still there for the next. That is why the reply to Elena
 * comes only after the unread texts were looked at.
 */
import { decode } from '@/domain/base/record';
import { CallFollowUp } from '@/domain/calls/callFollowUp';
import { LiveCallRecord } from '@/domain/calls/callRecord';
import { CallerIntake } from '@/domain/calls/intake/callerIntake';
import { resolveContactNumber } from '@/domain/contacts/numberResolution';
import { conversationKey } from '@/domain/messaging/conversationKey';
import { isConversationUnread } from '@/domain/messaging/conversationRead';
import { MessageRecord } from '@/domain/messaging/messageRecord';
import type { WorkspaceSnapshot } from '@/domain/sync';
import { type Client, signedIn } from '../client';
import { Sandbox } from '../sandbox';
import { contacts, strangers } from './cast';

/**
 * The id of a shared account has a colon, which is written as %3A in the path.
 */
const family = '/v1/workspaces/workspace%3Afamily/vizez';
const business = '/v1/workspaces/workspace%3Abusiness/vizez';

let sandbox: Sandbox;
let maya: Client;
beforeAll(async () => {
  sandbox = await Sandbox.start({ demo: { years: 10 } });
  maya = await signedIn(sandbox);
});

/**
 * The default is looked up at each call, so it finds the client that `beforeAll` has signed in by
 * then.
 */
const read = async (scope: string, by = maya): Promise<WorkspaceSnapshot> =>
  (await by.get(`${scope}/workspace`)).body;

/**
 * The other side of a text is its sender when it came in and its recipient when it went out.
 */
const peersOf = ({ calls, messages }: WorkspaceSnapshot) =>
  new Set([
    ...calls.map(({ destination }) => destination),
    ...messages.map(({ incoming, from, to }) => (incoming ? from : to)),
  ]);

test.each(['/v1', family, business])('%s holds only what the app accepts', async (scope) => {
  const workspace = await read(scope);
  const { calls, messages, callFollowUps = [], lines } = workspace;
  expect(messages.length).toBeGreaterThan(3);
  // Each filter keeps the offenders, so a failure shows the records themselves and not just a
  // count.
  expect([
    ...calls.filter((call) => !decode(LiveCallRecord, call)),
    ...calls.filter(({ intake }) => intake && !decode(CallerIntake, intake)),
    ...messages.filter((message) => !decode(MessageRecord, message)),
    ...callFollowUps.filter((followUp) => !decode(CallFollowUp, followUp)),
    ...[...calls, ...messages].filter(({ createdAt }) => createdAt > Date.now()),
  ]).toEqual([]);
  // A number has to be stored in the very form that resolving gives back; one that would still
  // change is listed.
  const numbers = [...peersOf(workspace), ...lines.map(({ number }) => number)];
  expect(numbers.filter((number) => resolveContactNumber(number) !== number)).toEqual([]);
  expect(workspace.recordingDisclosure).not.toBeNull();
  expect(workspace.senderTerms?.acceptance).toBeDefined();
});

test('ten years are many people, and leave nothing unread but the week’s news', async () => {
  const workspace = await read('/v1');
  const { calls, messages, conversationReads = [] } = workspace;
  expect(calls.length + messages.length).toBeGreaterThan(9500);
  expect(peersOf(workspace).size).toBeGreaterThan(1500);
  expect(new Set(workspace.contacts.map(({ name }) => name)).size).toBeGreaterThan(1000);
  // Markers belong to a line and a peer together, so the same person can be read on one line and
  // unread on another.
  const markers = new Map(
    conversationReads.map((one) => [conversationKey(one.lineId, one.peer), one]),
  );
  // Each text is judged alone, so that the result names single texts and not whole conversations.
  const unread = messages.filter((text) =>
    isConversationUnread([text], markers.get(conversationKey(text.lineId, text.from))),
  );
  expect(unread.map(({ id }) => id)).toEqual([
    'text-elena-3',
    'text-elena-4',
    'text-tom-1',
    'text-neighbor-1',
    'text-spam-1',
  ]);
});

// Elena has texted in the week, so an answer to her is sent at once. The courier has only called
// and has to write first.
test('whoever has texted can be answered, as typed; who has only called can’t', async () => {
  const reply = { requestId: 'reply-0001', lineId: 'line-maya', text: 'Coming!' };
  const sent = await maya.post('/v1/messages', { ...reply, to: contacts.elena.number });
  expect(sent.body).toMatchObject({ status: 'sent', text: 'Coming!' });
  const question = { lineId: 'line-maya', to: strangers.courier.number };
  expect((await maya.post('/v1/sms/reply-status', question)).body._tag).toBe('RecipientFirst');
});

test('in the business a member has a line of his own', async () => {
  const lineIds = async (by: Client) => (await read(business, by)).lines.map(({ id }) => id);
  expect(await lineIds(maya)).toEqual(['line-desk']);
  // Maya founded the business and still doesn't get `line-accounts` in her list.
  expect(await lineIds(await signedIn(sandbox, 'jonas'))).toEqual(['line-desk', 'line-accounts']);
  expect((await read(business)).threadClaims).toMatchObject([{ isYou: false }, { isYou: true }]);
});
