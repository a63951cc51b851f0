/*
 * Appends one provisional outgoing text to a conversation's events, or hands back the same array
 * when there is nothing to add.
 */
import type { PersonTimelineEvent } from '@/presentation';
import type { SentWords } from '@/workspace';

type Target = { key: string; lineId: string };

const lineOf = (event: PersonTimelineEvent) => (event.call ? event.call.lineId : event.lineId);

/** Adds the reply that was sent last in a conversation, until the service's record of it has come. */
export function withSendingReply(
  events: readonly PersonTimelineEvent[],
  { key, lineId }: Target,
  reply: SentWords | undefined,
): readonly PersonTimelineEvent[] {
  // The request id is required because it becomes the event's id, which the next check looks for.
  if (!reply?.requestId || reply.state === 'returned') return events;
  const id = reply.requestId;
  // A recorded text with this id replaces the provisional one, so the reply isn't shown twice.
  if (events.some((event) => !event.call && event.id === id)) return events;
  const last = events.at(-1);
  const sending: PersonTimelineEvent = {
    id,
    conversationKey: key,
    lineId,
    line: '',
    lineChange: last !== undefined && lineOf(last) !== lineId,
    text: reply.text.trim(),
    createdAt: reply.sentAt,
    outgoing: true,
    status: 'dispatching',
  };
  return [...events, sending];
}
