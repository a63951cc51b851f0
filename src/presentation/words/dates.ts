const formatters = new Map<string, Intl.DateTimeFormat>();

let zone: { name: string; seenAt: number } | undefined;

/** How far `Date` is behind the phone's zone: on a phone it stays in the one that the app began in. */
let dateLag = 0;

/** The time zone that the phone is in. All times follow it once somebody has asked. */
export function currentTimeZone(now: number): string {
  // Several clocks ask at a time, and looking is slow.
  if (zone && Math.abs(now - zone.seenAt) < 1000) return zone.name;
  const name = new Intl.DateTimeFormat().resolvedOptions().timeZone;
  if (zone && name !== zone.name) {
    // A formatter stays in the zone that it was made in.
    formatters.clear();
    dateLag = (minutesAhead(now) + new Date(now).getTimezoneOffset()) * 60_000 || 0;
  }
  zone = { name, seenAt: now };
  return name;
}

/** By how much the phone's clock is ahead of UTC. */
function minutesAhead(now: number): number {
  const clock = new Intl.DateTimeFormat('en-US', {
    year: 'numeric',
    month: 'numeric',
    day: 'numeric',
    hour: 'numeric',
    minute: 'numeric',
    hourCycle: 'h23',
  });
  const shown = clock.format(now).match(/\d+/g)?.map(Number) ?? [];
  const [month = NaN, day, year = NaN, hour, minute] = shown;
  // Rounded up, as the clock shows no seconds.
  return Math.ceil((Date.UTC(year, month - 1, day, hour, minute) - now) / 60_000);
}

/** A formatter for the device's locale, unless another is named. Making one is slow, so each is kept. */
export function dateFormatter(
  options: Intl.DateTimeFormatOptions,
  locale?: string,
): Intl.DateTimeFormat {
  const key = JSON.stringify([options, locale]);
  let formatter = formatters.get(key);
  if (!formatter) formatters.set(key, (formatter = new Intl.DateTimeFormat(locale, options)));
  return formatter;
}

/** "Mar 4". */
export function shortDate(time: number): string {
  return dateFormatter({ month: 'short', day: 'numeric' }).format(time);
}

/** "09:05 AM". */
export function timeOfDay(time: number): string {
  return dateFormatter({ hour: '2-digit', minute: '2-digit' }).format(time);
}

/** A time of the local day that `time` lies in, or of a later one: its midnight unless another is named. */
export function localTime(time: number, daysLater = 0, hour = 0, minute = 0): number {
  const date = new Date(time + dateLag);
  const day = date.getDate() + daysLater;
  return new Date(date.getFullYear(), date.getMonth(), day, hour, minute).getTime() - dateLag;
}

/** The same text for any two moments of one local day, in every locale. */
export function calendarDay(time = Date.now()): string {
  const date = new Date(time + dateLag);
  return `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()}`;
}

/** From a day's local midnight to the next, which is not always 24 hours. */
export function calendarDaySpan(day: string): { start: number; end: number } {
  const [year = NaN, month = NaN, date = NaN] = day.split('-').map(Number);
  return {
    start: new Date(year, month - 1, date).getTime() - dateLag,
    end: new Date(year, month - 1, date + 1).getTime() - dateLag,
  };
}
