import { dayMs } from '../../base/days';

/** The milliseconds between two moments that fall on a Monday to Friday, by the days of UTC. */
export function businessTimeBetween(from: number, to: number): number {
  return businessTimeUntil(to) - businessTimeUntil(from);
}

/** Counted from the Monday before the epoch, which was a Thursday. */
function businessTimeUntil(time: number): number {
  const sinceMonday = time + 3 * dayMs;
  const days = Math.floor(sinceMonday / dayMs);
  const weekday = days % 7;
  const fullDays = Math.floor(days / 7) * 5 + Math.min(weekday, 5);
  return fullDays * dayMs + (weekday < 5 ? sinceMonday % dayMs : 0);
}
