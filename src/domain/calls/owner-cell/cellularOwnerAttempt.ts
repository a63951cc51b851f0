import { taggedError } from '../../base/taggedError';
import {
  cellularDestinationForLine,
  type CellularForwardingSettings,
  type VerifiedCellularDestination,
} from '../../numbers/cell/cellularForwarding';

/** The one attempt that a call gets to bring the owner in on their verified cell. */

/** Marks the leg, so that it is known when the cell's carrier forwards it back to the line. */
export const cellularOwnerAttemptHeader = 'X-Vuvov-Owner-Bridge-Attempt';
/** Where that header shows on the leg's participant in the media room. */
export const cellularOwnerAttemptAttribute = 'sip.h.vizez-owner-bridge-attempt';

const refusals = {
  'already-attempted': 'The owner has already been called for this call.',
  authority: 'A current verified cell and owned Zandle line are required.',
  policy: "This call's policy does not invite the owner.",
  'redirect-timer': 'The carrier redirects too quickly to safely ring this cell.',
};

export class CellularOwnerBridgeRejected extends taggedError('CellularOwnerBridgeRejected')<{
  reason: keyof typeof refusals;
  message: string;
}> {}

type AttemptFacts = {
  id: string;
  callId: string;
  ownerAccountId: string;
  lineId: string;
  /** The caller's number. */
  fromNumber: string;
  settingsRevision: number;
  generation: number;
  mediaBindingId: string;
  roomName: string;
  roomSid: string;
  maxDurationSeconds: number;
};

export type CellularOwnerAttempt = AttemptFacts & {
  cellNumber: string;
  verificationId: string;
  /** Where a person who answers waits, so that the caller never hears an answering machine. */
  privateRoomName: string;
  createdAt: number;
  ringSeconds: number;
  ringExpiresAt: number;
  /** The end of the whole attempt, short of a connection. */
  expiresAt: number;
  phase: 'dialing' | 'screening' | 'transferring' | 'admitting' | 'connected' | 'ending' | 'ended';
  analysisExpiresAt?: number;
  humanAt?: number;
  participantIdentity?: string;
  participantSid?: string;
  /** The participant's connection in the private room. */
  sourceParticipantSid?: string;
  connectedAt?: number;
  endedAt?: number;
  failure?: 'returned-leg' | 'call-ended' | 'superseded' | 'owner-not-reachable';
};

const longestRingSeconds = 15;
const connectWindowMs = 15_000;

/** The cell must stop ringing before its carrier forwards the call back. */
export function cellularOwnerRingSeconds(noAnswerSeconds?: number): number {
  if (noAnswerSeconds === undefined) return longestRingSeconds;
  if (!Number.isFinite(noAnswerSeconds) || noAnswerSeconds <= 5) refuse('redirect-timer');
  return Math.min(longestRingSeconds, Math.ceil(noAnswerSeconds) - 1);
}

export function prepareCellularOwnerAttempt(
  input: AttemptFacts & {
    priorAttempt?: CellularOwnerAttempt;
    settings: CellularForwardingSettings;
    /** The verified cell on record, which must be the one that the settings name. */
    proof?: VerifiedCellularDestination;
    authorized: boolean;
    ownerShouldJoin: boolean;
    /** After how long the cell's carrier forwards a call that nobody answers. */
    noAnswerSeconds?: number;
    now: number;
  },
): CellularOwnerAttempt {
  const { id, ownerAccountId, lineId, fromNumber, roomSid, proof, now } = input;
  if (input.priorAttempt) refuse('already-attempted');
  const cell = cellularDestinationForLine(input.settings, lineId);
  if (!input.authorized || !ownerAccountId || !roomSid || !cell) refuse('authority');
  const proven =
    proof?.id === cell.id && proof.number === cell.number && proof.revokedAt === undefined;
  if (!proven || cell.number === fromNumber) refuse('authority');
  if (!input.ownerShouldJoin) refuse('policy');
  const ringSeconds = cellularOwnerRingSeconds(input.noAnswerSeconds);
  const ringExpiresAt = now + ringSeconds * 1000;
  return {
    id,
    callId: input.callId,
    ownerAccountId,
    lineId,
    fromNumber,
    cellNumber: cell.number,
    verificationId: cell.id,
    settingsRevision: input.settingsRevision,
    generation: input.generation,
    mediaBindingId: input.mediaBindingId,
    roomName: input.roomName,
    roomSid,
    privateRoomName: `owner-bridge_${id}`,
    createdAt: now,
    ringSeconds,
    ringExpiresAt,
    expiresAt: ringExpiresAt + connectWindowMs,
    maxDurationSeconds: input.maxDurationSeconds,
    phase: 'dialing',
  };
}

/** Whether a call that reaches the line is this attempt, forwarded back by the cell's carrier. */
export function isReturnedCellularOwnerLeg(
  attempt: CellularOwnerAttempt,
  leg: { attemptId?: string; fromNumber: string; redirectedNumbers: readonly string[] },
): boolean {
  return (
    leg.attemptId === attempt.id ||
    (leg.fromNumber === attempt.fromNumber && leg.redirectedNumbers.includes(attempt.cellNumber))
  );
}

function refuse(reason: keyof typeof refusals): never {
  throw new CellularOwnerBridgeRejected({ reason, message: refusals[reason] });
}
