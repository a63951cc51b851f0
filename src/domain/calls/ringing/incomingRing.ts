/*
 * Keeps the state of one ring as plain data, which each function takes and returns anew or, if
 * nothing changes, as the same object. `beginIncomingRing` invites the first tier,
 * `offerIncomingRingFallback` adds the second, and `updateIncomingRingInvitation` applies reports
 * along the `moves` table until one device wins. `incomingRingDeadline` tells when to look again;
 * the caller then offers the second tier or calls one of the expiring functions. No timer runs
 * here, so without these calls a ring stays as it is.
 */
import { taggedError } from '../../base/taggedError';

/**
 * The owner's devices ring side by side, a second tier a moment later. The first to answer wins the
 * call. Devices may report late and more than once.
 */

export type IncomingRingInvitationStatus =
  | 'dialing'
  | 'ringing'
  | 'answered'
  | 'bridging'
  | 'bridge-uncertain'
  | 'active'
  | 'declined'
  | 'canceled'
  | 'expired'
  | 'failed'
  | 'uncertain';
type Status = IncomingRingInvitationStatus;

export type IncomingRingInvitation = {
  id: string;
  deviceId: string;
  status: Status;
  carrierLegId?: string;
  /**
   * Start of the grace period after which `expireUncertainIncomingBridge` gives the bridge up.
   */
  bridgeUncertainAt?: number;
};

export type IncomingRingFallback = {
  state: 'pending' | 'offered' | 'closed';
  deviceIds: readonly string[];
  /** The earliest time to offer it; once offered, when that was. */
  at: number;
};

export type IncomingRing = {
  callId: string;
  /** Which ring of the call this is. */
  attempt: number;
  startedAt: number;
  /**
   * The first moment at which the ring is over, as the checks use `at >= expiresAt`.
   */
  expiresAt: number;
  fallback?: IncomingRingFallback;
  invitations: readonly IncomingRingInvitation[];
  /** The invitation that took the call, for good. */
  winningInvitationId?: string;
};

export const answeredElsewhere = 'Another device already answered this call.';
export const invitationExpired = 'This device invitation has expired.';
export const invitationOver = 'This call invitation no longer rings.';

/** Whether a ring could not be answered because it was over: somebody was quicker, or the caller gave up. */
export function answeredTooLate(refusal: string | undefined): boolean {
  // Recognizes a refusal by its exact text, so a message must be passed on unchanged. `undefined`
  // matches none and gives false.
  return [answeredElsewhere, invitationExpired, invitationOver].some((text) => text === refusal);
}

const refusals = {
  no_reachable_device: 'No registered device is currently reachable.',
  invitation_not_found: 'This device invitation does not belong to the call.',
  invitation_lost: answeredElsewhere,
  invitation_expired: invitationExpired,
};

export class IncomingRingRejected extends taggedError('IncomingRingRejected')<{
  reason: keyof typeof refusals;
  message: string;
}> {}

const defaultTtlMs = 30_000;
const defaultPriorityWindowMs = 3000;
export const uncertainBridgeGraceMs = 30_000;

/**
 * The statuses each one may change to by a report. A device cannot go back, as from `ringing` to
 * `dialing`, nor skip a step, as from `answered` to `active`. An empty list means that no report
 * changes it any more.
 */
const moves: Record<Status, readonly Status[]> = {
  dialing: ['ringing', 'answered', 'declined', 'canceled', 'expired', 'failed', 'uncertain'],
  uncertain: ['ringing', 'answered', 'declined', 'canceled', 'expired', 'failed'],
  ringing: ['answered', 'declined', 'canceled', 'expired', 'failed'],
  answered: ['bridging', 'canceled', 'failed'],
  bridging: ['bridge-uncertain', 'active', 'canceled', 'failed'],
  'bridge-uncertain': ['active', 'canceled', 'failed'],
  active: [],
  declined: [],
  canceled: [],
  expired: [],
  failed: [],
};
/**
 * The statuses from which a device can still answer.
 */
const pendingStatuses: readonly Status[] = ['dialing', 'ringing', 'uncertain'];
/**
 * Reaching one of these makes the invitation the winner. `bridge-uncertain` can be left out, since
 * it only follows `bridging`, when the winner is already set.
 */
const winningStatuses: readonly Status[] = ['answered', 'bridging', 'active'];
/**
 * Reports that are not refused as expired when they come after the end of a ring without a winner.
 */
const statusesAfterExpiry: readonly Status[] = ['active', 'expired', 'canceled'];

export function beginIncomingRing(input: {
  callId: string;
  attempt: number;
  now: number;
  deviceIds: readonly string[];
  fallbackDeviceIds?: readonly string[];
  ttlMs?: number;
  priorityWindowMs?: number;
}): IncomingRing {
  const { callId, attempt, now, ttlMs = defaultTtlMs } = input;
  // A `Set` keeps the order of first appearance, so the ids follow the order of the devices given.
  const first = [...new Set(input.deviceIds)];
  if (first.length === 0) refuse('no_reachable_device');
  // A device of the first tier is dropped from the second, or it would be invited twice. If none
  // are left, the ring has no `fallback` at all.
  const deviceIds = [...new Set(input.fallbackDeviceIds)].filter((id) => !first.includes(id));
  const at = now + (input.priorityWindowMs ?? defaultPriorityWindowMs);
  return {
    callId,
    attempt,
    startedAt: now,
    expiresAt: now + ttlMs,
    ...(deviceIds.length > 0 && { fallback: { state: 'pending', deviceIds, at } }),
    invitations: invite(attempt, first, 0),
  };
}

export function offerIncomingRingFallback(
  ring: IncomingRing,
  at: number,
  force = false,
): IncomingRing {
  const { fallback, invitations } = ring;
  // A second tier is offered at most once, and not after an answer or the expiry. `force` skips
  // only the wait checked below, not these conditions.
  if (fallback?.state !== 'pending' || hasWinner(ring) || at >= ring.expiresAt) return ring;
  if (!force && at < fallback.at) return ring;
  // The count of invitations so far continues the numbering, which keeps the ids unique within the
  // ring. `at` now records when the offer was made.
  return {
    ...ring,
    fallback: { ...fallback, state: 'offered', at },
    invitations: [...invitations, ...invite(ring.attempt, fallback.deviceIds, invitations.length)],
  };
}

/** Applies a device's report; one that is repeated or out of turn changes nothing. */
export function updateIncomingRingInvitation(
  ring: IncomingRing,
  invitationId: string,
  status: Status,
  carrierLegId?: string,
  at = Date.now(),
): IncomingRing {
  const invitation = ring.invitations.find(({ id }) => id === invitationId);
  if (!invitation) refuse('invitation_not_found');
  // Checked before the expiry, so a device that lost hears that another one answered, even when
  // its report is also late.
  if (hasWinner(ring) && ring.winningInvitationId !== invitationId) refuse('invitation_lost');
  // Whoever answered in time is still to be connected when the ring's time runs out.
  if (!hasWinner(ring) && at >= ring.expiresAt && !statusesAfterExpiry.includes(status)) {
    refuse('invitation_expired');
  }
  // With `declined` stored, a later `answered` ends here and the ring comes back untouched.
  // Repeated reports do too, as no status leads to itself.
  if (!moves[invitation.status].includes(status)) return ring;

  // Without a new `carrierLegId` the invitation keeps the one it had.
  const updated = {
    ...invitation,
    status,
    ...(carrierLegId !== undefined && { carrierLegId }),
    ...(status === 'bridge-uncertain' && { bridgeUncertainAt: at }),
  };
  if (!winningStatuses.includes(status)) return withInvitation(ring, updated);
  // The order matters: `closed` cancels all open invitations, the winner's included, and the
  // updated winner is then put back over its canceled entry. The other way round, the winner would
  // be canceled.
  return {
    ...withInvitation(closed(ring, 'canceled'), updated),
    winningInvitationId: invitationId,
  };
}

/** Whether somebody may still answer. */
export function incomingRingHasPendingInvitations(ring: IncomingRing): boolean {
  // A second tier still waiting counts, even if each device of the first has declined.
  return (
    !hasWinner(ring) &&
    (ring.fallback?.state === 'pending' || incomingRingHasDialingInvitations(ring))
  );
}

export function incomingRingHasDialingInvitations(ring: IncomingRing): boolean {
  return ring.invitations.some(({ status }) => pendingStatuses.includes(status));
}

/** When the ring next needs attention; infinity when it needs none. */
export function incomingRingDeadline(ring: IncomingRing): number {
  if (hasWinner(ring)) {
    // Only an uncertain bridge has a deadline after an answer. Otherwise the sum is `Infinity`
    // plus the grace, which stays `Infinity`.
    return (uncertainWinner(ring)?.bridgeUncertainAt ?? Infinity) + uncertainBridgeGraceMs;
  }
  // The ring may expire before the second tier is due, so the earlier of the two counts.
  if (ring.fallback?.state === 'pending') return Math.min(ring.fallback.at, ring.expiresAt);
  return ring.invitations.some(isOpenRingInvitation) ? ring.expiresAt : Infinity;
}

export function expireIncomingRing(ring: IncomingRing, now: number): IncomingRing {
  // A ring with a winner does not expire, however long its bridge takes.
  return hasWinner(ring) || now < ring.expiresAt ? ring : closed(ring, 'expired');
}

export function expireUncertainIncomingBridge(
  ring: IncomingRing,
  now: number,
  graceMs = uncertainBridgeGraceMs,
): IncomingRing {
  const winner = uncertainWinner(ring);
  if (!winner || now < (winner.bridgeUncertainAt ?? Infinity) + graceMs) return ring;
  // The ring keeps its `winningInvitationId`, so the failure does not let another device take the
  // call.
  return withInvitation(ring, { ...winner, status: 'failed' });
}

/**
 * Unlike expiry, this also cancels a winner, whether it is being bridged or `active`.
 */
export function endIncomingRing(ring: IncomingRing): IncomingRing {
  return closed(ring, 'canceled');
}

function closed(ring: IncomingRing, status: 'canceled' | 'expired'): IncomingRing {
  const { fallback, invitations } = ring;
  const waiting = fallback?.state === 'pending';
  // With nothing left to close the same ring is returned, so repeated calls change nothing.
  if (!waiting && !invitations.some(isOpenRingInvitation)) return ring;
  // Finished invitations keep their status, and a second tier already offered stays `offered`;
  // only a pending one becomes `closed`.
  return {
    ...ring,
    ...(waiting && { fallback: { ...fallback, state: 'closed' } }),
    invitations: invitations.map((one) => (isOpenRingInvitation(one) ? { ...one, status } : one)),
  };
}

function invite(attempt: number, deviceIds: readonly string[], before: number) {
  // With attempt 2 and two invitations before, the first new id is `incoming_2_3`.
  return deviceIds.map((deviceId, index): IncomingRingInvitation => ({
    id: `incoming_${attempt}_${before + index + 1}`,
    deviceId,
    status: 'dialing',
  }));
}

function withInvitation(ring: IncomingRing, changed: IncomingRingInvitation): IncomingRing {
  const invitations = ring.invitations.map((one) => (one.id === changed.id ? changed : one));
  return { ...ring, invitations };
}

export function isOpenRingInvitation({ status }: IncomingRingInvitation): boolean {
  // `active` has no further moves, but it is a call in progress that `endIncomingRing` must still
  // be able to cancel.
  return status === 'active' || moves[status].length > 0;
}

function hasWinner(ring: IncomingRing): boolean {
  // Stays true after the winner has failed or been canceled, as the id is not removed.
  return ring.winningInvitationId !== undefined;
}

function uncertainWinner(ring: IncomingRing): IncomingRingInvitation | undefined {
  return ring.invitations.find(
    ({ id, status }) => id === ring.winningInvitationId && status === 'bridge-uncertain',
  );
}

/**
 * Returns `never`, which lets the callers go on as if the refused case were ruled out, for example
 * with an `invitation` that is surely found.
 */
function refuse(reason: keyof typeof refusals): never {
  throw new IncomingRingRejected({ reason, message: refusals[reason] });
}
