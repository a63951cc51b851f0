import { isTerminalCallStatus, type LiveCallRecord } from '@/domain';

type Participant = Pick<LiveCallRecord, 'participation'>;

/** The domain's statuses and the providers' own. "uncertain" is neither live nor ended. */
export const liveCallStatuses: ReadonlySet<string> = new Set([
  'dispatching',
  'awaiting-client',
  'queued',
  'initiated',
  'connecting',
  'ringing',
  'answered',
  'active',
  'connected',
  'bridging',
  'in-progress',
  'screening',
]);

export const connectedCallStatuses: ReadonlySet<string> = new Set([
  'connected',
  'active',
  'in-progress',
  'bridging',
  'answered',
  'screening',
]);

export const attentionCallStatuses: ReadonlySet<string> = new Set([
  'missed',
  'no-answer',
  'busy',
  'failed',
  'uncertain',
]);

export const missedCallStatuses: ReadonlySet<string> = new Set([
  'missed',
  'no-answer',
  'busy',
  'canceled',
  'cancelled',
]);

/** The owner has picked up. */
export const ownerParticipations: ReadonlySet<string | undefined> = new Set([
  'owner_answered',
  'bridging_owner',
  'owner_active',
]);

const joiningParticipations: ReadonlySet<string | undefined> = new Set([
  'owner_requested',
  'device_ringing',
  'owner_answered',
  'bridging_owner',
]);

/** The owner is in the call, or on the way into it. */
export function ownerInOrJoining(participation: string | undefined): boolean {
  return ownerParticipations.has(participation) || joiningParticipations.has(participation);
}

export function callHasEnded(status: string): boolean {
  return isTerminalCallStatus(status);
}

export function callIsLive(status: string): boolean {
  return liveCallStatuses.has(status);
}

/** Whether the call connected, or still may. */
export function callConnected(
  call: Pick<LiveCallRecord, 'status' | 'durationSeconds' | 'answeredAt'>,
): boolean {
  return (
    callIsLive(call.status) ||
    call.status === 'completed' ||
    call.durationSeconds > 0 ||
    call.answeredAt !== undefined
  );
}

export function isOutgoingOrAnswered({ direction, status }: LiveCallRecord): boolean {
  return direction !== 'incoming' || status === 'in-progress' || status === 'completed';
}

export function missedCall({ direction, status }: LiveCallRecord): boolean {
  return direction === 'incoming' && missedCallStatuses.has(status);
}

/** The owner is being brought into a call that the assistant carries. */
export function ownerJoinPending({ participation }: Participant): boolean {
  return joiningParticipations.has(participation);
}
