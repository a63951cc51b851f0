/*
 * Turns one test call, as the service reports it, into what the page shows: a status row for a
 * condition, and a four-step timeline. Nothing is remembered here: each result follows from the
 * test and the `now` the caller hands in, so a countdown moves only when the caller renders again
 * with a later `now`. Both views take their wait from dialWait and so count down the same seconds.
 * Times in the timeline count from the dial, not from the start of the test.
 */
import {
  formatVizezNumber,
  type RedirectedNumber,
  type RedirectTestCondition,
  type RedirectTestView,
} from '@/domain';
import { clockTime, secondsLabel } from '../formats';
import { conditionOf, conditionTexts } from './testConditions';
import { diagnosisLabel, testDiagnosis, testPassed, testRunning } from './testDiagnosis';

/**
 * Whole seconds until the service dials. A test that ended before its dial waits for nothing, and
 * only one that needs the phone off is dialed later: for the others it would be the clocks' difference.
 */
function dialWait(test: RedirectTestView, now: number): number {
  if (conditionOf(test) !== 'unreachable') return 0;
  if (!testRunning(test) || test.dialedAt !== undefined || test.dialAt === undefined) return 0;
  // Rounds up, so the last part of a second still shows as 1: a dial 30,500 ms away gives 31, one
  // 200 ms away gives 1, and one already due gives 0.
  return Math.max(0, Math.ceil((test.dialAt - now) / 1000));
}

/**
 * `wait` exists only on 'waiting', so a reader has to check the status before using the seconds.
 */
export type ConditionState =
  | { status: 'waiting'; detail: string; wait: number }
  | { status: 'stopping' | 'running' | 'works' | 'failed' | 'untested'; detail: string };

const airplaneModeOff = 'Turn Airplane mode off after a minute to see the result.';

/**
 * The first source that has something to say wins: a running test, then the result of an ended
 * one, then a forwarded call known for the number, and last the hint.
 */
export function conditionRow(row: {
  condition: RedirectTestCondition;
  test?: RedirectTestView;
  verified: RedirectedNumber['forwardTypes'];
  now: number;
}): ConditionState {
  const { condition, test, verified, now } = row;
  if (test && testRunning(test)) return runningRow(condition, test, now);
  // Undefined for a test that ended without a pass or a diagnosis, such as a stopped one. The row
  // then falls back to `verified`, while a diagnosed failure outranks it.
  const result = test && resultRow(test);
  if (result) return result;
  const { diversion, hint } = conditionTexts[condition];
  if (verified.includes(diversion)) return { status: 'works', detail: 'It forwarded a call' };
  return { status: 'untested', detail: test ? 'Test stopped.' : hint };
}

function runningRow(
  condition: RedirectTestCondition,
  test: RedirectTestView,
  now: number,
): ConditionState {
  // Comes before the countdown: a test being stopped ahead of its dial can still have seconds
  // left, and the row would go on asking for Airplane mode.
  if (test.status === 'stopping') return { status: 'stopping', detail: 'Stopping…' };
  const wait = dialWait(test, now);
  if (wait > 0) {
    const detail = `Turn on Airplane mode and turn off Wi-Fi now. We call in ${wait} seconds. ${airplaneModeOff}`;
    return { status: 'waiting', detail, wait };
  }
  const { hint } = conditionTexts[condition];
  return {
    status: 'running',
    detail: condition === 'unreachable' ? `Calling now. ${airplaneModeOff}` : hint,
  };
}

/**
 * Gives nothing when the test neither passed nor has a diagnosis, which lets conditionRow look
 * further. A test without an end time is dated by its start.
 */
function resultRow(test: RedirectTestView): ConditionState | undefined {
  const time = clockTime(test.finishedAt ?? test.startedAt);
  if (testPassed(test)) return { status: 'works', detail: `Tested ${time}` };
  const diagnosis = testDiagnosis(test);
  return diagnosis && { status: 'failed', detail: `${diagnosisLabel(diagnosis)} · ${time}` };
}

export type TimelineStep = {
  key: 'calling' | 'ringing' | 'forwarded' | 'assistant';
  label: string;
  state: 'done' | 'active' | 'failed' | 'next';
  /** How long after the dial. */
  at?: string;
};

type StepState = Omit<TimelineStep, 'key'>;

export function testTimeline(test: RedirectTestView, cell: string, now: number): TimelineStep[] {
  return [
    { key: 'calling', ...callingStep(test, cell, now) },
    { key: 'ringing', ...ringingStep(test, now) },
    { key: 'forwarded', ...forwardedStep(test) },
    {
      key: 'assistant',
      label: 'Your assistant answers calls like this',
      state: test.status === 'working' ? 'done' : 'next',
    },
  ];
}

/** Refused, stopped or interrupted: whatever it had not done by then never happened. */
const brokeOff = ({ status, reason }: RedirectTestView) =>
  (status === 'failed' && reason !== 'loop') || status === 'interrupted';

/**
 * Counts from the real dial if it is known, else from the planned one, else from the start. A dial
 * at 10,000 ms and a time of 14,000 ms give the label for 4 seconds.
 */
function sinceDial({ dialedAt, dialAt, startedAt }: RedirectTestView, time: number): string {
  return secondsLabel((time - (dialedAt ?? dialAt ?? startedAt)) / 1000);
}

function callingStep(test: RedirectTestView, cell: string, now: number): StepState {
  const wait = dialWait(test, now);
  if (wait > 0) return { label: `Calling in ${secondsLabel(wait)}`, state: 'active' };
  const label = `Calling ${formatVizezNumber(cell)}`;
  // Without a dial time the step is active or failed. A test that ended in another way falls
  // through to done, since its outcome could only come from a call that was made.
  if (test.dialedAt === undefined) {
    if (testRunning(test)) return { label, state: 'active' };
    if (brokeOff(test)) return { label, state: 'failed' };
  }
  return { label, state: 'done', at: secondsLabel(0) };
}

function ringingStep(test: RedirectTestView, now: number): StepState {
  const { ringing, rang } = conditionTexts[conditionOf(test)];
  const unfinished = testRunning(test) || brokeOff(test);
  // Nothing rang before the dial. For a test refused at that point the calling step carries the
  // failure and this one stays 'next', so the timeline shows a single break.
  if (unfinished && test.dialedAt === undefined) return { label: ringing, state: 'next' };
  if (testRunning(test)) return { label: ringing, state: 'active', at: sinceDial(test, now) };
  // Ringing ended at the first of these that is known, in this order: forwarded, picked up,
  // finished.
  const at = sinceDial(test, test.forwardedAt ?? test.answeredAt ?? test.finishedAt ?? now);
  // Picking up fails the step although the phone rang, because an answered call is never
  // forwarded.
  if (test.status === 'answered') return { label: 'Answered', state: 'failed', at };
  return brokeOff(test)
    ? { label: ringing, state: 'failed', at }
    : { label: rang, state: 'done', at };
}

function forwardedStep(test: RedirectTestView): StepState {
  const label = 'Forwarded to Zandle';
  // A recorded forward counts whatever the test's status is. Without one, the step stays open
  // while the test runs and fails once it has ended.
  if (test.forwardedAt !== undefined) {
    return { label, state: 'done', at: sinceDial(test, test.forwardedAt) };
  }
  return testRunning(test) ? { label, state: 'next' } : { label: 'Not forwarded', state: 'failed' };
}
