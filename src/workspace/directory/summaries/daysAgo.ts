/*
 * Words the age of a time in the largest fitting unit, counting calendar days, not hours.
 */
import { calendarDaysAgo, counted } from '@/presentation';

/** "today", "yesterday", "3 days ago", "2 weeks ago"…, by the local calendar. */
export function daysAgo(time: number, now: number): string {
  const days = calendarDaysAgo(time, now);
  if (days <= 0) return 'today';
  if (days === 1) return 'yesterday';
  return `${span(days)} ago`;
}

/**
 * Rounds to the nearest: 10 days make 1 week, 11 make 2.
 */
function span(days: number): string {
  if (days < 7) return counted(days, 'day');
  if (days < 35) return counted(Math.round(days / 7), 'week');
  if (days < 365) return counted(Math.round(days / 30.4), 'month');
  return counted(Math.round(days / 365), 'year');
}
