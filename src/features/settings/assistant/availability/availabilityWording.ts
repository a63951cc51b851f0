import {
  dayMs,
  defaultPublicLine,
  effectiveAvailabilityState,
  type OwnerAvailability,
} from '@/domain';
import { type Audience, ringsThroughLine } from '../rules/ruleOptions';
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

const followsRules = 'Calls follow your rules.';

export const availabilityStateOptions = [
  { value: 'available', label: 'Available' },
  { value: 'busy', label: 'Busy' },
  { value: 'away', label: 'Away' },
] as const;

export function statusChoices(audience: Audience) {
  const ringsThrough = ringsThroughLine(audience);
  const details = {
    available: followsRules,
    busy: `For meetings and focus. ${ringsThrough}`,
    away: `For time off. ${ringsThrough}`,
  };
  return availabilityStateOptions.map(({ value, label }) => ({
    id: value,
    label,
    detail: details[value],
  }));
}

export function statusEndChoices(now: number): { value: string; label: string; until?: number }[] {
  return [
    { value: 'none', label: 'No end' },
    { value: 'today', label: 'Today', until: new Date(now).setHours(23, 59, 0, 0) },
    { value: 'tomorrow', label: 'Tomorrow', until: new Date(now + dayMs).setHours(9, 0, 0, 0) },
    { value: 'week', label: 'A week', until: now + 7 * dayMs },
  ];
}

export function untilChoice(until: number | undefined, now: number) {
  const options = statusEndChoices(now).map(({ value, label }) => ({ id: value, label }));
  if (until === undefined) return { selected: 'none', options };
  // The id holds the time: a tile shows its own choice until the stored one is another.
  const id = `set:${until}`;
  const stored = {
    id,
    label: statusEndLabel(until, now),
    detail: 'When it ends now',
    disabled: true,
  };
  return { selected: id, options: [stored, ...options] };
}

export function publicLineShown({ publicLine }: OwnerAvailability): string {
  return publicLine || defaultPublicLine;
}

type Circumstances = { now: number; audience: Audience; connected: boolean };

/** The status as its page tells it. */
export function statusSummary(status: Status, { now, audience, connected }: Circumstances): string {
  const available = effectiveAvailabilityState(status, now) === 'available';
  const openEnd = !available && status.until === undefined ? ' until you change it' : '';
  const calls = available ? followsRules : ringsThroughLine(audience);
  const effect = connected ? calls : 'Offline · Reconnect to change your availability.';
  return `${availabilityLine(status, now)}${openEnd}. ${effect}`;
}

/** The status as the compact panel tells it. */
export function availabilitySummary(status: Status, now: number): string {
  if (effectiveAvailabilityState(status, now) === 'available') {
    return 'Available. Calls follow your usual rules.';
  }
  const { until } = status;
  const end = until === undefined ? 'you change it' : statusEndLabel(until, now, '2-digit');
  return `${availabilityValue(status, now)} until ${end}. Nobody is rung except groups that ring through.`;
}
