/*
 * Guards the handoff of a room call from the assistant to the owner. A pending takeover counts
 * only while the endpoint still carries the same admission and join request. A new join is checked
 * against it first, and once the owner's device is connected, confirmation moves the takeover to
 * its stopping phase. The functions store nothing, so the caller has to keep the returned
 * takeover.
 */
import { roomRefusal } from './callRoom';
import { sameRoomAdmission } from './ownerAudio';
import { type RoomEndpoint, roomEndpointConnected, type RoomParticipant } from './roomEndpoint';

/** The owner takes a room call from the assistant, which stays until their device is connected. */
export type RoomOwnerTakeover = {
  requestId: string;
  deviceId: string;
  sessionId: string;
  generation: number;
  revision: number;
  participantIdentity: string;
  /** "stopping" while the assistant is being stopped. */
  phase: string;
};

export function matchesRoomOwnerTakeover(
  takeover: RoomOwnerTakeover,
  endpoint?: RoomEndpoint,
): boolean {
  // Comparing the request id as well keeps an older join request from passing for this one. A
  // missing endpoint gives false.
  return (
    endpoint?.status === 'admitted' &&
    endpoint.ownerJoinRequestId === takeover.requestId &&
    sameRoomAdmission(takeover, endpoint)
  );
}

/** Only one admission of the owner is checked at a time. */
export function allowRoomOwnerTakeover(input: {
  pending: RoomOwnerTakeover | undefined;
  endpoint: RoomEndpoint | undefined;
  now: number;
  deviceId: string;
  sessionId: string;
  requestId: string;
}): void {
  const { pending, endpoint } = input;
  // This comes before the check for a repeated request, so even the same request is refused while
  // the assistant is being stopped.
  if (pending?.phase === 'stopping') {
    throw roomRefusal(
      'unknown-outcome',
      503,
      'The assistant handoff is still being checked. Let it finish before joining again.',
    );
  }
  // A takeover that no longer matches the endpoint blocks nobody.
  if (!pending || !endpoint || !matchesRoomOwnerTakeover(pending, endpoint)) return;
  const repeated =
    input.deviceId === pending.deviceId &&
    input.sessionId === pending.sessionId &&
    input.requestId === pending.requestId;
  // The same device, session and request may retry at any time; others must wait until `now`
  // reaches `expiresAt`, and at that very moment they may join.
  if (!repeated && endpoint.expiresAt > input.now) {
    throw roomRefusal(
      'stale',
      409,
      'Another owner admission is still being checked. Finish it before joining again.',
    );
  }
}

export function confirmRoomOwnerTakeover(input: {
  pending: RoomOwnerTakeover;
  endpoint: RoomEndpoint | undefined;
  participant: RoomParticipant | undefined;
  participantSid?: string;
}): { assistantEnabled: false; takeover: RoomOwnerTakeover } {
  const { pending, endpoint, participant, participantSid } = input;
  if (
    !matchesRoomOwnerTakeover(pending, endpoint) ||
    !roomEndpointConnected(endpoint, participant, participantSid)
  ) {
    throw roomRefusal('stale', 409, 'The owner has not connected with this call admission.');
  }
  // The result is a copy, so `pending` keeps its old phase.
  return { assistantEnabled: false, takeover: { ...pending, phase: 'stopping' } };
}
