import type { PersonTimelineEvent, ProjectedConversation } from '@/presentation';
import { sendingReply, type SentReplies } from '@/workspace';

const lineOf = (event: PersonTimelineEvent) => (event.call ? event.call.lineId : event.lineId);

/** Adds what is on its way in any of a person's conversations, whichever line they chose since. */
export function withSendingReplies(
  events: readonly PersonTimelineEvent[],
  conversations: readonly Pick<ProjectedConversation, 'key' | 'lineId'>[],
  sent: SentReplies,
): readonly PersonTimelineEvent[] {
  return conversations.reduce((shown, conversation) => {
    const reply = sendingReply(conversation, shown, sent);
    if (!reply) return shown;
    const last = shown.at(-1);
    const lineChange = last !== undefined && lineOf(last) !== reply.lineId;
    return [...shown, { ...reply, conversationKey: conversation.key, lineChange }];
  }, events);
}
