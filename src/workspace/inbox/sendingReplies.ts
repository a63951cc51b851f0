import { onPhoneClock } from '@/platform/serviceClock';
import {
  latestEventAt,
  type ConversationEvent,
  type PersonThread,
  type ProjectedConversation,
  type TextEvent,
} from '@/presentation';
import type { SentText } from './sentTexts';

type Target = Pick<ProjectedConversation, 'key' | 'lineId'>;

/** As the service's own records name them. */
const statuses = {
  sending: 'dispatching',
  checking: 'uncertain',
  interrupted: 'uncertain',
  sent: 'sent',
} as const;

/** What was sent in a conversation, until the service's records of it are among the events. */
export function sendingReplies(
  { key, lineId }: Target,
  events: readonly ConversationEvent[],
  sent: readonly SentText[],
): readonly TextEvent[] {
  return sent.flatMap(({ id, conversationKey, text, sentAt: createdAt, state }) => {
    if (conversationKey !== key || state === 'returned') return [];
    if (events.some((event) => !event.call && event.id === id)) return [];
    const shown = { id, lineId, line: '', text: text.trim(), createdAt };
    return { ...shown, outgoing: true, status: statuses[state] };
  });
}

/**
 * One that didn't come counts as failed until something newer happens. Its words have gone back into
 * their draft, where they may have been changed since.
 */
function returnedReplies(
  conversation: ProjectedConversation,
  unsent: readonly SentText[],
): readonly TextEvent[] {
  const { key, lineId } = conversation;
  const latestAt = onPhoneClock(latestEventAt(conversation) ?? 0);
  return unsent
    .filter((one) => one.conversationKey === key && one.failed)
    .filter(({ sentAt }) => sentAt > latestAt)
    .map(({ id, sentAt: createdAt }) => {
      const event = { id, lineId, line: '', text: '', createdAt };
      return { ...event, outgoing: true, status: 'failed' };
    });
}

/** Gives whoever is being answered that reply as their newest event. */
export function withRepliesUnderWay(
  people: readonly PersonThread[],
  unsent: readonly SentText[],
): readonly PersonThread[] {
  if (unsent.length === 0) return people;
  return people.map((person) => {
    const isAnswered = ({ key }: Target) => unsent.some((text) => text.conversationKey === key);
    if (!person.conversations.some(isAnswered)) return person;
    const conversations = person.conversations
      .map((conversation) => {
        const { messages } = conversation;
        const replies = [
          ...returnedReplies(conversation, unsent),
          ...sendingReplies(conversation, messages, unsent),
        ];
        return replies.length > 0
          ? { ...conversation, messages: [...messages, ...replies] }
          : conversation;
      })
      .toSorted((one, other) => (latestEventAt(other) ?? 0) - (latestEventAt(one) ?? 0));
    return { ...person, conversations };
  });
}
