/*
 * Runs made-up texts and calls through the real projection into timeline rows, then checks how the
 * rows are grouped, stamped and given footers. The last group of tests takes one list as the
 * earlier state and compares it with longer ones, to see which row objects, heights and unseen
 * counts carry over. Times are minutes from one fixed moment, so a gap between two rows can be
 * read off the numbers.
 */
import { personTimeline, projectConversations, stampDay } from '@/presentation';
import { call, london, noon, text } from '@/presentation/records.fixture';
import { arrivedKeys, shareRows, unseenCount } from './rowChanges';
import { createRowHeights } from './rowHeights';
import { signatureName, timelineRows, type TimelineRowOptions } from './timelineRows';

const MINUTE = 60_000;
type Text = ReturnType<typeof text>;

/**
 * The id is made from the minutes, so that a key such as `t10` in an expectation says which text
 * is meant.
 */
const at = (minutes: number, fields?: Partial<Text>) =>
  text({ id: `t${minutes}`, createdAt: noon + minutes * MINUTE, ...fields });
const mine = (minutes: number, fields?: Partial<Text>) =>
  at(minutes, { incoming: false, ...fields });

function rowsOf(
  history: Text[],
  calls: ReturnType<typeof call>[] = [],
  options?: TimelineRowOptions,
) {
  const conversations = projectConversations({ history, calls, contactNames: new Map() });
  return timelineRows(personTimeline(conversations, conversations[0]!), options);
}

const shapes = (rows: ReturnType<typeof rowsOf>) =>
  rows.map(({ spacing, position }) => `${spacing} ${position}`).join(', ');

// Both limits are exclusive: 4.99 minutes is 299,400 ms and still joins, 5 minutes is 300,000 ms
// and doesn't. Likewise a gap of 60 minutes is stamped where 59 is not. Minutes 719 and 720 lie a
// minute apart but on two days, which is enough for a stamp.
test.each([
  ['just under five minutes', [at(0), at(4.99), at(6)], 'none first, group middle, group last'],
  ['five minutes', [at(0), at(5)], 'none single, item single'],
  ['59 minutes, then 60', [at(0), at(59), at(119)], 'none single, item single, stamp single'],
  ['either side of midnight', [at(719), at(720)], 'none single, stamp single'],
  ['a question and its answer', [at(0), mine(1)], 'none single, item single'],
  [
    'two members',
    [mine(0, { senderLabel: 'Ana' }), mine(1, { senderLabel: 'Ben' })],
    'none single, item single',
  ],
])('grouping: %s', (_, history, expected) => {
  expect(shapes(rowsOf(history))).toBe(expected);
});

// The two texts are two minutes apart and would be one group if the call didn't stand between
// them.
test('a call parts the texts around it', () => {
  const rows = rowsOf([at(0), at(2)], [call({ createdAt: noon + MINUTE })]);
  expect(shapes(rows)).toBe('none single, card single, card single');
});

test('each change of line is stamped, and a text’s stamp names the line', () => {
  const calls = [call({ createdAt: noon + 3 * MINUTE })];
  const rows = rowsOf([at(0), at(1), at(2, { lineId: london.id })], calls);
  // A call's stamp has no `lineId`, which shows here as 'unnamed'; the second row has no stamp at
  // all.
  expect(rows.map(({ stamp }) => stamp && (stamp.lineId ?? 'unnamed'))).toEqual([
    'line-1',
    undefined,
    'line-2',
    'unnamed',
  ]);
});

test('only the newest reply and failed ones say what became of them', () => {
  const history = [
    mine(0),
    mine(1, { status: 'delivery_failed' }),
    mine(2, { status: 'uncertain', error: 'No word from the carrier.' }),
    mine(3, { status: 'delivered' }),
    at(4),
  ];
  // `toEqual` takes a field that is undefined for one that is missing, so the unset `time` and
  // `signature` need no mention. The uncertain text has an error and yet no footer.
  expect(rowsOf(history).map(({ footer }) => footer)).toEqual([
    undefined,
    { delivery: 'Not delivered', failed: true },
    undefined,
    { delivery: 'Delivered', failed: false },
    undefined,
  ]);
  // The four replies are one group, which ends three minutes after the stamp at minute 0 and so
  // stays without a time. The text at minute 4 just reaches the limit.
  const wordy = rowsOf(history, [], { deliveryEveryMessage: true, quietTimeAfter: 4 * MINUTE });
  expect(wordy[0]?.footer?.delivery).toBe('Sent');
  expect(wordy.map(({ footer }) => Boolean(footer?.time))).toEqual([
    false,
    false,
    false,
    false,
    true,
  ]);
});

test('a member signs the last text of a group', () => {
  const senderLabel = 'Priya Nair · via Front desk';
  const rows = rowsOf([mine(0, { senderLabel }), mine(1, { senderLabel })]);
  expect(rows.map(({ footer }) => footer?.signature)).toEqual([
    undefined,
    'Priya Nair · Front desk',
  ]);
  expect(signatureName(senderLabel)).toBe('Priya Nair');
});

test('days are counted by the calendar, whatever the hour', () => {
  // Months count from 0, so this is five past midnight on November 3. The time `daysBack(7, 23)`
  // is little more than six times 24 hours earlier, but seven calendar days back, and so gets a
  // date instead of a weekday.
  const now = new Date(2026, 10, 3, 0, 5).getTime();
  const daysBack = (days: number, hour = 0) =>
    stampDay(new Date(2026, 10, 3 - days, hour).getTime(), now);
  expect([
    daysBack(0),
    daysBack(1),
    daysBack(6),
    daysBack(7, 23),
    daysBack(-1),
    daysBack(365),
  ]).toEqual(['Today', 'Yesterday', 'Wednesday', 'Oct 27', 'Nov 4', 'Nov 3, 2025']);
});

describe('from one history to the next', () => {
  const before = rowsOf([at(0), mine(10), at(20)]);

  test('equal records give the same list, and a reply changes only the rows it touches', () => {
    expect(shareRows(rowsOf([at(0), mine(10), at(20)]), before)).toBe(before);
    // `t0` now has a row above it and changes its spacing, and `t10` loses its delivery label to
    // the newer reply. Only `t20` keeps its object.
    const after = shareRows(rowsOf([at(-90), at(0), mine(10), at(20), mine(30)]), before);
    expect(after.filter((row) => before.includes(row)).map(({ key }) => key)).toEqual(['t20']);
  });

  test('only rows after the known ones arrive, and the reader’s own are never unseen', () => {
    const calls = [call({ createdAt: noon + 50 * MINUTE })];
    const after = rowsOf([at(-90), at(0), mine(10), at(20), at(30), mine(40)], calls);
    // `t-90` is new as well, but stands above the last known row and so doesn't count as arrived.
    expect([...arrivedKeys(after, before)]).toEqual(['t30', 't40', 'call-1']);
    // Of the three rows after `t20` the reader's own `t40` is left out, which makes 2. A key that
    // is no longer there gives 0.
    expect([unseenCount(after, 't20'), unseenCount(after, 'gone')]).toEqual([2, 0]);
  });

  test('a measured row moves those below it and none above, also after older rows came', () => {
    const { measure, getItemLayout } = createRowHeights(12);
    const offsets = () => before.map((_, index) => getItemLayout(before, index).offset);
    const [first, second] = offsets();
    measure('t10', 1, 500);
    expect(offsets()).toEqual([first, second, second! + 500]);
    // The older row moves `t10` from index 1 to 2, and its height is still found, by key.
    expect(getItemLayout(rowsOf([at(-90), at(0), mine(10)]), 2).length).toBe(500);
  });
});
