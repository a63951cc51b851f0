/*
 * Merges replies still on their way into a person's timeline. The replies of all the given
 * conversations are put in order of creation first, then appended after the given events, so they
 * stand below these whatever their times.
 */
import type { PersonTimelineEvent, ProjectedConversation } from '@/presentation';
import { sendingReplies, type SentText } from '@/workspace';

const lineOf = (event: PersonTimelineEvent) => (event.call ? event.call.lineId : event.lineId);

/** Adds what is on its way in any of a person's conversations, whichever line they chose since. */
export function withSendingReplies(
  events: readonly PersonTimelineEvent[],
  conversations: readonly Pick<ProjectedConversation, 'key' | 'lineId'>[],
  sent: readonly SentText[],
): readonly PersonTimelineEvent[] {
  if (sent.length === 0) return events;
  return conversations
    .flatMap((conversation) =>
      sendingReplies(conversation, events, sent).map((reply) => ({
        ...reply,
        conversationKey: conversation.key,
      })),
    )
    .toSorted((one, other) => one.createdAt - other.createdAt)
    .reduce<readonly PersonTimelineEvent[]>((shown, reply) => {
      // Reads the list as built so far, so a second reply is compared with the first one added:
      // after an event on line A, two replies on line B get true, then false.
      const last = shown.at(-1);
      const lineChange = last !== undefined && lineOf(last) !== reply.lineId;
      return [...shown, { ...reply, lineChange }];
    }, events);
}
