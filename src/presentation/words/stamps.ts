import { dayMs } from '@/domain';
import { dateFormatter, localTime, shortDate } from './dates';

/** How many local midnights lie between the two. Negative for a later day. */
export function calendarDaysAgo(time: number, now: number): number {
  // Rounded, since a day on which the clocks change is an hour off.
  return Math.round((localTime(now) - localTime(time)) / dayMs);
}

/** "Today", "Yesterday", "Tuesday", "Mar 4", "Mar 4, 2019". */
export function stampDay(time: number, now = Date.now(), weekday: 'short' | 'long' = 'long') {
  const days = calendarDaysAgo(time, now);
  if (days === 0) return 'Today';
  if (days === 1) return 'Yesterday';
  if (days > 1 && days < 7) return dateFormatter({ weekday }).format(time);
  if (new Date(time).getFullYear() === new Date(now).getFullYear()) return shortDate(time);
  return dateFormatter({ month: 'short', day: 'numeric', year: 'numeric' }).format(time);
}

/** "9:05 AM". */
export function stampTime(time: number): string {
  return dateFormatter({ hour: 'numeric', minute: '2-digit' }).format(time);
}
