/*
 * Decides whether a call, a text or a texting check may go ahead, by counting recent entries in
 * sliding windows. A resource's earlier activity is seeded first, under the same keys that live
 * requests use, so an action known from both sides counts once. A passing attempt is added to the
 * returned state; a refusal throws, so it uses up nothing.
 */
import { dayMs } from '../../base/days';
import { type QaAccountPolicy, qaDailyCapacity } from '../qa/qaAccount';
import { refuseUsage } from './accountLimitError';
import { type AccountUsageState, effectiveLimits, type UsageAttempt } from './usageState';

const HOUR_MS = 3_600_000;
const REPLY_CHECKS_PER_MINUTE = 30;

type Operation = UsageAttempt['operation'];

/** Something whose own recent calls and texts count toward the account's limits. */
export type UsageResource = {
  resourceId: string;
  attempts: readonly { operation: Operation; id: string; at: number }[];
};

export type AdmissionRequest = {
  operation: Operation;
  requestId: string;
  fingerprint: string;
  destination?: string;
};

const hourly = {
  call: { limit: 'callsPerHour', code: 'ACCOUNT_CALL_LIMIT', unit: 'outbound calls' },
  message: { limit: 'messagesPerHour', code: 'ACCOUNT_SMS_LIMIT', unit: 'outbound texts' },
} as const;

/** A QA account has daily capacities too, so its attempts count for a day. */
export function recentAttempts<Attempt extends { at: number }>(
  attempts: readonly Attempt[],
  now: number,
  qa?: QaAccountPolicy,
): Attempt[] {
  // The edge is exclusive: an attempt made exactly an hour ago, or a day ago for QA, has left the
  // window.
  return attempts.filter(({ at }) => at > now - (qa ? dayMs : HOUR_MS));
}

/** Enters a resource's history, once. */
export function seedResource(
  state: AccountUsageState,
  resource: UsageResource,
  now: number,
  qa?: QaAccountPolicy,
): AccountUsageState {
  const { resourceId } = resource;
  const { initializedResources, dailyInitializedResources: daily = [] } = state;
  // Hourly and daily seeding are tracked apart. A resource seeded with just its last hour is read
  // again once a QA policy applies, because the daily capacity needs the older attempts too.
  if ((qa ? daily : initializedResources).includes(resourceId)) return state;
  const attempts = new Map(state.attempts.map((attempt) => [attempt.key, attempt]));
  for (const { operation, id, at } of recentAttempts(resource.attempts, now, qa)) {
    const key = attemptKey(resourceId, operation, id);
    // An attempt already in the ledger keeps its real fingerprint, which a repeat of that request
    // must match.
    if (!attempts.has(key)) attempts.set(key, { key, fingerprint: 'historical', operation, at });
  }
  // The set keeps a resource from being listed twice when its daily seeding follows an hourly one.
  return {
    ...state,
    attempts: [...attempts.values()],
    initializedResources: [...new Set([...initializedResources, resourceId])],
    ...(qa && { dailyInitializedResources: [...daily, resourceId] }),
  };
}

export const attemptKey = (resourceId: string, operation: Operation, id: string) =>
  `${resourceId}:${operation}:${id}`;

/** A repeated request passes again and counts nothing. */
export function admitAttempt(
  state: AccountUsageState,
  attempt: UsageAttempt,
  qa?: QaAccountPolicy,
): AccountUsageState {
  const { operation, at: now } = attempt;
  const known = state.attempts.find(({ key }) => key === attempt.key);
  // Checked before the limits, so a retry of an admitted request passes even when the hour is
  // full. This lasts as long as the attempt is kept; after that the same request counts as new.
  if (known?.fingerprint === attempt.fingerprint) return state;
  if (known)
    refuseUsage(409, 'ACCOUNT_USAGE_CONFLICT', 'This request already belongs to another action.');

  const { code, unit, limit: field } = hourly[operation];
  const limit = effectiveLimits(state)[field];
  // Cut to the hour again, because a QA account's list reaches back a whole day. Calls and texts
  // have separate limits.
  const made = recentAttempts(state.attempts, now).filter((other) => other.operation === operation);
  // A null limit means no hourly cap, but the QA capacity below is still checked.
  if (limit !== null && made.length >= limit) {
    refuseUsage(
      429,
      code,
      `This account has reached its ${limit} ${unit} per hour limit. Try again when earlier activity leaves the hourly window.`,
    );
  }
  qaDailyCapacity(qa, state.attempts, operation, now);
  return { ...state, attempts: [...state.attempts, attempt] };
}

export function admitReplyCheck(state: AccountUsageState, now: number): AccountUsageState {
  // Checks older than a minute are dropped here, which keeps the saved list at 30 entries or
  // fewer.
  const recent = (state.smsReplyChecks ?? []).filter((at) => at > now - 60_000);
  if (recent.length >= REPLY_CHECKS_PER_MINUTE) {
    refuseUsage(
      429,
      'ACCOUNT_SMS_REPLY_CHECK_LIMIT',
      'Too many texting availability checks. Try again in a minute.',
    );
  }
  return { ...state, smsReplyChecks: [...recent, now] };
}
