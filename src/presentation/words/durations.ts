/*
 * Puts lengths of time into clock readings and words. The clocks and the call lengths cut off
 * part-seconds, while a task's length is rounded to whole minutes. Shown and spoken call lengths
 * share one routine and differ only in the function that words each unit.
 */
import { callLengthWording } from '@/domain';
import { counted, joinPresent } from './phrases';

/** A running clock: "4:07", "1:00:00". */
export function elapsedLabel(startedAt: number, now: number): string {
  const total = Math.max(Math.floor((now - startedAt) / 1000), 0);
  const { hours, minutes, seconds } = inUnits(total);
  return hours
    ? `${hours}:${twoDigits(minutes)}:${twoDigits(seconds)}`
    : `${minutes}:${twoDigits(seconds)}`;
}

/** A clock without hours: "1:05", "60:00". */
export function minutesAndSeconds(seconds: number): string {
  return `${Math.floor(seconds / 60)}:${twoDigits(Math.floor(seconds % 60))}`;
}

/** "59 sec", "2 min", "1 hr 2 min"; nothing below a second. */
export function callDuration(seconds: number): string | undefined {
  return duration(seconds, (count, unit) => `${count} ${shortUnits[unit]}`);
}

/** The same for a screen reader: "1 hour 2 minutes". */
export function spokenDuration(seconds: number): string | undefined {
  return duration(seconds, counted);
}

/** The longest that a task of the assistant may run. */
export function assistantTaskLength(seconds: number): string {
  return callLengthWording(Math.round(seconds / 60));
}

const shortUnits = { second: 'sec', minute: 'min', hour: 'hr' };

function duration(
  total: number,
  word: (count: number, unit: keyof typeof shortUnits) => string,
): string | undefined {
  // Put as a negation so that NaN, which fails every comparison, gives nothing too.
  if (!(total >= 1)) return undefined;
  const { hours, minutes, seconds } = inUnits(Math.floor(total));
  if (total < 60) return word(seconds, 'second');
  // From a minute up the seconds are dropped, and a part that is zero is left out: 7259 gives "2
  // hr".
  return joinPresent(
    [hours > 0 && word(hours, 'hour'), minutes > 0 && word(minutes, 'minute')],
    ' ',
  );
}

/**
 * Expects whole seconds, as the remainder isn't rounded.
 */
function inUnits(seconds: number) {
  return {
    hours: Math.floor(seconds / 3600),
    minutes: Math.floor((seconds % 3600) / 60),
    seconds: seconds % 60,
  };
}

const twoDigits = (count: number) => String(count).padStart(2, '0');
