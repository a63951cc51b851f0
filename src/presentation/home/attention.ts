import {
  type AttentionFlags,
  type CallFollowUp,
  type ConversationRead,
  isConversationUnread,
} from '@/domain';
import { tookMessage } from '../calls/assistantRole';
import { missedCall } from '../calls/callStatus';
import { latestPendingFollowUp, type ProjectedConversation } from '../conversations/conversation';

/** What of a conversation waits for the owner. */
export type HomeAttention = {
  unreadCount: (conversation: ProjectedConversation) => number;
  followUpFor: (conversation: ProjectedConversation) => CallFollowUp | undefined;
};

/** `readIds` were read here, and the service's marker doesn't say so yet. */
export function unreadMessages(
  { incoming }: Pick<ProjectedConversation, 'incoming'>,
  marker?: ConversationRead,
  readIds?: readonly string[],
): number {
  let count = 0;
  // The list may name every text of the conversation.
  const readHere = readIds && new Set(readIds);
  // From the newest back to the marker: years of texts lie before it.
  for (let place = incoming.length - 1; place >= 0; place -= 1) {
    const text = incoming[place]!;
    if (marker && text.createdAt < marker.through) break;
    if (!readHere?.has(text.id) && isConversationUnread([text], marker)) count += 1;
  }
  return count;
}

export function pendingFollowUpFor(
  followUps: ReadonlyMap<string, CallFollowUp>,
): HomeAttention['followUpFor'] {
  if (![...followUps.values()].some(({ status }) => status === 'pending')) return () => undefined;
  return (conversation) => latestPendingFollowUp(conversation, followUps);
}

export function assignmentAttention(
  conversation: ProjectedConversation,
  { unreadCount, followUpFor }: HomeAttention,
): AttentionFlags {
  const call = conversation.messages.at(-1)?.call;
  return {
    unread: unreadCount(conversation) > 0,
    missedCall: call !== undefined && missedCall(call),
    callerLeftMessage: call !== undefined && tookMessage(call),
    pendingFollowUp: followUpFor(conversation) !== undefined,
  };
}
