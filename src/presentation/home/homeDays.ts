/*
 * Sorts Home's rows into sections by local calendar day, and words the date that a row shows. Both
 * work from the `now` they are given, and rows keep their incoming order within a section.
 */
import { localTime } from '../words/dates';
import { calendarDaysAgo, stampDay, stampTime } from '../words/stamps';

export type HomeSection<Row> = {
  title: 'Today' | 'Yesterday' | 'Earlier' | 'Results';
  rows: readonly Row[];
};

export function homeSections<Row extends { latestAt?: number }>(
  rows: readonly Row[],
  searching: boolean,
  now: number,
): HomeSection<Row>[] {
  const sections: HomeSection<Row>[] = searching ? [{ title: 'Results', rows }] : byDay(rows, now);
  // An empty section is dropped with its title, so no rows at all give an empty list.
  return sections.filter((section) => section.rows.length > 0);
}

function byDay<Row extends { latestAt?: number }>(rows: readonly Row[], now: number) {
  const [yesterdayBegan, todayBegan, todayEnds] = [
    localTime(now, -1),
    localTime(now),
    localTime(now, 1),
  ];
  const [today, yesterday, earlier]: [Row[], Row[], Row[]] = [[], [], []];
  for (const row of rows) {
    const at = row.latestAt ?? 0;
    // Each day includes its first moment and excludes its last limit. Times from tomorrow on go to
    // Earlier, as do rows without a time, which count as 0.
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
  // A time of 0 is treated like a missing one, and the row's own wording stands.
  if (!at) return row.date;
  return calendarDaysAgo(at, now) === 0 ? stampTime(at) : stampDay(at, now, weekday);
}
