/*
 * Runs a coordinator's sync again after failures that may pass, within a total waiting time of
 * seven seconds. Whatever ends it is thrown as one error type that carries the last cause.
 */
import { failureStatus } from '@/api';
import { failureMessage, isPlainObject } from '@/domain';
import { busyRetryAfterMs } from '../waiting/busyService';
import { untilAborted, waitFor } from '../waiting/waitFor';
import type { NumberDiscoveryCacheRecord } from './numberDiscoveryCache';
import type { NumberDiscoveryCoordinator, SendNumberDraft } from './numberDiscoveryCoordinator';

const PLANNED_WAITS_MS = [1000, 2000, 4000];
const ALL_WAITS_MS = 7000;

export class NumberDiscoverySyncError extends Error {
  override readonly name = 'NumberDiscoverySyncError';
  readonly _tag = 'NumberDiscoverySyncError';

  constructor(cause: unknown) {
    super(failureMessage(cause, 'Number choices could not sync.'), { cause });
  }
}

export async function syncNumberDiscoveryWithRetry(
  coordinator: NumberDiscoveryCoordinator,
  send: SendNumberDraft,
  signal: AbortSignal,
): Promise<NumberDiscoveryCacheRecord | null> {
  let waited = 0;
  // The loop needs no end of its own: after the fourth failure no planned wait is left, so the
  // wait is Infinity and exceeds the limit.
  for (let attempt = 0; ; attempt += 1) {
    try {
      return await untilAborted(coordinator.sync(send, signal), signal);
    } catch (cause) {
      // The longer wait counts. If the service asks for 5 seconds, the first failure waits 5000
      // instead of 1000, and a second such failure brings the sum to 10000 and ends it.
      const wait = Math.max(PLANNED_WAITS_MS[attempt] ?? Infinity, busyRetryAfterMs(cause) ?? 0);
      waited += wait;
      const failure = new NumberDiscoverySyncError(cause);
      if (waited > ALL_WAITS_MS || !isRetryable(cause)) throw failure;
      // An abort during the wait reports the failure that led to it, not the abort.
      await waitFor(wait, signal).catch(() => Promise.reject(failure));
    }
  }
}

function isRetryable(cause: unknown): boolean {
  if (!isPlainObject(cause)) return true;
  if (cause.name === 'AbortError' || cause.name === 'TimeoutError') return false;
  const status = failureStatus(cause);
  // A failure without a status is retried, as are 408, 429 and the 5xx range; a 400 would fail the
  // same way again.
  return status === undefined || status === 408 || status === 429 || status >= 500;
}
