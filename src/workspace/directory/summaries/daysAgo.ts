import { counted, DAY_MS } from '@/presentation';

/** "today", "yesterday", "3 days ago", "2 weeks ago"…, by the local calendar. */
export function daysAgo(time: number, now: number): string {
  // Rounded, because a day on which the clocks change is an hour longer or shorter.
  const days = Math.round((midnight(now) - midnight(time)) / DAY_MS);
  if (days <= 0) return 'today';
  if (days === 1) return 'yesterday';
  return `${span(days)} ago`;
}

function span(days: number): string {
  if (days < 7) return counted(days, 'day');
  if (days < 35) return counted(Math.round(days / 7), 'week');
  if (days < 365) return counted(Math.round(days / 30.4), 'month');
  return counted(Math.round(days / 365), 'year');
}

const midnight = (time: number) => new Date(time).setHours(0, 0, 0, 0);
