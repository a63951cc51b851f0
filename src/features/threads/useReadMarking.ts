/*
 * Marks incoming texts as read while their conversations are in view. An effect runs markRead
 * again when the view appears, the texts or the selection change, or the senders' markers do. Each
 * run notes the ids in a local list and names only the new ones to the service.
 */
import { useEffect, useEffectEvent } from 'react';
import { advancedRead, isE164Number, mostTextsNamedRead } from '@/domain';
import { useCoveredByCall } from '@/features/call';
import { useAppActive } from '@/platform/foreground';
import { unreadMessages, type ProjectedConversation } from '@/presentation';
import {
  selectHomeContext,
  useInboxActions,
  useInboxSelector,
  useSenderReads,
  useVizezActions,
  useVizezState,
  useVizezStore,
} from '@/workspace';

type Conversations = readonly ProjectedConversation[];

/** Marks all of a person's conversations read, for as long as the owner can see them. */
export function useReadMarking(
  conversations: Conversations,
  selectedKey: string,
  focused: boolean,
) {
  const phone = useVizezStore();
  const { markConversationRead } = useVizezActions();
  const { setReadConversations, markSenderRead } = useInboxActions();
  const readLists = useInboxSelector((session) => session.readConversations);
  const senderReads = useSenderReads();
  const connected = useVizezState((vizez) => vizez.connected);
  const covered = useCoveredByCall();
  const inView = useAppActive() && focused && !covered && connected;

  const markRead = useEffectEvent(() => {
    const { reads } = selectHomeContext(phone.get());
    for (const conversation of conversations) {
      const { key, lineId, number, incoming } = conversation;
      const marker = reads.get(key) ?? senderReads(conversation);
      const unread = unreadMessages(conversation, marker, readLists[key]);
      // The service keeps no marker for a short code, and would refuse one.
      if (!isE164Number(number)) {
        if (unread > 0) markSenderRead(advancedRead(lineId, number, incoming)).catch(() => {});
        continue;
      }
      // The selected conversation goes on even when nothing in it counts as unread; the others are
      // left alone then.
      if (key !== selectedKey && unread === 0) continue;
      const marked = new Set(readLists[key]);
      const ids = incoming.map(({ id }) => id);
      const newIds = ids.filter((id) => !marked.has(id));
      if (newIds.length === 0) continue;

      // Noted before the request, so that a run in the meantime finds no new ids and sends nothing
      // twice. If the request fails, the list is dropped, and the next run names the texts again.
      setReadConversations((lists) => ({ ...lists, [key]: ids }));
      markConversationRead(lineId, number, newIds.slice(-mostTextsNamedRead)).catch(() =>
        setReadConversations(({ [key]: _refused, ...others }) => others),
      );
    }
  });

  // A string, so that the effect compares content and not array identity. A part such as
  // "3:text-9" changes when a text arrives, and sorting keeps a mere change of order from running
  // the effect.
  const received = conversations
    .map(({ incoming }) => `${incoming.length}:${incoming.at(-1)?.id}`)
    .toSorted()
    .join();
  // What is read of a short code may be known only after its conversation has opened.
  useEffect(() => {
    if (inView) markRead();
  }, [inView, received, selectedKey, senderReads]);
}
