const formatters = new Map<string, Intl.DateTimeFormat>();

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

/** The same text for any two moments of one local day, in every locale. */
export function calendarDay(time = Date.now()): string {
  const date = new Date(time);
  return `${date.getFullYear()}-${date.getMonth() + 1}-${date.getDate()}`;
}

/** From a day's local midnight to the next, which is not always 24 hours. */
export function calendarDaySpan(day: string): { start: number; end: number } {
  const [year = NaN, month = NaN, date = NaN] = day.split('-').map(Number);
  return {
    start: new Date(year, month - 1, date).getTime(),
    end: new Date(year, month - 1, date + 1).getTime(),
  };
}
