/*
 * Builds the list of past meetings and words each one's day, time, length and outcome. Finished
 * bots and older calls are brought into one `Meeting` shape by `meetingHistory`, so the helpers
 * after it needn't know which source a meeting came from. Nothing here keeps state.
 */
import {
  type MeetingBot,
  type MeetingBotStatus,
  type SyncedCall,
  terminalMeetingStatus,
} from '@/domain';
import { dateFormatter, minutesAndSeconds } from '@/presentation';

export type Meeting = Omit<MeetingBot, 'platform' | 'updatedAt'>;

type MeetingCall = Pick<
  SyncedCall,
  'id' | 'meeting' | 'lineId' | 'destination' | 'createdAt' | 'error'
>;

/**
 * Typed as a full record, so a status added to the domain fails to compile until it has words
 * here.
 */
export const meetingStatuses: Record<MeetingBotStatus, string> = {
  creating: 'Requesting meeting notes…',
  uncertain: 'Join outcome unknown. Waiting for confirmation.',
  scheduled: 'Scheduled',
  joining: 'Joining meeting…',
  'waiting-room': 'Waiting for the host to admit Zandle notes',
  'in-call': 'In meeting · waiting to record',
  recording: 'Recording and taking notes',
  processing: 'Processing…',
  done: 'Notes saved',
  fatal: 'Meeting notes failed',
  cancelled: 'Cancelled',
};

/** Its bot has left the meeting, though its notes may not be ready. */
export const meetingIsOver = ({ status }: Pick<Meeting, 'status'>) =>
  status === 'processing' || terminalMeetingStatus(status);

/** Newest first. A meeting whose bot the service no longer lists is told from its call. */
export function meetingHistory(vizez: {
  bots: readonly Meeting[];
  meetingCalls: readonly MeetingCall[];
}): Meeting[] {
  // Taken from all bots, also those still in a meeting. Otherwise the call of a running meeting
  // would slip into the history through `older`.
  const withBot = new Set(vizez.bots.map(({ callId }) => callId));
  const older = vizez.meetingCalls.filter(({ id }) => !withBot.has(id)).flatMap(meetingOfCall);
  return [...vizez.bots.filter(meetingIsOver), ...older].sort(
    (one, other) => other.createdAt - one.createdAt,
  );
}

/**
 * Returns a list so that `flatMap` can drop a call that has no meeting.
 */
function meetingOfCall({ id, meeting, lineId, destination, createdAt, error }: MeetingCall) {
  if (!meeting) return [];
  const { botId, url, status, conversationId } = meeting;
  // Only a call with a conversation was saved with somebody; without one the destination isn't
  // taken as a person.
  const target = conversationId ? { lineId, peer: destination } : undefined;
  return [{ id: botId, callId: id, meetingUrl: url, status, createdAt, target, error }];
}

export function meetingDays(meetings: readonly Meeting[]) {
  const days = new Map<string, Meeting[]>();
  const dayOf = dateFormatter({ weekday: 'long', month: 'short', day: 'numeric', year: 'numeric' });
  for (const meeting of meetings) {
    const day = dayOf.format(meeting.createdAt);
    // A map keeps the order in which days are first seen, so input sorted newest first gives the
    // newest day first.
    days.set(day, [...(days.get(day) ?? []), meeting]);
  }
  return [...days].map(([day, ofDay]) => ({ day, meetings: ofDay }));
}

/**
 * The order of tests decides which words win. An error is passed over for `done` and `processing`,
 * but replaces the standard words for every other status, `cancelled` and `fatal` included.
 */
export function meetingOutcome(
  { status, transcriptFailed, error }: Pick<Meeting, 'status' | 'transcriptFailed' | 'error'>,
  call?: Pick<SyncedCall, 'recording' | 'transcriptionStatus'>,
): string {
  if (status === 'done') {
    // The call can reveal a failed transcript even when the meeting's own flag isn't set, provided
    // its recording is ready.
    const audioAlone = call?.recording?.status === 'ready' && call.transcriptionStatus === 'failed';
    if (transcriptFailed || audioAlone) return 'Recording saved · transcript unavailable';
  }
  if (status === 'done' || status === 'processing') return meetingStatuses[status];
  if (error) return error;
  if (status === 'cancelled')
    return 'Nothing recorded. Start notes again when the meeting is ready.';
  if (status !== 'fatal') return meetingStatuses[status];
  return 'Zandle could not record this meeting. Check the link and ask the host to admit Zandle, then try again.';
}

/** "Mar 5, 9:30 AM". */
export const meetingTime = ({ createdAt }: Pick<Meeting, 'createdAt'>) =>
  dateFormatter({ month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' }).format(
    createdAt,
  );

/**
 * A missing duration counts as 0, and 0 or less gives undefined, so no zero length is shown.
 */
export function meetingLength(seconds = 0): string | undefined {
  return seconds <= 0 ? undefined : minutesAndSeconds(seconds);
}
