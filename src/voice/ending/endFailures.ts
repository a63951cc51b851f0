import { connectionLost, failureStatus } from '@/api';
import { isPlainObject } from '@/domain';

export const UNCONFIRMED_CALL_END_MESSAGE =
  'Zandle could not confirm that this call ended. Check call activity before trying again.';

export function unconfirmedCallEnd(cause: unknown): Error {
  return new Error(UNCONFIRMED_CALL_END_MESSAGE, { cause });
}

/** They say that the request came at a bad time, and nothing of the call. */
const badTimes = [408, 429];

/** The service answered and refused, so the call needs no further end. */
export function isCallEndRefused(failure: unknown): boolean {
  const status = failureStatus(failure) ?? 0;
  return status >= 400 && status < 500 && !badTimes.includes(status);
}

export function isCallEndMissing(failure: unknown): boolean {
  return isPlainObject(failure) && failure.status === 404 && failure.code === 'call_not_found';
}

/** A fault of the service or the network, or a time-out: the call may or may not have ended. */
export function isUnknownOutcome(failure: unknown): boolean {
  const status = failureStatus(failure);
  if (status !== undefined) return status >= 500 && status < 600;
  return connectionLost(failure) || (isPlainObject(failure) && failure.name === 'TimeoutError');
}

export function reportEndFailures(failures: readonly unknown[]): void {
  if (failures.length === 1) throw failures[0];
  if (failures.length > 1)
    throw new AggregateError(failures, 'Zandle could not confirm local and remote call teardown.');
}
