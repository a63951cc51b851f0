/*
 * Answers two questions about a conversation, how much of it is unread and which follow-up is
 * pending, from the read marks, the follow-ups and this session's own reading. The result keeps
 * its identity until one of these changes.
 */
import { useMemo } from 'react';
import { pendingFollowUpFor, unreadMessages, type HomeAttention } from '@/presentation';
import {
  selectFollowUps,
  selectHomeContext,
  useInboxSelector,
  useSenderReads,
  useVizezState,
} from '@/workspace';

/** What was just read here counts as read, without waiting for the service to say so. */
export function useHomeAttention(): HomeAttention {
  const reads = useVizezState((vizez) => selectHomeContext(vizez).reads);
  const senderReads = useSenderReads();
  const followUps = useVizezState(selectFollowUps);
  const readHere = useInboxSelector((session) => session.readConversations);
  return useMemo(
    () => ({
      // senderReads is asked only when reads has no mark for the key; a mark of 0 would still win
      // over it.
      unreadCount: (one) =>
        unreadMessages(one, reads.get(one.key) ?? senderReads(one), readHere[one.key]),
      followUpFor: pendingFollowUpFor(followUps),
    }),
    [followUps, readHere, reads, senderReads],
  );
}
