/*
 * Words the availability for its owner: footnotes, choices with their details, and summaries. The
 * functions are given the time as `now` and don't read the clock, so all parts of one render
 * agree. Both summaries ask for the state in effect first, so a status whose end has passed reads
 * as available.
 */
import {
  dayMs,
  defaultPublicLine,
  effectiveAvailabilityState,
  type OwnerAvailability,
} from '@/domain';
import { joinPresent, localTime } from '@/presentation';
import { type CallHandling, doNotDisturbLine, ringingLine } from '../rules/ringingLine';
import {
  availabilityLine,
  availabilityValue,
  type Status,
  statusEndLabel,
} from '../summaries/settingSummaries';

export const awayBriefFootnote =
  "Only callers whose number is in a group you allow hear these, and only while you're busy or away. Caller ID can be faked, so keep anything you'd never tell a stranger out of it.";
export const publicLineFootnote = `Callers hear this while you're busy or away. Left empty, they hear “${defaultPublicLine}”`;
export const nameFootnote =
  'The name your assistant may give callers. Leave it empty to keep your name private.';

export const availabilityStateOptions = [
  { value: 'available', label: 'Available' },
  { value: 'busy', label: 'Busy' },
  { value: 'away', label: 'Away' },
] as const;

/**
 * The second argument of ringingLine tells whether the owner is away. Busy and away share that
 * line and differ only in the words before it.
 */
export function statusChoices(handling: CallHandling) {
  const whileAway = ringingLine(handling, true);
  const details = {
    available: ringingLine(handling, false),
    busy: `For meetings and focus. ${whileAway}`,
    away: `For time off. ${whileAway}`,
  };
  return availabilityStateOptions.map(({ value, label }) => ({
    id: value,
    label,
    detail: details[value],
  }));
}

/**
 * The `until` values are moments in milliseconds, worked out from `now`. At 15:00 on a Monday,
 * today ends at 23:59, tomorrow at 9:00 on Tuesday, and a week at 15:00 the next Monday, or an
 * hour off if the clocks change in between. "No end" has no `until`, which makes setStatus drop
 * the stored one.
 */
export function statusEndChoices(now: number): { value: string; label: string; until?: number }[] {
  return [
    { value: 'none', label: 'No end' },
    { value: 'today', label: 'Today', until: localTime(now, 0, 23, 59) },
    { value: 'tomorrow', label: 'Tomorrow', until: localTime(now, 1, 9) },
    { value: 'week', label: 'A week', until: now + 7 * dayMs },
  ];
}

export function untilChoice(until: number | undefined, now: number) {
  const options = statusEndChoices(now).map(({ value, label }) => ({ id: value, label }));
  if (until === undefined) return { selected: 'none', options };
  // The id holds the time: a tile shows its own choice until the stored one is another.
  const id = `set:${until}`;
  // Has to stay disabled: chooseUntil looks an id up among the fixed choices, wouldn't find this
  // one, and would drop the end.
  const stored = {
    id,
    label: statusEndLabel(until, now),
    detail: 'When it ends now',
    disabled: true,
  };
  return { selected: id, options: [stored, ...options] };
}

/**
 * `||` rather than `??`, because an empty line also falls back to the default.
 */
export function publicLineShown({ publicLine }: OwnerAvailability): string {
  return publicLine || defaultPublicLine;
}

type Circumstances = CallHandling & { now: number; connected: boolean };

/** The status as its page tells it. */
export function statusSummary(status: Status, circumstances: Circumstances): string {
  const { now, connected, doNotDisturb } = circumstances;
  const available = effectiveAvailabilityState(status, now) === 'available';
  // Added only to a busy or away status without an end, as in "Away until you change it."
  const openEnd = !available && status.until === undefined ? ' until you change it' : '';
  // With Do Not Disturb off the first entry is `false`, which joinPresent leaves out. Offline, the
  // hint to reconnect takes the place of what rings.
  const effects = connected
    ? [doNotDisturb && doNotDisturbLine, ringingLine(circumstances, !available)]
    : ['Offline · Reconnect to change your availability.'];
  return joinPresent([`${availabilityLine(status, now)}${openEnd}.`, ...effects], ' ');
}

/** The status as the compact panel tells it. */
export function availabilitySummary(status: Status, now: number, doNotDisturb: boolean): string {
  const quiet = 'Nobody is rung except groups that ring through.';
  // Do Not Disturb matters only here: a busy or away status gets the quiet line whether it is on
  // or off.
  if (effectiveAvailabilityState(status, now) === 'available') {
    return `Available. ${doNotDisturb ? quiet : 'Calls follow your usual rules.'}`;
  }
  const { until } = status;
  const end = until === undefined ? 'you change it' : statusEndLabel(until, now, '2-digit');
  return `${availabilityValue(status, now)} until ${end}. ${quiet}`;
}
