/*
 * Grants and renews time-limited holds on QA pairs. A lease starts in beginQaLease, and each
 * heartbeat passes through requireQaLease before its expiry is moved forward. The functions return
 * new objects and leave the stored lease as it was, so the caller has to save the result and also
 * supplies the clock.
 */
import { z } from 'zod';
import { taggedError } from '../../base/taggedError';

export const qaLeaseHeartbeatMs = 30_000;
export const qaGrantLifetimeMs = 60_000;
const LONGEST_LEASE_MS = 1_800_000;
const FRESH_MS = 5000;

export const QaLeasePair = z.enum([
  'pair-2',
  'pair-3',
  'pair-4',
  'pair-5',
  'pair-6',
  'pair-7',
  'pair-8',
]);

/** Somebody's hold on a QA pair, kept alive by heartbeats up to its deadline. */
export const QaLease = z.object({
  id: z.string(),
  pairId: QaLeasePair,
  parentId: z.string().min(1),
  sourceSha: z.string().regex(/^[0-9a-f]{40}$/),
  deadline: z.int().positive(),
  expiresAt: z.int().positive(),
  /** The holder's clock at its last heartbeat. */
  observedAt: z.int().positive(),
  revoked: z.boolean(),
});
export type QaLease = z.infer<typeof QaLease>;

export class QaLeaseRefused extends taggedError('QaLeaseRefused')<{
  reason: 'invalid' | 'busy' | 'expired' | 'changed' | 'unknown-grant' | 'unknown-owner';
}> {}

export function beginQaLease(
  request: Omit<QaLease, 'id' | 'expiresAt' | 'revoked'>,
  now: number,
  id: string,
): QaLease {
  const { deadline, observedAt } = request;
  // The deadline must lie after now and at most 30 minutes ahead.
  const endsInTime =
    Number.isSafeInteger(deadline) && now < deadline && deadline <= now + LONGEST_LEASE_MS;
  if (!endsInTime || !isFresh(observedAt, now)) throw new QaLeaseRefused({ reason: 'invalid' });
  return observed({ ...request, id, revoked: false }, observedAt);
}

export function requireQaLease(lease: QaLease | undefined, now: number): QaLease {
  // Both comparisons are strict, so a lease is over at the very millisecond it expires. A missing
  // or revoked lease gets the same reason.
  if (lease && !lease.revoked && lease.expiresAt > now && lease.deadline > now) return lease;
  throw new QaLeaseRefused({ reason: 'expired' });
}

export function heartbeatQaLease(
  stored: QaLease | undefined,
  id: string,
  now: number,
  observedAt: number,
): QaLease {
  // Runs before the id is compared, so a lapsed lease cannot be revived even by its holder.
  const lease = requireQaLease(stored, now);
  // The holder's clock may repeat its last value but not go back.
  if (id !== lease.id || observedAt < lease.observedAt || !isFresh(observedAt, now)) {
    throw new QaLeaseRefused({ reason: 'changed' });
  }
  return observed(lease, observedAt);
}

/**
 * A time in the future is refused, and so is one exactly 5000 ms old.
 */
const isFresh = (observedAt: number, now: number) =>
  Number.isSafeInteger(observedAt) && observedAt <= now && observedAt > now - FRESH_MS;

/**
 * Expiry counts from the holder's observed time, not from now. Observed at 100,000 with a deadline
 * of 140,000, it is 130,000; observed at 129,999, it is capped at 140,000.
 */
function observed(lease: Omit<QaLease, 'expiresAt'>, observedAt: number): QaLease {
  return {
    ...lease,
    observedAt,
    expiresAt: Math.min(lease.deadline, observedAt + qaLeaseHeartbeatMs),
  };
}
