/*
 * Fixes the limits of the day sections and the wording of row dates, with times a minute or less
 * from midnight.
 */
import { noon } from '../records.fixture';
import { homeRowDate, homeSections } from './homeDays';

/** Noon is on Wednesday the 4th of March. */
const at = (day: number, hour = 12, minute = 0, year = 2026) =>
  new Date(year, 2, day, hour, minute).getTime();

it('puts rows into days by the calendar', () => {
  // The first time is the midnight that ends today, so it falls under Earlier, as does the missing
  // time.
  const times = [at(5, 0), at(4, 0, 1), at(3, 23, 59), at(3, 0), at(2, 23, 59), undefined];
  const rows = times.map((latestAt, place) => ({ latestAt, place }));
  const days = (given: typeof rows, searching = false) =>
    homeSections(given, searching, noon).map((day) => [day.title, ...day.rows.map((r) => r.place)]);
  expect(days(rows)).toEqual([
    ['Today', 1],
    ['Yesterday', 2, 3],
    ['Earlier', 0, 4, 5],
  ]);
  expect(days(rows.slice(4))).toEqual([['Earlier', 4, 5]]);
  expect(days(rows.slice(4), true)).toEqual([['Results', 4, 5]]);
});

// Day -2 of March is February 26, six days back and still a weekday; day -3 is a full week back
// and gets a date.
it.each([
  [at(4, 9, 5), '9:05 AM'],
  [at(3, 23, 59), 'Yesterday'],
  [at(-2), 'Thu'],
  [at(-3), 'Feb 25'],
  [at(5), 'Mar 5'],
  [at(4, 12, 0, 2019), 'Mar 4, 2019'],
  [undefined, 'New'],
])('dates %s as %s', (latestAt, date) => {
  // The formatter may put a special space before AM.
  expect(homeRowDate({ latestAt, date: 'New' }, noon).replace(/\s/g, ' ')).toBe(date);
});
