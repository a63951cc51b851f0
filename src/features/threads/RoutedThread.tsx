/*
 * Turns a number and a line into the data that `ThreadView` draws. The pair leads to a person key,
 * the key to that person's conversations, and from these come the one to reply in and the merged
 * events. Replies being sent are then laid over the events, and the conversations are handed to
 * read marking along with the screen's focus.
 */
import { useIsFocused } from 'expo-router';
import { useMemo, useRef, type ReactNode } from 'react';
import { conversationKey, emptyConversation, personTimeline } from '@/presentation';
import {
  isBlockedNumber,
  selectPersonKeyFor,
  selectPersonThread,
  useSentTexts,
  useVizezState,
} from '@/workspace';
import { withSendingReplies } from './reply/withSendingReplies';
import { ThreadView } from './ThreadView';
import type { TimelineData } from './timeline/ConversationTimeline';
import { useReadMarking } from './useReadMarking';

type RoutedThreadProps = Omit<TimelineData, 'events' | 'openedCall'> & {
  number: string;
  lineId: string;
  /** What they are called while nothing has been exchanged with them. */
  name: string;
  linePicker?: ReactNode;
};

/** Everything exchanged with the person who has a number, to be answered from one line. */
export function RoutedThread({ number, lineId, name, linePicker, ...timeline }: RoutedThreadProps) {
  // A ref, so that `ThreadView` can note a call as already opened on a touch without causing a
  // render.
  const openedCall = useRef<string>(undefined);
  // The selector is memoised to keep its identity between renders, and is made anew when the
  // number or line changes.
  const personKey = useVizezState(
    useMemo(() => selectPersonKeyFor(number, lineId), [number, lineId]),
  );
  const person = useVizezState(useMemo(() => selectPersonThread(personKey), [personKey]));
  const blocked = useVizezState(({ lines, callerBlockList }) =>
    isBlockedNumber(
      number,
      lines.find(({ id }) => id === lineId)?.country,
      callerBlockList.numbers,
    ),
  );

  const { conversations, selected, events } = useMemo(() => {
    const key = conversationKey(lineId, number);
    const theirs = person?.conversations ?? [];
    // Without a conversation on this line, an empty one stands in, named after the person if known
    // and otherwise by `name`.
    const shown =
      theirs.find((conversation) => conversation.key === key) ??
      emptyConversation({ lineId, number }, new Map([[key, person?.name ?? name]]));
    return { conversations: theirs, selected: shown, events: personTimeline(theirs, shown) };
  }, [person, lineId, number, name]);
  const sent = useSentTexts();
  const shownEvents = useMemo(() => {
    const listed = conversations.includes(selected);
    return withSendingReplies(events, listed ? conversations : [...conversations, selected], sent);
  }, [conversations, events, selected, sent]);
  useReadMarking(conversations, selected.key, useIsFocused());

  return (
    <ThreadView
      selected={selected}
      threadKey={personKey}
      timeline={{ ...timeline, events: shownEvents, openedCall }}
      blocked={blocked}
      linePicker={linePicker}
    />
  );
}
