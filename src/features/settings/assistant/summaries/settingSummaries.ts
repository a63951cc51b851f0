/*
 * Turns settings into the short texts used in rows and page lists. The availability texts build on
 * each other: the value is a word, the line adds the end time, and the row adds Do Not Disturb.
 * Each takes the current time as an argument and asks effectiveAvailabilityState, so an expired
 * status is not shown as current.
 */
import {
  activeRecordingExceptions,
  type CallRecordingSettings,
  dayMs,
  effectiveAvailabilityState,
  type OwnerAvailability,
} from '@/domain';
import {
  capitalized,
  counted,
  dateFormatter,
  doNotDisturbState,
  joinPresent,
} from '@/presentation';

export type Status = Pick<OwnerAvailability, 'state' | 'until'>;

export const assistantOff = 'Assistant off';

const date = { month: 'short', day: 'numeric' } as const;

/** "Fri 9:00 AM", with the date from six days on: a week from now would read as today. */
export function statusEndLabel(
  time: number,
  now: number,
  hour: 'numeric' | '2-digit' = 'numeric',
): string {
  // Exactly six days counts as far. When it is nearer, far is false and spreading it below adds no
  // date fields.
  const far = time - now >= 6 * dayMs;
  return dateFormatter({ weekday: 'short', hour, minute: '2-digit', ...(far && date) }).format(
    time,
  );
}

export function availabilityValue(status: Status, now: number): string {
  return capitalized(effectiveAvailabilityState(status, now));
}

export function availabilityLine(status: Status, now: number): string {
  const value = availabilityValue(status, now);
  if (status.until === undefined) return value;
  // Covers an expired status as well: its until is still set, but naming that past time would be
  // misleading.
  if (effectiveAvailabilityState(status, now) === 'available') return value;
  return `${value} until ${statusEndLabel(status.until, now)}`;
}

/** The status as a row tells it: "Available" alone would hide that no call rings. */
export function availabilityRow(status: Status, doNotDisturb: boolean, now: number): string {
  const line = availabilityLine(status, now);
  if (!doNotDisturb) return line;
  const away = effectiveAvailabilityState(status, now) !== 'available';
  // When the owner is available the line is left out and Do Not Disturb stands alone; when busy or
  // away both are told.
  return joinPresent([away && line, doNotDisturbState]);
}

export function recordingSummary(settings: CallRecordingSettings): string {
  // Counts the exceptions of the current mode only. One exception gives "All calls, except 1
  // number" in mode 'all' and "Only 1 number" otherwise.
  const { length } = activeRecordingExceptions(settings);
  const numbers = counted(length, 'number');
  if (settings.mode === 'all') return length === 0 ? 'All calls' : `All calls, except ${numbers}`;
  return length === 0 ? 'No calls' : `Only ${numbers}`;
}

export function rulesSummary(assistantEnabled: boolean): string {
  return assistantEnabled ? 'Rules for each group' : assistantOff;
}

export function recognitionSummary(enabled: boolean, numbers: number): string {
  return enabled ? `On · ${counted(numbers, 'number')}` : 'Off';
}

export function presetName(preset: string): string {
  // Any other preset, including one this code doesn't know, reads as "Standard".
  return preset === 'economy' || preset === 'advanced' ? capitalized(preset) : 'Standard';
}

export function peopleCount(count: number): string {
  // Only exactly 1 is singular, so 0 gives "0 people".
  return `${count} ${count === 1 ? 'person' : 'people'}`;
}
