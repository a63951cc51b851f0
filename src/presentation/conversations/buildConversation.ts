/*
 * Builds a conversation from the texts and calls that share a key, or an empty one for a target
 * without records. Texts and calls are first turned into events, one per record object, then
 * merged by time; the newest event decides the line and the first choice of number. Both builders
 * pass their result through `dated`, which derives the date from the messages.
 */
import {
  conversationKey,
  conversationPersonName,
  type MessageRecord,
  normalizeConversationNumber,
} from '@/domain';
import type { PresentedCall } from '../calls/presentedCall';
import { lazyFields } from '../reuse/lazyFields';
import { perObject } from '../reuse/perObject';
import { shortDate } from '../words/dates';
import {
  type CallEvent,
  latestEventAt,
  messagePeer,
  type ProjectedConversation,
  type TextEvent,
} from './conversation';
import type { ContactNames } from './conversationNames';

/** A conversation that must exist although nothing may have been exchanged in it. */
export type ConversationTarget = { lineId: string; number: string };

/**
 * The same record gives the same event object again, which lets a rebuilt conversation be compared
 * with the previous one. The line's own number is `to` on a received text and `from` on a sent
 * one, the reverse of `messagePeer`.
 */
const textEvent = perObject((text: MessageRecord): TextEvent => ({
  id: text.id,
  createdAt: text.createdAt,
  line: text.incoming ? text.to : text.from,
  lineId: text.lineId,
  text: text.text,
  senderLabel: text.senderLabel,
  senderMembershipId: text.senderMembershipId,
  outgoing: !text.incoming,
  status: text.status,
  unconfirmedAt: text.unconfirmedAt,
  media: text.media,
  error: text.error,
  errorCode: text.errorCode,
  smsDisclosureVersion: text.smsDisclosureVersion,
}));

export const callEvent: (call: PresentedCall) => CallEvent = perObject((call: PresentedCall) => ({
  call,
  createdAt: call.createdAt,
  text: call.summary,
}));

const dated = lazyFields({
  // Without messages there is no time to show, so an empty conversation reads "New".
  date(conversation: Pick<ProjectedConversation, 'messages'>) {
    const at = latestEventAt(conversation);
    return at === undefined ? 'New' : shortDate(at);
  },
});

const oldestFirst = (one: { createdAt: number }, other: { createdAt: number }) =>
  one.createdAt - other.createdAt;

/** The conversation of records that share a key; none without records. */
export function buildConversation(
  key: string,
  givenTexts: readonly MessageRecord[],
  calls: readonly PresentedCall[],
  contactName: string | undefined,
): ProjectedConversation | undefined {
  const texts = givenTexts.toSorted(oldestFirst);
  // The sort is stable: a text and a call of the same moment keep the text first, so the call
  // counts as the newest.
  const messages = [...texts.map(textEvent), ...calls.map(callEvent)].toSorted(oldestFirst);
  const newest = messages.at(-1);
  if (!newest) return undefined;
  // If the newest event is a text, `texts` can't be empty, so its first item is there to name the
  // other side.
  const number = normalizeConversationNumber(newest.call?.destination ?? messagePeer(texts[0]!));
  // Sorted on a copy, as the given calls need not be in order; the names are then handed over
  // newest first.
  const callNames = calls.toSorted(oldestFirst).map(({ name }) => name);
  return dated({
    key,
    number,
    name: conversationPersonName({ contactName, callNames: callNames.toReversed(), number }),
    line: newest.call ? newest.call.lineLabel : newest.line,
    lineId: newest.call ? newest.call.lineId : newest.lineId,
    incoming: texts.filter(({ incoming }) => incoming),
    messages,
  });
}

export function emptyConversation(
  target: ConversationTarget,
  contactNames: ContactNames,
): ProjectedConversation {
  // Made like the keys of recorded conversations, so that a target can be recognised among them.
  const key = conversationKey(target.lineId, target.number);
  const number = normalizeConversationNumber(target.number);
  const name = conversationPersonName({ contactName: contactNames.get(key), number });
  return dated({ key, number, name, line: '', lineId: target.lineId, incoming: [], messages: [] });
}
