/*
 * Builds call records from a few small helpers and checks the card made of them: which call is
 * chosen, its stage and actions, and its texts. A card from the first step is then passed on to
 * the functions for a finished call and for a held reply, so those are tested on real input. The
 * last table checks the outcome text by itself.
 */
import type { LiveCallRecord } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import {
  callSurfacePayload,
  finishedCallSurface,
  heldReplyCallSurface,
  type CallSurfaceInput,
} from './callSurfacePayload';
import { callSurfaceOutcome } from './surfaceTexts';

type Fields = Partial<LiveCallRecord>;

/**
 * A call that the assistant is handling, at stage "answered" unless a test's fields, which are
 * spread last, say otherwise.
 */
const screened = (fields: Fields = {}) =>
  exampleCall({
    status: 'in-progress',
    mode: 'delegate',
    transport: 'room',
    name: 'Sam Lee',
    assistantJoined: true,
    assistantStatus: 'active',
    participation: 'assistant_active',
    ...fields,
  });
/**
 * The request counts as waiting because its status is "offered" and the phase isn't "ended"; the
 * actor must also equal the one the card is made for.
 */
const asking = (actor = 'owner', reason = 'It is urgent.'): Fields => ({
  assistance: {
    callId: 'call-0001',
    revision: 1,
    phase: 'inviting',
    requests: [{ id: 'ask', actor, name: '', reason, createdAt: 0, until: 9, status: 'offered' }],
  },
});
/**
 * Even an intake without fields moves the stage from "answered" to "asked".
 */
const intake = (status: string, fields = {}): Fields => ({
  intake: { status, fields, updatedAt: 1 },
});
/**
 * Read from the end, 5, 3 and 2 fill the three turns: 4 is blank and takes no place, so 1 is left
 * out. The 3,665 seconds of segment 2 are 61 minutes and 5 seconds, while a full day, as in 3, is
 * out of range and gives no time.
 */
const talk: Fields = {
  transcriptSegments: [
    { id: '1', speaker: 'remote', text: 'Too old to be shown' },
    { id: '2', speaker: 'remote', text: 'Hi', startedAtMs: 3_665_000 },
    { id: '3', speaker: 'assistant', text: 'Who is\ncalling?', startedAtMs: 86_400_000 },
    { id: '4', speaker: 'remote', text: ' ' },
    { id: '5', speaker: 'remote', text: 'Thanks' },
  ],
};

const cardOf = (calls: LiveCallRecord[], more?: Partial<CallSurfaceInput>) =>
  callSurfacePayload({ calls, actor: 'owner', lines: [], ...more });

test('the card shows the call that needs the owner, else the active one, else the newest', () => {
  const idle = [exampleCall({ status: 'in-progress' }), screened({ status: 'completed' })];
  // Both idle calls stay in the list to show that they are passed over: one has no assistant, the
  // other has ended.
  const live = [...idle, screened({ id: 'old' }), screened({ id: 'new', createdAt: 2e6 })];
  const active = { activeCallId: 'old' };
  expect(cardOf(idle)).toBeNull();
  expect(cardOf(live)?.callId).toBe('new');
  expect(cardOf(live, active)?.callId).toBe('old');
  // The call that asks wins although it comes last and another one is active.
  expect(cardOf([...live, screened({ id: 'asks', ...asking() })], active)?.callId).toBe('asks');
});

const takeover = {
  requestId: 't',
  requestedAt: 0,
  expiresAt: 9,
  requestedBy: 'assistant' as const,
};

// The columns are the fields, the stage, the actions and whether the card has a "replies" key at
// all. A waiting request replaces the reply actions but keeps the replies, whereas a takeover
// leaves neither.
test.each<[string, Fields, string, string, boolean]>([
  ['has just answered', {}, 'answered', 'reply:0 reply:1 takeover', true],
  ['is joining', { assistantStatus: 'joining' }, 'answered', '', false],
  ['takes a message', intake('collecting'), 'asked', 'reply:0 reply:1 takeover', true],
  ['asks the owner in', asking(), 'needsYou', 'notNow listen join', true],
  ['rings the owner', { takeover }, 'needsYou', '', false],
  ['has handed over', { participation: 'owner_active', ...talk }, 'answered', '', false],
])('while the assistant %s', (_, fields, stage, actions, replies) => {
  const card = cardOf([screened(fields)])!;
  expect([card.stage, card.actions.join(' '), 'replies' in card]).toEqual([
    stage,
    actions,
    replies,
  ]);
  // The last row does have a transcript, which is withheld while the owner is talking.
  expect(card.turns).toBeUndefined();
});

test('a stranger is named by the number as people write it, in the title and in what was said', () => {
  const { callerName, turns } = cardOf([screened({ ...talk, name: '+12025550123' })])!;
  expect([callerName, turns?.[0]?.speakerDisplayName]).toEqual(Array(2).fill('(202) 555-0123'));
});

test('a request for another member does not call for this one', () => {
  // The card is made for "owner", so the request finds no match and the stage stays as it was.
  expect(cardOf([screened(asking('member-2'))])).toMatchObject({ stage: 'answered' });
});

test('a card tells who calls, on which line, and what was said last', () => {
  // The reason is 206 characters long. Cut to 160 it is "Needs " (6), 153 times "x" and the
  // ellipsis.
  const call = screened({ ...talk, ...asking('owner', `Needs ${'x'.repeat(200)}`) });
  const card = cardOf([call], {
    lines: [{ id: 'line-1', number: '+12025550100', label: ' Studio ' }] as never,
    account: { id: 'family', name: 'the Lees' },
    groups: [{ name: 'Clients', numbers: [call.destination] }],
    handling: {},
  })!;
  expect(card).toMatchObject({
    requestId: 'ask',
    summary: `Needs ${'x'.repeat(153)}…`,
    lineLabel: 'Studio',
    lineKind: 'work',
    accountInitial: 'T',
    callerInitials: 'SL',
    groupLabel: 'Clients',
    notNow: 'the assistant takes a message',
    detail: 'Who is calling?',
    quote: 'Sam: “Thanks”',
    transcriptCount: 5,
  });
  expect(card.turns?.map(({ speaker, at }) => [speaker, at])).toEqual([
    ['caller', '61:05'],
    ['assistant', undefined],
    ['caller', undefined],
  ]);
  // The match above would accept an extra key that holds undefined, so the values are searched for
  // one.
  expect(Object.values(card)).not.toContain(undefined);

  const finished = finishedCallSurface(card, { ...call, summary: 'Booked.' }, true);
  expect(finished).toMatchObject({
    stage: 'done',
    actions: [],
    outcome: 'Booked.',
    outcomeSettled: true,
  });
  // What was said or asked during the call must be gone from the finished card, the request's id
  // "ask" included.
  expect(JSON.stringify(finished)).not.toMatch(/Thanks|Needs|calling|ask"/);
});

test('a caller without a name is a number, and a reply takes the replies away', () => {
  // A blank name gives way to the destination. As that has no initials, the quote has no first
  // name before it.
  const card = cardOf([screened({ name: ' ', ...talk })])!;
  expect(card).toMatchObject({
    callerName: '(202) 555-0123',
    callerInitials: '#',
    quote: '“Thanks”',
  });
  expect([card.unknownCaller, card.avatarTone]).toEqual([true, undefined]);
  // This card had no summary, so the confirmation takes its place.
  const held = heldReplyCallSurface(card, 'Take a message');
  expect([held.actions, held.replies, held.summary]).toEqual([
    ['takeover'],
    undefined,
    'Passed to your assistant: “Take a message”',
  ]);
});

/**
 * The summary equals the request's reason, so it counts as an outcome only once the call has been
 * summed up.
 */
const repeats = { summary: 'It is urgent.', ...asking() };

test.each<[Fields, string?, string?]>([
  [{ participation: 'owner_answered' }, 'You answered the call.', 'owner'],
  [{ participation: 'owner_active', status: 'completed' }, 'Call ended', 'owner'],
  [{ summary: 'Caller message:  Ring me.' }, 'Ring me.', 'caller'],
  [{ ...repeats, postCallStatus: 'complete' }, 'It is urgent.', 'assistant'],
  [{ ...repeats, ...intake('collecting', { reason: { value: ' A leak ' } }) }, 'A leak', 'caller'],
  [{ ...repeats, ...intake('submitted') }, 'Assistant took a message', 'assistant'],
  [{ summary: 'Booked.', error: 'It broke off.' }, undefined, undefined],
])('the outcome of a call (%#)', (fields, outcome, outcomeBy) => {
  // The last row expects undefined: its error discards the summary, and there is no intake to fall
  // back on.
  expect(callSurfaceOutcome(screened(fields))).toEqual(outcome && { outcome, outcomeBy });
});
