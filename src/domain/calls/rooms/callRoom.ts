import { taggedError } from '../../base/taggedError';
import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';

/** The media room of a call, and who may use it. What was made for another generation is stale. */
export type CallRoom = {
  callId: string;
  ownerAccountId: string;
  generation: number;
  status: 'ready' | 'ending' | 'ended';
  answeredAt?: number;
  updatedAt: number;
  roomName: string;
  mediaBindingId: string;
  roomSid?: string;
};

/** One participant's leg; the kind "pstn" is a telephone. */
export type CallRoomLeg = {
  id: string;
  callId: string;
  generation: number;
  kind: string;
  status: string;
};

export class CallRoomRejected extends taggedError('CallRoomRejected')<{
  code: 'invalid' | 'forbidden' | 'not-found' | 'stale' | 'ended' | 'unknown-outcome';
  status: number;
  message: string;
}> {}

export function roomRefusal(
  code: CallRoomRejected['code'],
  status: number,
  message: string,
): CallRoomRejected {
  return new CallRoomRejected({ code, status, message });
}

export type CallRoomRequest = {
  call: LiveCallRecord | undefined;
  room: CallRoom | undefined;
  /** The account that asks. */
  ownerAccountId: string;
  /** The generation that the request was made for. */
  generation?: number;
  now: number;
};

export type AuthorizedCallRoom = { call: LiveCallRecord; room: CallRoom };

export function authorizeCallRoom(request: CallRoomRequest): AuthorizedCallRoom {
  const { call, room, generation } = request;
  if (!call || !room) throw roomRefusal('not-found', 404, 'Call room not found.');
  if (room.ownerAccountId !== request.ownerAccountId) {
    throw roomRefusal('forbidden', 403, 'Call room access denied.');
  }
  if (generation !== undefined && generation !== room.generation) {
    throw roomRefusal('stale', 409, 'This call invitation has expired.');
  }
  if (call.transport !== 'room' || call.mediaGeneration !== room.generation) {
    throw roomRefusal('stale', 409, 'The call transport has changed.');
  }
  const ended =
    isTerminalCallStatus(call.status) ||
    room.status === 'ending' ||
    room.status === 'ended' ||
    request.now >= call.createdAt + call.maxDurationSeconds * 1000;
  if (ended) throw roomRefusal('ended', 409, 'This call has ended.');
  return { call, room };
}

/** A probe may listen in only on the lines that their own account has set aside for it. */
export function authorizeQaProbe(
  request: CallRoomRequest & {
    designations: readonly { ownerAccountId: string; lineId: string }[];
  },
): AuthorizedCallRoom {
  const authorized = authorizeCallRoom(request);
  const designated = request.designations.some(
    ({ ownerAccountId, lineId }) =>
      ownerAccountId === request.ownerAccountId && lineId === authorized.call.lineId,
  );
  if (!designated) {
    throw roomRefusal('forbidden', 403, 'QA probes are enabled only for designated QA calls.');
  }
  return authorized;
}

export function roomCaptureOwnsHumanSpeech(
  call: Pick<LiveCallRecord, 'mode' | 'direction' | 'transport'>,
): boolean {
  return call.mode === 'direct' || (call.direction === 'incoming' && call.transport === 'room');
}
