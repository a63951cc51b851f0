import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';
import { useCallDetailsLink } from '@/features/call-details';
import { onAppStateChange } from '@/platform/foreground';
import { isOwnersDoing, noteOwnersDoing } from '@/platform/secondTap';
import { briefCallRecord, callIsLive } from '@/presentation';
import type { TimelineAnchor } from './chatAnchor';
import type { TimelineData } from './ConversationTimeline';
import type { TimelineRow } from './timelineRows';

const DETAIL_DELAY_MS = 350;

type Reveals = Pick<TimelineData, 'callId' | 'openedCall'> & {
  rows: readonly TimelineRow[];
  anchor: TimelineAnchor;
  settled: boolean;
  /** The row of the call that the conversation was opened for. */
  anchorIndex: number;
};

/** Shows the card of a linked call and then its details; without one, a call that goes live. */
export function useCallReveals(reveals: Reveals): void {
  const { rows, anchor, settled, callId, openedCall, anchorIndex } = reveals;
  const openDetails = useCallDetailsLink();
  /** The conversation was opened by a press, which so has brought the details, too. */
  const [byOwner] = useState(isOwnersDoing);
  const detailsTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const linked = rows[anchorIndex]?.event.call;

  const revealLinked = useEffectEvent(() => {
    if (!linked || openedCall.current === linked.id) return;
    // What comes after the newest one is followed, as it is without a linked call.
    if (anchorIndex === rows.length - 1) anchor.jumpToEnd();
    else anchor.revealCard(anchorIndex);
    clearTimeout(detailsTimer.current);
    // A live call's card has buttons, which would be covered just as one comes to press them.
    const live = callIsLive(linked.status);
    const open = () => {
      if (openedCall.current === linked.id) return;
      if (live && byOwner) noteOwnersDoing();
      openedCall.current = linked.id;
      openDetails(linked.id, briefCallRecord(linked));
    };
    detailsTimer.current = setTimeout(open, live ? 0 : DETAIL_DELAY_MS);
  });
  const linkedId = linked?.id;
  useEffect(() => {
    if (settled && linkedId) revealLinked();
  }, [linkedId, settled]);
  useEffect(() => () => clearTimeout(detailsTimer.current), []);
  // Timers stand still while the app is away: the details would cover what the owner comes back for.
  const keepClosed = useEffectEvent(() => {
    if (linked) openedCall.current = linked.id;
  });
  useEffect(() => onAppStateChange((state) => state === 'background' && keepClosed()), []);

  const liveIndex = useMemo(
    () => rows.findLastIndex(({ event }) => event.call && callIsLive(event.call.status)),
    [rows],
  );
  const revealLive = useEffectEvent(() => {
    if (!callId) anchor.revealArrival(liveIndex);
  });
  const liveId = rows[liveIndex]?.key;
  useEffect(() => {
    if (settled && liveId) revealLive();
  }, [liveId, settled]);
}
