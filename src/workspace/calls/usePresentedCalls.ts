/*
 * Turns synced calls, this device's dropped calls and its active call into what screens show.
 * Dropped calls are merged in first, then calls that can't be verified are marked, and the result
 * is presented and split into calls and meetings. The active call is prepared apart from the
 * lists, and its line leads to its owner.
 */
import { useMemo } from 'react';
import { useDeviceId } from '@/api';
import {
  presentVizezCalls,
  useCalendarDay,
  useTranscriptClock,
  withDroppedCalls,
  withUnverifiedCalls,
  type PresentedCall,
  type SavedNames,
} from '@/presentation';
import { activeCallIdentity, activeCallOwner, type VoiceCallState } from '@/voice';
import type { WorkspaceSyncState } from '../sync/workspaceSyncState';
import { emptyList } from '../sync/workspaceState';

type Voice = Pick<VoiceCallState, 'activeCall' | 'droppedCalls'>;

/** The account's calls as screens show them, and the one on this device. */
export function usePresentedCalls(
  accountHydrated: boolean,
  { visibleData, view: { lines, historicalLines, reachable } }: WorkspaceSyncState,
  { activeCall, droppedCalls }: Voice,
  names: SavedNames,
) {
  const today = useCalendarDay();
  const now = useTranscriptClock(visibleData.calls);
  const deviceId = useDeviceId();
  const allLines = useMemo(() => [...lines, ...historicalLines], [lines, historicalLines]);
  // Only an explicit false counts, so an undefined reachability does not make calls unverified.
  const outOfReach = reachable === false;
  // Left undefined while the service can be reached, so a change of active call does not rebuild
  // the lists then.
  const callHere = outOfReach ? activeCall?.id : undefined;
  const lists = useMemo(() => {
    const known = withDroppedCalls(visibleData.calls, droppedCalls, deviceId);
    const told = withUnverifiedCalls(known, outOfReach, callHere);
    return splitMeetings(presentVizezCalls(told, allLines, names, today, undefined, now));
  }, [
    visibleData.calls,
    droppedCalls,
    deviceId,
    outOfReach,
    callHere,
    allLines,
    names,
    today,
    now,
  ]);

  const visibleActiveCall = accountHydrated ? activeCall : null;
  const shownCall = useMemo(
    () =>
      visibleActiveCall && {
        ...visibleActiveCall,
        ...activeCallIdentity(visibleActiveCall, names, lines),
      },
    [visibleActiveCall, lines, names],
  );
  const activeLineId = shownCall?.lineId;
  const activeOwner = useMemo(
    () =>
      activeLineId === undefined
        ? undefined
        : activeCallOwner(undefined, activeLineId, { lines, historicalLines, names }),
    [activeLineId, lines, historicalLines, names],
  );
  return { ...lists, activeCall: shownCall, activeOwner, visibleActiveCall };
}

/** A meeting stands among the calls too once it has a conversation. */
function splitMeetings(presented: readonly PresentedCall[]) {
  // A meeting with a conversation is in both lists. From a plain call, a meeting with a
  // conversation and one without, calls gets the first two and meetingCalls the last two.
  const meetingCalls = presented.filter((call) => call.meeting);
  // With no meetings, the given array and the shared empty list are returned as they are, without
  // new arrays.
  if (meetingCalls.length === 0) return { calls: presented, meetingCalls: emptyList };
  return {
    calls: presented.filter(({ meeting }) => !meeting || meeting.conversationId),
    meetingCalls,
  };
}
