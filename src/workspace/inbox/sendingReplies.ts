import {
  latestEventAt,
  type ConversationEvent,
  type PersonThread,
  type ProjectedConversation,
  type TextEvent,
} from '@/presentation';
import type { SentWords } from './sentWords';

/** The last of each conversation, by its key. */
export type SentReplies = Readonly<Record<string, SentWords | undefined>>;

type Target = Pick<ProjectedConversation, 'key' | 'lineId'>;

/** The reply that was sent last in a conversation, until the service's record of it is among the events. */
export function sendingReply(
  { key, lineId }: Target,
  events: readonly ConversationEvent[],
  sent: SentReplies,
): TextEvent | undefined {
  const reply = sent[key];
  const id = reply?.requestId;
  if (!id || reply.state === 'returned') return undefined;
  if (events.some((event) => !event.call && event.id === id)) return undefined;
  const [text, createdAt] = [reply.text.trim(), reply.sentAt];
  return { id, lineId, line: '', text, createdAt, outgoing: true, status: 'dispatching' };
}

/** Those whose outcome is still to come. */
export const repliesUnderWay = (sent: SentReplies): SentReplies =>
  Object.fromEntries(Object.entries(sent).filter(([, reply]) => reply?.state === 'sending'));

/** Gives whoever is being answered that reply as their newest event. */
export function withRepliesUnderWay(
  people: readonly PersonThread[],
  underWay: SentReplies,
): readonly PersonThread[] {
  if (Object.keys(underWay).length === 0) return people;
  return people.map((person) => {
    if (!person.conversations.some(({ key }) => underWay[key])) return person;
    const conversations = person.conversations
      .map((conversation) => {
        const { messages } = conversation;
        const reply = sendingReply(conversation, messages, underWay);
        return reply ? { ...conversation, messages: [...messages, reply] } : conversation;
      })
      .toSorted((one, other) => (latestEventAt(other) ?? 0) - (latestEventAt(one) ?? 0));
    return { ...person, conversations };
  });
}
