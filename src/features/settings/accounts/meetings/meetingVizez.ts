import { neverRead, personalOf, type VizezModel } from '@/workspace';

/** What meeting notes read of the phone: always the personal one. To be compared shallowly. */
export function selectMeetingVizez(shown: VizezModel) {
  const vizez = personalOf(shown);
  return {
    account: vizez.account,
    lines: vizez.lines,
    historicalLines: vizez.historicalLines,
    selectedLineId: vizez.selectedLineId,
    contacts: vizez.meetingContacts,
    names: vizez.names,
    calls: vizez.calls,
    messages: vizez.messages,
    bots: vizez.meetingBots,
    meetingCalls: vizez.meetingCalls,
    calendarUpdatedAt: vizez.meetingCalendarUpdatedAt,
    loading: vizez.loading || neverRead(vizez),
  };
}

export type MeetingVizez = ReturnType<typeof selectMeetingVizez>;
