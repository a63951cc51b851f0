import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { useCallDetailsLink } from '@/features/call-details';
import { briefCallRecord, callIsLive } from '@/presentation';
import type { TimelineAnchor } from './chatAnchor';
import type { TimelineRow } from './timelineRows';

const DETAIL_DELAY_MS = 350;

type Reveals = {
  rows: readonly TimelineRow[];
  anchor: TimelineAnchor;
  settled: boolean;
  /** The call that the conversation was opened for, and its row. */
  callId: string | undefined;
  anchorIndex: number;
};

/** Shows the card of a linked call and then its details; without one, a call that goes live. */
export function useCallReveals({ rows, anchor, settled, callId, anchorIndex }: Reveals): void {
  const openDetails = useCallDetailsLink();
  const handledId = useRef<string>(undefined);
  const detailsTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const linked = rows[anchorIndex]?.event.call;

  const revealLinked = useEffectEvent(() => {
    if (!linked || handledId.current === linked.id) return;
    handledId.current = linked.id;
    if (callIsLive(linked.status) && anchorIndex === rows.length - 1) anchor.jumpToEnd();
    else anchor.revealCard(anchorIndex);
    clearTimeout(detailsTimer.current);
    const open = () => openDetails(linked.id, briefCallRecord(linked));
    detailsTimer.current = setTimeout(open, DETAIL_DELAY_MS);
  });
  const linkedId = linked?.id;
  useEffect(() => {
    if (settled && linkedId) revealLinked();
  }, [linkedId, settled]);
  useEffect(() => () => clearTimeout(detailsTimer.current), []);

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
