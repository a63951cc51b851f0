import { useEffect, useEffectEvent } from 'react';
import { isE164Number } from '@/domain';
import { useAppActive } from '@/platform/foreground';
import { unreadMessages, type ProjectedConversation } from '@/presentation';
import {
  selectHomeContext,
  useInboxActions,
  useInboxSelector,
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
  const { setReadConversations } = useInboxActions();
  const readLists = useInboxSelector((session) => session.readConversations);
  const connected = useVizezState((vizez) => vizez.connected);
  const inView = useAppActive() && focused && connected;

  const markRead = useEffectEvent(() => {
    const { reads } = selectHomeContext(phone.get());
    for (const conversation of conversations) {
      const { key, lineId, number, incoming } = conversation;
      const unread = unreadMessages(conversation, reads.get(key), readLists[key]);
      if (key !== selectedKey && unread === 0) continue;
      const marked = new Set(readLists[key]);
      const ids = incoming.map(({ id }) => id);
      const newIds = ids.filter((id) => !marked.has(id));
      if (newIds.length === 0) continue;

      setReadConversations((lists) => ({ ...lists, [key]: ids }));
      // The service keeps no marker for a short code; its refusal would make the texts unread again.
      if (!isE164Number(number)) continue;
      markConversationRead(lineId, number, newIds).catch(() =>
        setReadConversations(({ [key]: _refused, ...others }) => others),
      );
    }
  });

  const received = conversations
    .map(({ incoming }) => `${incoming.length}:${incoming.at(-1)?.id}`)
    .toSorted()
    .join();
  useEffect(() => {
    if (inView) markRead();
  }, [inView, received, selectedKey]);
}
