/*
 * Ties one anchor, kept for the component's whole life, to React: each relevant change of the rows
 * is synced into it, and it reports back through the state setters.
 */
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import type { FlatList } from 'react-native';
import { createChatAnchor } from './chatAnchor';
import { unseenCount } from './rowChanges';
import { isOutgoingText, type TimelineRow } from './timelineRows';

/** An anchor for the list that takes the ref `list`, and what it knows of the reader's place. */
export function useTimelineAnchor(rows: readonly TimelineRow[], anchorIndex: number) {
  const list = useRef<FlatList<TimelineRow>>(null);
  const last = rows.at(-1);
  const [anchor] = useState(() => createChatAnchor(anchorIndex < 0, last?.key));
  const [settled, setSettled] = useState(false);
  const [atEnd, setAtEnd] = useState(anchorIndex < 0);
  const [seenKey, setSeenKey] = useState(last?.key);
  // Set while rendering, so that no frame shows new rows as unseen to a reader at the end. The
  // next pass finds the keys equal and stops.
  if (atEnd && seenKey !== last?.key) setSeenKey(last?.key);

  // A layout effect runs before the effect that calls `start`, whose timer needs synced inputs:
  // the anchor throws without them.
  useLayoutEffect(() => {
    anchor.sync({
      list: list.current,
      anchorIndex,
      rowCount: rows.length,
      lastKey: last?.key,
      newestOutgoing: last !== undefined && isOutgoingText(last.event),
      setAtEnd,
      setSettled,
      setSeenKey,
    });
  }, [anchor, anchorIndex, last, rows.length]);
  useEffect(() => anchor.start(), [anchor]);

  const unseen = atEnd ? 0 : unseenCount(rows, seenKey);
  return { list, anchor, settled, atEnd, seenKey, unseen };
}
