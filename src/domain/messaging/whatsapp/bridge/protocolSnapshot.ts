// Only a service runs this, never the app.

import { z } from 'zod';
import { taggedError } from '../../../base/taggedError';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ConnectedAccountId, ConnectionId, LeaseId } from '../../channelIds';
import { bridgeLeaseUsable } from './lease';

/** The lease under which a runtime reads and writes its saved protocol state. */
export const ProtocolSnapshotLease = z.object({
  ownerId: z.string().min(1),
  accountId: ConnectedAccountId,
  connectionId: ConnectionId,
  runtimeId: z.string().min(1),
  /** A higher one marks a takeover by another runtime. */
  generation: ChannelRevision,
  sessionEpoch: ChannelRevision,
  scopeRevision: ChannelRevision,
  leaseId: LeaseId,
  issuedAt: ChannelTimestamp,
  expiresAt: ChannelTimestamp,
  keyReference: z.string().min(1),
  keyVersion: ChannelRevision,
});
export type ProtocolSnapshotLease = z.infer<typeof ProtocolSnapshotLease>;

/** Which key serves which account. */
export const AccountDataKeyBinding = ProtocolSnapshotLease.pick({
  ownerId: true,
  accountId: true,
  connectionId: true,
  keyReference: true,
  keyVersion: true,
});
export type AccountDataKeyBinding = z.infer<typeof AccountDataKeyBinding>;

export class ProtocolSnapshotError extends taggedError('ProtocolSnapshotError')<{
  reason: 'invalid' | 'fenced' | 'conflict' | 'storage' | 'unknown-commit';
}> {}

type Lease = ProtocolSnapshotLease;

/**
 * Goes through the schema's own keys, so a field added there is compared as well. It uses ===, so
 * a field that held an object would not equal a copy of it.
 */
export const sameProtocolSnapshotLease = (a: Lease, b: Lease): boolean =>
  ProtocolSnapshotLease.keyof().options.every((name) => a[name] === b[name]);

export const sameAccountDataKey = (a: AccountDataKeyBinding, b: AccountDataKeyBinding): boolean =>
  AccountDataKeyBinding.keyof().options.every((name) => a[name] === b[name]);

/**
 * The presented lease must be usable now and equal the stored one in every field. Both failures
 * end as "fenced", so the caller can't tell an expired lease from a replaced one.
 */
export function authorizeProtocolSnapshot(lease: Lease, stored: Lease, now: number): void {
  fenceUnless(bridgeLeaseUsable(lease, now) && sameProtocolSnapshotLease(lease, stored));
}

/**
 * Decides whether `next` may take the place of the stored lease: as a renewal by the same runtime,
 * or as a takeover by another.
 */
export function validateProtocolLeaseChange(
  next: Lease,
  previous: Lease | undefined,
  now: number,
): void {
  fenceUnless(bridgeLeaseUsable(next, now));
  // A first lease has nothing to be compared with, so being usable is enough.
  if (!previous) return;
  // The key binding must stay the same either way, so going from key version 1 to 2 is fenced even
  // in a sound takeover.
  fenceUnless(
    sameAccountDataKey(next, previous) && (renews(next, previous) || takesOver(next, previous)),
  );
}

/** A renewal moves its times forward, and nothing else. */
function renews(next: Lease, previous: Lease): boolean {
  const { issuedAt, expiresAt } = previous;
  // Puts the previous times into a copy of `next`, so that comparing whole leases tests every
  // other field, the lease id and generation included. Unchanged times pass too.
  return (
    next.issuedAt >= issuedAt &&
    next.expiresAt >= expiresAt &&
    sameProtocolSnapshotLease({ ...next, issuedAt, expiresAt }, previous)
  );
}

/**
 * Needs a higher generation, another runtime and a later epoch all at once: going from generation
 * 1 to 2 as runtime "b" is fenced while the epoch stays 1. The scope revision may stay the same
 * but not go back.
 */
function takesOver(next: Lease, previous: Lease): boolean {
  return (
    next.generation > previous.generation &&
    next.runtimeId !== previous.runtimeId &&
    next.sessionEpoch > previous.sessionEpoch &&
    next.scopeRevision >= previous.scopeRevision
  );
}

function fenceUnless(allowed: boolean): void {
  if (!allowed) throw new ProtocolSnapshotError({ reason: 'fenced' });
}
