/*
 * Holds the checks that keep a QA account within its policy. Each takes the policy first and lets
 * everything through when it is undefined, so callers can run them for ordinary accounts too.
 * Nothing is stored here: the caller passes in the attempts and calls to be counted, and a refusal
 * goes out through refuseUsage with a status and a code.
 */
import { utcMidnight } from '../../base/days';
import type { LiveCallRecord } from '../../calls/callRecord';
import { isTerminalCallStatus } from '../../calls/callStatuses';
import { refuseUsage } from '../limits/accountLimitError';

/** The narrow bounds of an account used for quality checks. An ordinary account has no policy. */
export type QaAccountPolicy = {
  /** The only numbers the account may call or text. */
  destinations: readonly string[];
  /** Per UTC day, as the next two. */
  callsPerDay: number;
  messagesPerDay: number;
  assistantMinutesPerDay?: number;
};

type Policy = QaAccountPolicy | undefined;
type Operation = 'call' | 'message';

export const qaCallMaximumSeconds = 600;

/** Lets a QA account use only what it pays for itself. */
export function authorizeQaResource(
  policy: Policy,
  accountId: string | undefined,
  payerId: string | undefined,
): void {
  // The test for a missing account id is needed because two undefined ids would otherwise compare
  // as equal and pass.
  if (policy && (!accountId || accountId !== payerId)) {
    refuseUsage(
      403,
      'QA_ACCOUNT_SCOPE',
      'QA accounts can access only resources paid by their own account.',
    );
  }
}

export function authorizeQaDestination(policy: Policy, destination: string | undefined): void {
  // Numbers are compared as exact strings, so the destination must be written just as in the
  // policy. An undefined destination or an empty list is refused.
  if (policy && !policy.destinations.some((approved) => approved === destination)) {
    refuseUsage(403, 'QA_DESTINATION_REFUSED', 'QA accounts can contact only approved QA numbers.');
  }
}

export function authorizeQaOperation(policy: Policy, operation: string): void {
  // The operation only fills in the message; whatever it is, an account with a policy is refused.
  if (policy) refuseUsage(403, 'QA_OPERATION_REFUSED', `QA accounts cannot perform ${operation}.`);
}

export function qaDailyCapacity(
  policy: Policy,
  attempts: readonly { operation: Operation; at: number }[],
  operation: Operation,
  now: number,
): void {
  if (!policy) return;
  const capacity = operation === 'call' ? policy.callsPerDay : policy.messagesPerDay;
  const today = attempts.filter(
    (made) => made.operation === operation && made.at >= utcMidnight(now),
  );
  // The attempts must not yet include the one being decided: with a capacity of 1, one call since
  // midnight UTC already refuses the next. Calls and messages are counted apart, and a capacity of
  // 0 refuses the first.
  if (today.length >= capacity) {
    refuseUsage(
      429,
      'QA_DAILY_LIMIT',
      `This QA pair has reached its ${capacity} ${operation} admissions for today. Try after midnight UTC.`,
    );
  }
}

type LineCall = Pick<LiveCallRecord, 'id' | 'lineId' | 'status'>;

export function authorizeQaLineCall(
  policy: Policy,
  call: LineCall,
  calls: readonly LineCall[],
): void {
  if (!policy || isTerminalCallStatus(call.status)) return;
  // Skipping the call's own id lets it be checked again once it is in the list.
  if (
    calls.some(
      ({ id, lineId, status }) =>
        id !== call.id && lineId === call.lineId && !isTerminalCallStatus(status),
    )
  ) {
    refuseUsage(429, 'QA_LINE_BUSY', 'This QA line already has an active call.');
  }
}

export function qaCallDurationSeconds(policy: Policy, seconds: number): number {
  return policy ? Math.min(seconds, qaCallMaximumSeconds) : seconds;
}
