/*
 * Keeps the state of an owner's takeover as plain immutable data: each function takes a step-in
 * and returns a new one, or the same object when nothing changes, and storing it is up to the
 * caller. `beginHumanStepIn` creates one invitation per device, `updateStepInInvitation` moves a
 * single invitation along the `moves` table, and expiry or ending closes whatever is still open.
 * After each such change participation is worked out afresh from the invitations, so the two
 * cannot drift apart. Requests and reports that break a rule throw `StepInRejected`.
 */
import { z } from 'zod';

import { sameData } from '../../base/sameData';
import { taggedError } from '../../base/taggedError';
import type { LiveCallRecord } from '../callRecord';
import { CallParticipation } from '../callRecordParts';
import { answeredElsewhere, invitationExpired } from '../ringing/incomingRing';

/**
 * The owner takes over a call from the assistant: all their devices ring, the first to answer wins
 * and is bridged in. Devices may report in any order and more than once.
 */

export const StepInInvitationStatus = z.enum([
  'dialing',
  'ringing',
  'answered',
  'bridging',
  'active',
  'declined',
  'canceled',
  'expired',
  'failed',
  'uncertain',
]);
export type StepInInvitationStatus = z.infer<typeof StepInInvitationStatus>;

export type StepInInvitation = {
  id: string;
  deviceId: string;
  status: StepInInvitationStatus;
  /**
   * Stored from the first report that carries one and kept when later reports leave it out.
   */
  carrierLegId?: string;
};

export type HumanStepIn = {
  callId: string;
  /**
   * Identifies the attempt: the same id again returns the existing step-in, and a new attempt
   * needs a new id.
   */
  requestId: string;
  requestedAt: number;
  /** When invitations that nobody answered expire. */
  expiresAt: number;
  /**
   * 'owner_requested' holds only until the first change to an invitation; from then on the value
   * is derived by `participationOf`.
   */
  participation: CallParticipation;
  reason?: string;
  requestedBy?: 'owner' | 'assistant';
  invitations: readonly StepInInvitation[];
  /** The invitation that was answered first, for good. */
  winningInvitationId?: string;
};

export class StepInRejected extends taggedError('StepInRejected')<{
  reason:
    | 'request_conflict'
    | 'owner_already_active'
    | 'call_ended'
    | 'assistant_inactive'
    | 'no_reachable_device'
    | 'invitation_not_found'
    | 'invitation_lost'
    | 'invitation_expired';
  message: string;
}> {}

/**
 * With no `ttlMs` given, a request at 1,000 expires at 31,000. A `ttlMs` of 0 is kept as given,
 * and such a step-in is due at once.
 */
const defaultTtlMs = 30_000;

/** A status that leads nowhere and is not "active" is final. */
const moves: Record<StepInInvitationStatus, readonly StepInInvitationStatus[]> = {
  dialing: ['ringing', 'answered', 'declined', 'canceled', 'expired', 'failed', 'uncertain'],
  uncertain: ['ringing', 'answered', 'declined', 'canceled', 'expired', 'failed'],
  ringing: ['answered', 'declined', 'canceled', 'expired', 'failed'],
  answered: ['bridging', 'canceled', 'failed'],
  bridging: ['active', 'canceled', 'failed'],
  active: [],
  declined: [],
  canceled: [],
  expired: [],
  failed: [],
};

/** Whether the owner can be offered to take the call over from the assistant. */
export function ownerTakeoverAvailable(call: LiveCallRecord): boolean {
  // A room call qualifies when it is delegated or incoming, a call outside a room only when it is
  // delegated.
  const isRoomCall = call.transport === 'room';
  return (
    (isRoomCall || call.provider === 'telnyx') &&
    (call.mode === 'delegate' || (isRoomCall && call.direction === 'incoming')) &&
    !call.clientSid &&
    call.assistantJoined === true &&
    call.assistantStatus === 'active' &&
    call.participation !== 'owner_active' &&
    (!call.assistance || call.assistance.phase === 'ended')
  );
}

/**
 * The order of the checks decides which reason a caller sees when several apply, and the tests
 * hold it fixed.
 */
export function beginHumanStepIn(request: {
  callId: string;
  requestId: string;
  now: number;
  deviceIds: readonly string[];
  ttlMs?: number;
  reason?: string;
  requestedBy?: 'owner' | 'assistant';
  existing: HumanStepIn | undefined;
  ownerActive: boolean;
  callActive: boolean;
  assistantActive: boolean;
  /** The person was already invited into this call and answers there. */
  contextualInvitation: object | undefined;
}): HumanStepIn {
  const { callId, requestId, now, reason, requestedBy, existing } = request;
  if (request.contextualInvitation) {
    refuse('request_conflict', 'Respond to the contextual call invitation to join this call.');
  }
  // This stands before the checks of the call's state so that a retry gets its first result even
  // after the call is over. It also returns a step-in that has already ended.
  if (existing?.requestId === requestId) return existing;
  if (request.ownerActive || existing?.participation === 'owner_active') {
    refuse('owner_already_active', 'The owner is already participating in this call.');
  }
  // 'assistant_active' means that the earlier attempt is over, for example because every device
  // declined, so a new one may replace it.
  if (existing && existing.participation !== 'assistant_active') {
    refuse('request_conflict', 'Another step-in request is already in progress.');
  }
  if (!request.callActive) refuse('call_ended', 'This call has already ended.');
  if (!request.assistantActive) {
    refuse('assistant_inactive', 'The assistant is not currently handling this call.');
  }
  // A device listed twice would otherwise ring twice. The set keeps the order of first appearance:
  // d1, d2, d1 becomes d1, d2, numbered _1 and _2.
  const deviceIds = [...new Set(request.deviceIds)];
  if (deviceIds.length === 0) {
    refuse('no_reachable_device', 'No registered device is currently reachable.');
  }
  return {
    callId,
    requestId,
    requestedAt: now,
    expiresAt: now + (request.ttlMs ?? defaultTtlMs),
    participation: 'owner_requested',
    ...(reason !== undefined && { reason }),
    ...(requestedBy && { requestedBy }),
    invitations: deviceIds.map((deviceId, index) => ({
      id: `${requestId}_${index + 1}`,
      deviceId,
      status: 'dialing',
    })),
  };
}

/** Applies a device's report; one that comes too late or out of turn changes nothing. */
export function updateStepInInvitation(
  stepIn: HumanStepIn,
  invitationId: string,
  status: StepInInvitationStatus,
  carrierLegId: string | undefined,
  now = Date.now(),
): HumanStepIn {
  const invitation = stepIn.invitations.find(({ id }) => id === invitationId);
  if (!invitation) {
    refuse('invitation_not_found', 'This device invitation does not belong to the call.');
  }
  const winner = stepIn.winningInvitationId;
  // Checked before the deadline and the moves, so a device that lost is told so however late it
  // reports.
  if (winner !== undefined && winner !== invitationId) {
    refuse('invitation_lost', answeredElsewhere);
  }
  // The three listed statuses go on to the table of moves whatever the time; any other is refused
  // from the deadline onwards.
  if (now >= stepIn.expiresAt && !['active', 'expired', 'canceled'].includes(status)) {
    refuse('invitation_expired', invitationExpired);
  }
  // Repeated and out-of-order reports end here, for example 'ringing' after 'declined'. The caller
  // gets its own object back and can tell that there is nothing to store.
  if (!moves[invitation.status].includes(status)) return stepIn;

  const wins = status === 'answered' || status === 'bridging' || status === 'active';
  // The answer and the canceling of the other devices form one new value, so no state exists in
  // which two devices have answered. If the winner fails later, its id stays and the others remain
  // canceled.
  const invitations = stepIn.invitations.map((one) => {
    if (one === invitation) return { ...one, status, ...(carrierLegId && { carrierLegId }) };
    return wins ? settled(one, 'canceled') : one;
  });
  return {
    ...stepIn,
    invitations,
    participation: participationOf(invitations),
    ...(wins && { winningInvitationId: invitationId }),
  };
}

/** When `expireHumanStepIn` is next due; infinity while nothing is out. */
export function humanStepInDeadline(stepIn: HumanStepIn): number {
  return isSettled(stepIn) ? Infinity : stepIn.expiresAt;
}

/**
 * Can be called at any time: before the deadline, or with nothing left to wait for, the step-in
 * comes back as it was.
 */
export function expireHumanStepIn(stepIn: HumanStepIn, now: number): HumanStepIn {
  return now < humanStepInDeadline(stepIn) ? stepIn : withAllSettled(stepIn, 'expired');
}

export function endHumanStepIn(stepIn: HumanStepIn): HumanStepIn {
  return withAllSettled(stepIn, 'canceled');
}

function isSettled({ participation }: HumanStepIn): boolean {
  return participation === 'assistant_active' || participation === 'owner_active';
}

function withAllSettled(stepIn: HumanStepIn, status: 'expired' | 'canceled'): HumanStepIn {
  const invitations = stepIn.invitations.map((invitation) => settled(invitation, status));
  const ended = { ...stepIn, invitations, participation: participationOf(invitations) };
  // Comparing the data keeps the object's identity when every invitation had already ended, so
  // ending twice yields no new value.
  return sameData(ended, stepIn) ? stepIn : ended;
}

/** Ends an invitation unless it has ended already. */
function settled(invitation: StepInInvitation, status: 'expired' | 'canceled'): StepInInvitation {
  // 'active' has no onward moves in the table, yet it must be canceled when the call ends, so it
  // is named here. A declined or failed invitation keeps its status.
  const isLive = invitation.status === 'active' || moves[invitation.status].length > 0;
  return isLive ? { ...invitation, status } : invitation;
}

/**
 * The invitation that is furthest along decides: 'canceled' beside 'answered' gives
 * 'owner_answered', and 'declined' beside 'uncertain' gives 'device_ringing'. When all have ended,
 * the call is the assistant's again.
 */
function participationOf(invitations: readonly StepInInvitation[]): CallParticipation {
  const some = (...statuses: StepInInvitationStatus[]) =>
    invitations.some(({ status }) => statuses.includes(status));
  if (some('active')) return 'owner_active';
  if (some('bridging')) return 'bridging_owner';
  if (some('answered')) return 'owner_answered';
  if (some('dialing', 'ringing', 'uncertain')) return 'device_ringing';
  return 'assistant_active';
}

/**
 * The return type `never` lets the compiler treat `invitation` as found after the check that calls
 * this.
 */
function refuse(reason: StepInRejected['reason'], message: string): never {
  throw new StepInRejected({ reason, message });
}
