import { DAY_MS, dateFormatter, shortDate } from '../words/dates';

export type HomeSection<Row> = {
  title: 'Today' | 'Yesterday' | 'Earlier' | 'Results';
  rows: readonly Row[];
};

/** The local midnight that begins the day of `time`, or a day so many later. */
function midnight(time: number, daysLater = 0): number {
  const date = new Date(time);
  return new Date(date.getFullYear(), date.getMonth(), date.getDate() + daysLater).getTime();
}

export function homeSections<Row extends { latestAt?: number }>(
  rows: readonly Row[],
  searching: boolean,
  now: number,
): HomeSection<Row>[] {
  const sections: HomeSection<Row>[] = searching ? [{ title: 'Results', rows }] : byDay(rows, now);
  return sections.filter((section) => section.rows.length > 0);
}

function byDay<Row extends { latestAt?: number }>(rows: readonly Row[], now: number) {
  const [yesterdayBegan, todayBegan, todayEnds] = [
    midnight(now, -1),
    midnight(now),
    midnight(now, 1),
  ];
  const [today, yesterday, earlier]: [Row[], Row[], Row[]] = [[], [], []];
  for (const row of rows) {
    const at = row.latestAt ?? 0;
    if (at < yesterdayBegan || at >= todayEnds) earlier.push(row);
    else (at < todayBegan ? yesterday : today).push(row);
  }
  return [
    { title: 'Today', rows: today },
    { title: 'Yesterday', rows: yesterday },
    { title: 'Earlier', rows: earlier },
  ] as const satisfies HomeSection<Row>[];
}

/** "9:05 AM", "Yesterday", "Tue", "Mar 4", "Mar 4, 2019". */
export function homeRowDate(
  row: { latestAt?: number; date: string },
  now: number,
  weekday: 'short' | 'long' = 'short',
): string {
  const at = row.latestAt;
  if (!at) return row.date;
  // Rounded, since a day on which the clocks change is an hour off.
  const days = Math.round((midnight(now) - midnight(at)) / DAY_MS);
  if (days === 0) return dateFormatter({ hour: 'numeric', minute: '2-digit' }).format(at);
  if (days === 1) return 'Yesterday';
  if (days > 1 && days < 7) return dateFormatter({ weekday }).format(at);
  if (new Date(at).getFullYear() === new Date(now).getFullYear()) return shortDate(at);
  return dateFormatter({ month: 'short', day: 'numeric', year: 'numeric' }).format(at);
}
