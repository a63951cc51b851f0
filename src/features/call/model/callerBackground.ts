/*
 * Gathers what the shown account's own records say of a caller. It stops early at each limit: a
 * foreign line yields nothing more, and calls not yet read or a withheld number yield only groups
 * and rules. Past those, the calls with the same number supply the counts and a note, which
 * noteWording turns into a quotation dated by calendar day.
 */
import {
  callerHandledWhenAway,
  callerHistory,
  type CallRoutingSettings,
  groupsForNumber,
  isWithheldNumber,
  type ContactGroups,
  type LiveCallRecord,
  type OwnerAvailability,
} from '@/domain';
import {
  calendarDay,
  calendarDaysAgo,
  calendarDaySpan,
  callerNote,
  dateFormatter,
  firstName,
  shortDate,
  type CallIdentity,
} from '@/presentation';

type Note = { text: string; at: number };

/** What the shown account knows of a caller: nothing, when the call is another account's. */
export type CallerBackground = {
  shownAccount: boolean;
  /** The account has its assistant off, so nobody takes the calls that the owner declines. */
  assistantOff?: boolean;
  groups?: string[];
  handled?: boolean;
  /** These three wait until the account's calls have been read. */
  earlierCalls?: number;
  ringsToday?: number;
  note?: Note;
};

export type CallerRecords = {
  contactGroups?: ContactGroups;
  ownerAvailability?: OwnerAvailability;
  routingSettings?: Pick<CallRoutingSettings, 'assistantEnabled'>;
  calls: readonly LiveCallRecord[];
  lines: readonly { id: string }[];
  historicalLines: readonly { id: string }[];
  hydrationState: string;
};

export function callerBackground(
  records: CallerRecords,
  active: LiveCallRecord,
  record: LiveCallRecord | undefined,
  now = Date.now(),
): CallerBackground {
  const { contactGroups: groups, ownerAvailability: availability, hydrationState } = records;
  const number = active.destination;
  // A line in either list makes the call this account's own.
  if (![...records.lines, ...records.historicalLines].some(({ id }) => id === active.lineId)) {
    return { shownAccount: false };
  }
  const stirShaken = record?.stirShaken ?? active.stirShaken;
  const rules = {
    shownAccount: true,
    ...(records.routingSettings?.assistantEnabled === false && { assistantOff: true }),
    groups: groups ? groupsForNumber(groups, number).map(({ name }) => name) : [],
    handled: callerHandledWhenAway({ ...stirShaken, groups, availability, number, now }),
  };
  // Leaving the counts out keeps "not known yet" apart from a true zero.
  if (hydrationState !== 'cached' && hydrationState !== 'fresh') return rules;
  // Earlier callers who withheld their number may have been anybody.
  if (isWithheldNumber(number)) return rules;

  // Numbers are compared as plain text, so the check for withheld ones has to come first.
  const calls = records.calls.filter(({ destination }) => destination === number);
  // The active call may still have a provisional id while its record has another; both are passed
  // so that the current call is not taken for an earlier one.
  const callIds = record ? [active.id, record.id] : [active.id];
  // The day is the one on which the call began, so a call that runs past midnight keeps its count.
  const dayStart = calendarDaySpan(calendarDay(active.createdAt)).start;
  const note = active.direction === 'incoming' ? callerNote(calls, number, now) : undefined;
  return {
    ...rules,
    ...callerHistory(calls, { number, callIds, dayStart }),
    ...(note && { note }),
  };
}

/** "Ana told your assistant yesterday: “…”". */
export function noteWording({ text, at }: Note, { caller, title }: CallIdentity, now: number) {
  const lead =
    caller === 'contact' ? `${firstName(title)} told your assistant` : 'Told your assistant';
  return `${lead} ${whenWord(at, now)}: “${text}”`;
}

function whenWord(at: number, now: number): string {
  const days = calendarDaysAgo(at, now);
  // A time slightly ahead of now also reads as today.
  if (days <= 0) return 'today';
  if (days === 1) return 'yesterday';
  // Two to six days back a weekday is unambiguous; at seven it would be today's own name, so the
  // date is used.
  return `on ${days < 7 ? dateFormatter({ weekday: 'long' }).format(at) : shortDate(at)}`;
}
