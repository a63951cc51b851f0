import { roomRefusal } from './callRoom';

/** Moving a call between the owner's devices: one move at a time, within the room's generation. */

export type OwnerAudioEndpoint = {
  callId: string;
  deviceId: string;
  sessionId: string;
  generation: number;
  revision: number;
  participantIdentity: string;
};

export type OwnerAudioMove = {
  requestId: string;
  source: OwnerAudioEndpoint;
  target: OwnerAudioEndpoint;
  /** "awaiting-target" at first; the service sets the later ones. */
  phase: string;
};

export type OwnerAudio = {
  generation: number;
  current: OwnerAudioEndpoint;
  move?: OwnerAudioMove;
};

type Admission = Omit<OwnerAudioEndpoint, 'callId'>;

/** Whether two records speak of one admission of one device. */
export function sameRoomAdmission(one: Admission, other: Admission): boolean {
  return (
    one.deviceId === other.deviceId &&
    one.sessionId === other.sessionId &&
    one.generation === other.generation &&
    one.revision === other.revision &&
    one.participantIdentity === other.participantIdentity
  );
}

export function sameOwnerAudioEndpoint(a?: OwnerAudioEndpoint, b?: OwnerAudioEndpoint): boolean {
  return a !== undefined && a.callId === b?.callId && sameRoomAdmission(a, b);
}

export function allowOwnerAudioMove(input: {
  audio: OwnerAudio | undefined;
  target: OwnerAudioEndpoint;
  requestId: string;
  /** A device of the owner is still joining the call. */
  takeoverPending: boolean;
}): OwnerAudioMove {
  const { audio, target, requestId } = input;
  if (audio?.generation !== target.generation || input.takeoverPending) {
    throw roomRefusal('stale', 409, 'Wait for an owner device to finish joining this call.');
  }
  const { move, current } = audio;
  if (move) {
    if (move.requestId === requestId && sameOwnerAudioEndpoint(move.target, target)) return move;
    throw roomRefusal('unknown-outcome', 409, 'The previous device move is still being checked.');
  }
  if (current.deviceId === target.deviceId) {
    throw roomRefusal('invalid', 409, 'This call is already on this device.');
  }
  return { requestId, source: current, target, phase: 'awaiting-target' };
}

export function authorizeOwnerAudioMoveSource(
  sourceAccountId: string | undefined,
  ownerAccountId: string,
): void {
  if (!sourceAccountId || sourceAccountId !== ownerAccountId) {
    throw roomRefusal('forbidden', 403, 'Only your own devices can move this call.');
  }
}
