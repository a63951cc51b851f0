/*
 * Checks when an unfinished call must next be looked into and what is then done about it. Both
 * tables lay a few fields over one ringing call created at 0, so expected times read as durations.
 * The last tests cover the option to keep watching an uncertain call and the growing wait between
 * retries.
 */
import type { LiveCallRecord } from '../callRecord';
import { exampleCall } from '../callRecord.fixture';
import { callOutcomeDueAt, callOutcomeStep, outcomeRetryDelay } from './callOutcome';

const minute = 60_000;
const hour = 60 * minute;
/** Created at 0, so that every time below counts from the call's creation. */
const call = exampleCall({
  createdAt: 0,
  maxDurationSeconds: 300,
  status: 'ringing',
  provider: 'telnyx',
});
/**
 * The latest moment a call may last to by default; the carrier is still asked for a day after it.
 */
const hardLimit = 4 * hour + 2 * minute;
const reference = 'leg-1';

/**
 * The columns are the changed fields, the carrier's reference, the earliest time allowed and the
 * expected time. With a reference, 300 seconds give 7 minutes, as the limit adds 2 minutes of
 * grace. Without one the wait is at least 10 minutes, so 7 becomes 10 while 62 stays.
 */
const due: [string, Partial<LiveCallRecord>, string | undefined, number, number | undefined][] = [
  ['an ended call', { status: 'busy' }, reference, 0, undefined],
  ['a device that never joined', { status: 'awaiting-client' }, undefined, 0, 2 * minute],
  ['a call the carrier never took', {}, undefined, 0, 10 * minute],
  ['a long one', { maxDurationSeconds: 3600 }, undefined, 0, 62 * minute],
  ['a call in progress', {}, reference, 0, 7 * minute],
  ['a call being dispatched', { status: 'dispatching' }, reference, 0, 2 * minute],
  ['a check put off', {}, reference, 20 * minute, 20 * minute],
  ['a limit beyond the hard one', { maxDurationSeconds: 99_999 }, reference, 0, hardLimit],
  ['a check after the hard limit', {}, reference, hardLimit + 5, hardLimit + 5],
  ['one put off for days', {}, reference, 99 * hour, hardLimit + 24 * hour],
];

test.each(due)('%s is due in time', (_, fields, carrierReference, notBefore, at) => {
  expect(callOutcomeDueAt({ ...call, ...fields }, carrierReference, notBefore)).toBe(at);
});

const uncertain = { status: 'uncertain' };
/**
 * The rows around `hardLimit` pin its edges: one millisecond before it the carrier is asked, at
 * the limit the call is ended, and exactly a day later it is given up.
 */
const steps: [Partial<LiveCallRecord>, string | undefined, number, string][] = [
  [{ status: 'awaiting-client' }, undefined, 0, 'cancel'],
  [{}, undefined, 0, 'fail'],
  [{ provider: 'twilio' }, reference, 0, 'abandon'],
  [{}, reference, hardLimit - 1, 'check'],
  [{}, reference, hardLimit, 'end'],
  [{}, reference, hardLimit + 24 * hour, 'abandon'],
  [uncertain, reference, 0, 'end'],
  [{ ...uncertain, participation: 'assistant_active' }, reference, 0, 'end'],
  [{ ...uncertain, participation: 'device_ringing' }, reference, 0, 'check'],
];

test.each(steps)('%j with reference %s at %d: %s next', (fields, carrierReference, now, step) => {
  expect(callOutcomeStep({ ...call, ...fields }, carrierReference, now)).toBe(step);
});

test('an uncertain call can be kept under watch', () => {
  // Without the final `true` this same call would be ended, as the first uncertain row above
  // shows.
  expect(callOutcomeStep({ ...call, ...uncertain }, reference, 0, undefined, true)).toBe('check');
});

test('retries slow down to one in half an hour', () => {
  // Attempts 0 and 1 both wait 2 minutes. Attempt 5 would give 32 and is cut to 30, and attempt
  // 2000 overflows to Infinity, which the same cap brings back to 30.
  expect([0, 1, 2, 4, 5, 2000].map(outcomeRetryDelay)).toEqual(
    [2, 2, 4, 16, 30, 30].map((minutes) => minutes * minute),
  );
});
