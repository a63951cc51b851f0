/*
 * Checks how the list of forwarding numbers is edited by hand and learned from calls, and which
 * status is read from an entry. Each case builds plain entries around one line and passes them to
 * the pure functions with fixed times, 7 for adding and 9 for learning, so results can be compared
 * whole. Where nothing should change, some cases ask for the very same array rather than an equal
 * one.
 */
import {
  forwardingRingSecondsFor,
  type RedirectedNumber,
  redirectedNumberStatus,
} from './redirectedNumber';
import {
  addRedirectedNumber,
  learnRedirectedNumbers,
  removeRedirectedNumber,
} from './redirectedNumbers';
import type { RedirectTestView } from './redirectTestView';

const line = { id: 'line-1', number: '+14155550100', voice: true, inbound: true };
/**
 * A line of the same account that takes no voice calls, so that adding a forwarding number to it
 * is refused.
 */
const textsOnly = { id: 'line-2', number: '+14155550101', voice: false, inbound: true };
const cell = '+14155550123';

/**
 * Starts from an entry without any history, so each case names just the fields that matter to it.
 */
function entry(number: string, changes: Partial<RedirectedNumber> = {}): RedirectedNumber {
  const { id: lineId } = line;
  return {
    lineId,
    number,
    label: 'Cell',
    addedAt: 1,
    learned: false,
    forwardTypes: [],
    ...changes,
  };
}
/**
 * Twenty numbers, +14155550210 to +14155550229, which is exactly the limit for one line. `cell` is
 * not among them.
 */
const full = Array.from({ length: 20 }, (_, index) => entry(`+141555502${10 + index}`));

/**
 * `input` is spread last and is typed loosely, so a case can replace a valid field with a
 * malformed one.
 */
function add(input: object, entries: readonly RedirectedNumber[] = []) {
  const asked = { lineId: line.id, number: cell, label: 'Cell', ...input };
  return addRedirectedNumber(asked, [line, textsOnly], entries, 7);
}

test('adds a number with the choices made', () => {
  expect(add({ label: ' My cell ', ringSeconds: 15, scope: 'every' })).toEqual([
    entry(cell, { label: 'My cell', addedAt: 7, ringSeconds: 15, scope: 'every' }),
  ]);
});

// The limit counts new entries only. Ring time 10 stays because the input names none, and the
// changed entry moves to the end of the list.
test('changes a known number and keeps its history, on a full line too', () => {
  const [first, ...others] = full;
  const known = { ...first!, learned: true, ringSeconds: 10 as const, lastReceivedAt: 5 };
  expect(
    add({ number: known.number, label: 'Old phone', scope: 'missed' }, [known, ...others]),
  ).toEqual([...others, { ...known, label: 'Old phone', scope: 'missed' }]);
});

// The line is full in each row, so the rows also fix the order of the checks: a bad label is
// reported before the limit, and only the last row, with valid input, reaches it.
test.each([
  [{ label: 5 }, 400, 'Choose a line, source number and label.'],
  [
    { ringSeconds: 12 },
    400,
    'Choose a ring time of 5 to 30 seconds and calls you miss or every call.',
  ],
  [{ lineId: textsOnly.id }, 404, 'This incoming line is no longer available.'],
  [{ number: '415 555 0123' }, 400, 'Use an international number, such as +14155550123.'],
  [
    { number: textsOnly.number },
    400,
    'Choose the SIM or Google Voice number that forwards into Zandle, rather than a Zandle line.',
  ],
  [{ label: ' ' }, 400, 'Use a visible line name between 1 and 40 characters.'],
  [{}, 400, 'This line already has 20 numbers that forward here. Remove one first.'],
])('refuses to add %j to a full line', (input, status, message) => {
  expect(() => add(input, full)).toThrow(expect.objectContaining({ status, message }));
});

test('removes a number, which may be gone already', () => {
  const remove = (lineId: string, number: string) =>
    removeRedirectedNumber({ lineId, number }, [line], full);
  expect(remove(line.id, full[0]!.number)).toEqual(full.slice(1));
  // The same array comes back when there was nothing to remove.
  expect(remove(line.id, cell)).toBe(full);
  expect(() => remove('line-9', cell)).toThrow(expect.objectContaining({ status: 404 }));
});

function learn(
  hops: Parameters<typeof learnRedirectedNumbers>[0]['redirect']['hops'],
  sources: readonly RedirectedNumber[] = [],
  loopDetected = false,
) {
  return learnRedirectedNumbers({ redirect: { loopDetected, hops }, sources, line, now: 9 });
}

// Four hops, of which two count: the line's own number and "anonymous" are passed over.
test('learns the numbers that a call was forwarded through', () => {
  const old = entry('+14155550199', { forwardTypes: ['busy'], lastReceivedAt: 12 });
  const hops = [
    { number: cell, reason: 'unknown' },
    { number: line.number, reason: 'busy' },
    { number: 'anonymous' },
    { number: old.number, reason: 'no-answer' },
  ] as const;
  // The time of the call serves as both `addedAt` and `lastReceivedAt`, and the number itself
  // becomes the label. The reason "unknown" adds no forward type.
  const learned = { label: cell, learned: true, addedAt: 9, lastReceivedAt: 9 };
  // The known entry keeps its place and its `lastReceivedAt` of 12, since the call at 9 is older.
  expect(learn(hops, [old])).toEqual([
    { ...old, forwardTypes: ['busy', 'no-answer'] },
    entry(cell, learned),
  ]);
  // Neither number is known to the full line, so neither is added.
  expect(learn(hops, full)).toEqual(full);
  const known = [old];
  expect(learn(hops, known, true)).toBe(known);
});

/**
 * A test that finished at 70, the time the table below compares with the last success.
 */
const ended = (status: RedirectTestView['status'], changes: Partial<RedirectTestView> = {}) => ({
  id: 'test',
  status,
  message: '',
  startedAt: 65,
  deadlineAt: 90,
  finishedAt: 70,
  ...changes,
});

// Ties are the delicate rows: a failure at 50 doesn't outweigh a success at 50, while a turn-off
// at 100 does outweigh a call at 100. A missed test counts from its end at 70, so it beats a call
// at 60 but not one at 80.
test.each<[string, number | undefined, Partial<RedirectedNumber>]>([
  ['Not verified yet', undefined, {}],
  ['Working', 50, { lastVerifiedAt: 50, lastFailedAt: 50 }],
  ['Working', 60, { lastReceivedAt: 60, turnedOffAt: 59 }],
  ['Not reaching Zandle', 51, { lastVerifiedAt: 50, lastFailedAt: 51 }],
  ['Turned off', 100, { lastReceivedAt: 100, turnedOffAt: 100 }],
  ['Not reaching Zandle', 70, { lastReceivedAt: 60, test: ended('answered') }],
  ['Working', 80, { lastReceivedAt: 80, test: ended('answered') }],
  ['Working', 60, { lastReceivedAt: 60, test: ended('answered', { purpose: 'off-check' }) }],
  ['Working', 60, { lastReceivedAt: 60, test: ended('failed', { reason: 'transport' }) }],
  ['Working', 60, { lastReceivedAt: 60, test: ended('answered', { reason: 'picked-up' }) }],
])('%s at %s for %j', (label, at, times) => {
  expect(redirectedNumberStatus(entry(cell, times))).toEqual({ label, at });
});

test('a number on two lines rings for the shorter time', () => {
  // The second entry names no ring time and counts with the default of 20, which is less than 30.
  const entries = [entry(cell, { ringSeconds: 30 }), entry(cell, { lineId: 'line-2' })];
  expect(forwardingRingSecondsFor(entries, cell)).toBe(20);
  expect(forwardingRingSecondsFor(entries, line.number)).toBeUndefined();
});
