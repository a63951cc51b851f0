import { clamp } from '../../base/clamp';
import { dayMs } from '../../base/days';
import { callHardLimitAt, callLimitAt } from '../callLimits';
import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';
import { openRequestStatuses, unconfirmedWaitMs } from './openRequest';

const firstCheckMs = 2 * 60_000;
/** How long after the hard limit the carrier is still asked before the call is given up. */
const lateCheckWindowMs = dayMs;
const firstRetryMs = 2 * 60_000;
const longestRetryMs = 30 * 60_000;

/** How often a call that goes on is looked at again. */
export const liveCallRecheckMs = 5 * 60_000;

const unstartedStatuses = [...openRequestStatuses, 'awaiting-client'];

type UnsettledCall = Pick<
  LiveCallRecord,
  'status' | 'createdAt' | 'maxDurationSeconds' | 'provider' | 'participation'
>;

/** When the service next has to find out how the call went; nothing once it has ended. */
export function callOutcomeDueAt(
  call: UnsettledCall,
  carrierReference: string | undefined,
  notBefore = 0,
  hardLimitSeconds?: number,
): number | undefined {
  if (isTerminalCallStatus(call.status)) return undefined;
  const hardLimit = callHardLimitAt(call, hardLimitSeconds);
  const ownLimit = Math.min(callLimitAt(call), hardLimit);
  const firstCheck = call.createdAt + firstCheckMs;
  if (!carrierReference) {
    return call.status === 'awaiting-client'
      ? firstCheck
      : Math.max(call.createdAt + unconfirmedWaitMs, ownLimit);
  }
  if (notBefore >= hardLimit) return Math.min(notBefore, hardLimit + lateCheckWindowMs);
  const due = unstartedStatuses.includes(call.status) ? firstCheck : ownLimit;
  return clamp(due, notBefore, hardLimit);
}

/** What to do about an unfinished call: ask the carrier, end it there, or settle it here. */
export type CallOutcomeStep = 'check' | 'end' | 'abandon' | 'fail' | 'cancel';

export function callOutcomeStep(
  call: UnsettledCall,
  carrierReference: string | undefined,
  now: number,
  hardLimitSeconds?: number,
  keepChecking = false,
): CallOutcomeStep {
  if (!carrierReference) return call.status === 'awaiting-client' ? 'cancel' : 'fail';
  const hardLimit = callHardLimitAt(call, hardLimitSeconds);
  if (call.provider !== 'telnyx' || now >= hardLimit + lateCheckWindowMs) return 'abandon';
  if (now >= hardLimit) return 'end';
  if (call.status !== 'uncertain' || keepChecking) return 'check';
  const ownerInvolved = call.participation && call.participation !== 'assistant_active';
  return ownerInvolved ? 'check' : 'end';
}

/** The wait before a failed check is tried again, doubling with each attempt. */
export function outcomeRetryDelay(attempt: number): number {
  return Math.min(firstRetryMs * 2 ** Math.max(attempt - 1, 0), longestRetryMs);
}
