import {
  callRecordingPlaybackOffsetMs,
  clearTranscriptRetention,
  conversationPersonName,
  type LiveCallRecord,
  type SyncedCall,
} from '@/domain';
import { serviceNow } from '@/platform/serviceClock';
import { nobodySaved } from '../contacts/savedNames';
import { type KnownLine, lineIdentity } from '../lines/lineLabels';
import { linesById } from '../lines/linesById';
import { recordingDurationSeconds } from '../recording/playback';
import { lazyFields } from '../reuse/lazyFields';
import { perObject } from '../reuse/perObject';
import { calendarDay, calendarDaySpan, shortDate, timeOfDay } from '../words/dates';
import { isOutgoingOrAnswered } from './callStatus';
import type { MarkedCall } from './droppedCalls';
import { transcriptExpired } from './transcriptExpiry';

/** A call as screens show it: named after its contact, and with its recording's length. */
export type PresentedCall = MarkedCall & {
  /** The assistant took part. */
  assistant: boolean;
  incoming: boolean;
  endedByLabel: string;
  lineLabel: string;
  readonly date: string;
  readonly time: string;
  /** The time of a call of today, else its date. */
  readonly activityTime: string;
};

/** All that a presented call takes from outside its record. */
type Setting = {
  name: string;
  lineLabel: string;
  isToday: boolean;
  viewer: string;
  /** The transcript has. */
  expired: boolean;
};

const OWNER = 'owner';

const lastPresented = new WeakMap<MarkedCall, Setting & { presented: PresentedCall }>();

/**
 * A call comes back as the same object for as long as its record and what it shows are the same.
 * `viewer` is the membership id of whoever looks at a shared account.
 */
export function presentVizezCalls(
  calls: readonly MarkedCall[],
  lines: readonly KnownLine[],
  names = nobodySaved,
  today = calendarDay(),
  viewer = OWNER,
  now = serviceNow(),
): PresentedCall[] {
  const knownLines = linesById(lines);
  const lineLabels = new Map([...knownLines].map(([id, line]) => [id, lineIdentity(line)]));
  const { start, end } = calendarDaySpan(today);
  return calls.map((call) => {
    const saved = names.of(call.destination, knownLines.get(call.lineId));
    const name = saved?.name || ownName(call);
    const lineLabel = lineLabels.get(call.lineId) ?? lineIdentity(undefined);
    const isToday = call.createdAt >= start && call.createdAt < end;
    const expired = transcriptExpired(call, now);
    const last = lastPresented.get(call);
    if (
      last?.name === name &&
      last.lineLabel === lineLabel &&
      last.isToday === isToday &&
      last.viewer === viewer &&
      last.expired === expired
    ) {
      return last.presented;
    }
    const presented = presentCall(call, { name, lineLabel, isToday, viewer, expired });
    // Written out, since what was spread is read three times as slowly, for every call.
    lastPresented.set(call, { name, lineLabel, isToday, viewer, expired, presented });
    return presented;
  });
}

/** Who the call is with, as far as its record tells. */
const ownName = perObject(({ name, destination }: LiveCallRecord) =>
  conversationPersonName({ callNames: [name], number: destination }),
);

const date = (call: SyncedCall) => shortDate(call.createdAt);
const time = (call: SyncedCall) => timeOfDay(call.createdAt);
const datedToday = lazyFields({ date, time, activityTime: time });
const datedEarlier = lazyFields({ date, time, activityTime: date });

function presentCall(call: MarkedCall, setting: Setting): PresentedCall {
  return (setting.isToday ? datedToday : datedEarlier)({
    ...(setting.expired ? clearTranscriptRetention(call) : call),
    ...playedPart(call),
    ...callEndAttribution(call, setting.viewer),
    name: setting.name,
    ...(setting.name !== call.name && { statedName: call.name }),
    assistant: presentsAssistantCall(call),
    incoming: call.direction === 'incoming',
    summary: call.summary || call.error || '',
    lineLabel: setting.lineLabel,
  });
}

/** A room's recording starts with the ringing, which is no part of the call's length. */
function playedPart(
  call: SyncedCall,
): Pick<SyncedCall, 'recording' | 'durationSeconds'> | undefined {
  if (!call.recording) return undefined;
  const offset = callRecordingPlaybackOffsetMs(call);
  const recording =
    offset === call.recording.playbackStartOffsetMs
      ? call.recording
      : { ...call.recording, playbackStartOffsetMs: offset };
  const talked = call.answeredAt !== undefined || call.durationSeconds > 0;
  return {
    recording,
    durationSeconds:
      recording.status === 'ready' && talked
        ? recordingDurationSeconds(recording, call.durationSeconds)
        : call.durationSeconds,
  };
}

/** An incoming call is the assistant's only once it has been answered. */
export function presentsAssistantCall(call: LiveCallRecord): boolean {
  return (
    isOutgoingOrAnswered(call) &&
    (call.mode !== 'direct' ||
      call.assistantJoined === true ||
      call.participation === 'assistant_active')
  );
}

export function callEndAttribution(
  { endedBy }: Pick<LiveCallRecord, 'endedBy'>,
  viewer = OWNER,
): { endedByLabel: string } {
  if (endedBy?.actor === viewer) return { endedByLabel: 'You' };
  return { endedByLabel: endedBy?.name || (viewer === OWNER ? 'You' : 'A member') };
}
