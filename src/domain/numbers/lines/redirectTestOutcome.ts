/*
 * Turns the end of a forwarding test into changed entries. An ordinary test records when
 * forwarding was verified or failed, while a check made after turning it off is first read by
 * `redirectOffCheck` and then records either that calls still forward or when it was found off.
 * Both ways end in `changeTested`, which returns new entries and leaves the given ones untouched.
 */
import { refused } from '../../calls/liveError';
import type { NumberRedirectReason } from '../../calls/numberRedirect';
import type { RedirectedNumber } from './redirectedNumber';
import { isRedirectedNumber, withForwardTypes } from './redirectedNumbers';
import type { RedirectTestPlan } from './redirectTestPlan';
import type { RedirectTestView } from './redirectTestView';

/** Writes what a test found into the tested number's entry; throws `LiveError`. */
export function settleRedirectTestSource(
  entries: readonly RedirectedNumber[],
  plan: RedirectTestPlan,
  outcome: RedirectTestView['status'],
  time: number,
  forwardTypes: readonly NumberRedirectReason[] = [],
): readonly RedirectedNumber[] {
  if (outcome === 'not-reaching') {
    if (time < plan.deadlineAt) throw refused(409, 'The forwarding test is still ringing.');
    // Dated to the deadline and not to `time`, so settling late doesn't make the failure look
    // newer. `Math.max` keeps a later failure that is already recorded.
    return changeTested(entries, plan, (entry) => ({
      ...entry,
      lastFailedAt: Math.max(entry.lastFailedAt ?? 0, plan.deadlineAt),
    }));
  }
  if (outcome === 'working') {
    if (time < plan.startedAt || time > plan.deadlineAt) {
      throw refused(409, "The forwarded call arrived after this test's time limit.");
    }
    return changeTested(entries, plan, (entry) => ({
      ...entry,
      lastVerifiedAt: Math.max(entry.lastVerifiedAt ?? 0, time),
      forwardTypes: withForwardTypes(entry, forwardTypes),
    }));
  }
  // Other outcomes prove nothing about forwarding, so the same array is returned.
  return entries;
}

/** What a test made after turning forwarding off says: "on" means that calls still forward. */
export function redirectOffCheck({
  status,
  reason,
}: Pick<RedirectTestView, 'status' | 'reason'>):
  | 'running'
  | 'on'
  | 'off'
  | 'picked-up'
  | 'unknown' {
  switch (status) {
    case 'running':
    case 'stopping':
      return 'running';
    case 'working':
      return 'on';
    case 'not-reaching':
      return 'off';
    case 'answered':
      // Voicemail took the call at the number itself, so it wasn't forwarded. Someone picking up
      // leaves that open.
      if (reason === 'voicemail') return 'off';
      return reason === 'picked-up' ? 'picked-up' : 'unknown';
    case 'interrupted':
    case 'failed':
      return 'unknown';
  }
}

/** Writes what an off-check found into the tested number's entry; throws `LiveError`. */
export function settleRedirectOffCheck(
  entries: readonly RedirectedNumber[],
  plan: RedirectTestPlan,
  view: Pick<RedirectTestView, 'status' | 'reason'>,
  time: number,
  forwardTypes: readonly NumberRedirectReason[] = [],
): readonly RedirectedNumber[] {
  switch (redirectOffCheck(view)) {
    case 'on':
      // Takes on the time window of an ordinary test, so a `time` after the deadline throws here,
      // whereas the "off" case has no such check.
      return settleRedirectTestSource(entries, plan, 'working', time, forwardTypes);
    case 'off':
      return changeTested(entries, plan, (entry) => ({
        ...entry,
        turnedOffAt: Math.max(entry.turnedOffAt ?? 0, time),
      }));
    default:
      return entries;
  }
}

/** An entry made after the test began is another one, of which the test says nothing. */
function changeTested(
  entries: readonly RedirectedNumber[],
  plan: RedirectTestPlan,
  change: (entry: RedirectedNumber) => RedirectedNumber,
): readonly RedirectedNumber[] {
  const tested = isRedirectedNumber(plan.lineId, plan.sourceNumber);
  // An entry added at the very moment the test started still counts as the tested one.
  const found = entries.some((entry) => tested(entry) && entry.addedAt <= plan.startedAt);
  return found ? entries.map((entry) => (tested(entry) ? change(entry) : entry)) : entries;
}
