/*
 * Checks that a person's number and LID lead to one conversation and one participant, when
 * resolving is refused, and what scope an action on a message gets. The alias tests share one
 * account and one piece of evidence, which ties ann's number to bob's LID. The conversation test
 * feeds the aliases of its first call into the second, as a store would.
 */
import { decodeConversationAlias, resolveChannelAlias, resolveParticipantAliases } from './aliases';
import { ann, bob, choir, outcome } from './chats.fixture';
import { channelTargetScope } from './targetScope';

const accountId = 'wa';
const evidence = { kind: 'protocol-pn-lid', vizez: ann.id, lid: bob.id };
const alias = (thread: object, conversationId: string) => ({
  version: 2,
  accountId,
  thread,
  conversationId,
});

test('a chat first seen by number and later by LID stays one conversation', () => {
  const first = resolveChannelAlias({ accountId, thread: ann, aliases: [], mintedId: 'one' });
  const later = resolveChannelAlias({
    accountId,
    thread: bob,
    aliases: first.aliases,
    evidence,
    mintedId: 'two',
  });
  // The asked thread comes first, then the other address. The minted 'two' is dropped because
  // 'one' was already known.
  expect(later).toEqual({ conversationId: 'one', aliases: [alias(bob, 'one'), alias(ann, 'one')] });
  const [byLid, byNumber] = later.aliases;
  expect(decodeConversationAlias(byLid, accountId, byLid!.thread)).toEqual(byLid);
  expect(decodeConversationAlias(byLid, accountId, byNumber!.thread)).toBeUndefined();
});

// Each row overrides part of a valid question: two known conversations for one person, evidence
// that does not name the asked thread, an alias of another account with no minted id to fall back
// on, and an alias of an old version.
test.each([
  ['conflict', { evidence, aliases: [alias(ann, 'one'), alias(bob, 'two')] }],
  ['evidence', { evidence, thread: choir }],
  ['missing', { aliases: [{ ...alias(ann, 'one'), accountId: 'another' }] }],
  ['invalid', { aliases: [{ ...alias(ann, 'one'), version: 1 }] }],
])('resolving is refused as "%s"', (reason, input) => {
  expect(
    outcome(() => resolveChannelAlias({ accountId, thread: ann, aliases: [], ...input })),
  ).toBe(reason);
});

test('both addresses of a person take the participant that one of them has', () => {
  const known = { version: 2, accountId, participant: bob.id, participantId: 'known' };
  // The number comes first in the result although the LID was the known one, and 'new' goes
  // unused.
  expect(
    resolveParticipantAliases({ accountId, evidence, aliases: [known], mintedId: 'new' }),
  ).toEqual([{ ...known, participant: ann.id }, known]);
});

// Each row holds the arguments of channelTargetScope; undefined stands for a refusal. One
// differing flag in the second list is enough to turn 'participant' into a refusal.
test.each<[Parameters<typeof channelTargetScope>, string | undefined]>([
  [[['p'], []], 'whole'],
  [[['p'], [], 'p'], 'whole'],
  [[['p'], [], 'q'], 'participant'],
  [[['p'], [], 'p', ['p']], 'participant'],
  [[['p', 'q'], [true, true], 'p'], 'participant'],
  [[['p', 'q'], [true, false], 'p'], undefined],
  [[['p', undefined], [], 'r'], undefined],
  [[['p'], [], undefined, ['p']], undefined],
])('an action on %j means: %s', (asked, kind) => {
  if (kind) expect(channelTargetScope(...asked).kind).toBe(kind);
  else expect(outcome(() => channelTargetScope(...asked))).toBe('ambiguous-participant');
});
