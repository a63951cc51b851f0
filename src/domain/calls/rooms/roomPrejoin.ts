// Only a service runs this, never the app.

import { invitationOver } from '../ringing/incomingRing';
import { authorizeCallRoom, type CallRoomRequest, roomRefusal } from './callRoom';
import {
  type CallRoomInvitation,
  type CallRoomInvitationRequest,
  readCallRoomInvitationStatus,
} from './roomInvitation';

/** A device connects while it still rings, so that audio is there the moment the owner answers. */
export type CallRoomPrejoin = {
  callId: string;
  invitationId: string;
  generation: number;
  deviceId: string;
  sessionId: string;
  roomName: string;
  mediaBindingId: string;
  roomSid?: string;
  /** "retiring" while it is taken down. */
  status: string;
};

export function planCallRoomPrejoin(
  input: CallRoomInvitationRequest & { sessionAuthorized: boolean },
): { expiresAt: number; tokenTtlSeconds: number } {
  if (!input.sessionAuthorized) {
    throw roomRefusal('forbidden', 403, 'This phone is no longer authorized for this call.');
  }
  if (!readCallRoomInvitationStatus(input).ringing || !input.invitation) {
    throw roomRefusal('stale', 410, invitationOver);
  }
  return { expiresAt: input.invitation.expiresAt, tokenTtlSeconds: 120 };
}

/** A prejoin becomes the device's place in the call only if nothing has changed since it was made. */
export function authorizeCallRoomPrejoinPromotion(
  input: Omit<CallRoomRequest, 'generation'> & {
    prejoin: CallRoomPrejoin;
    invitation: CallRoomInvitation | undefined;
    sessionAuthorized: boolean;
    sessionId: string;
    deviceId: string;
  },
): CallRoomPrejoin {
  const { prejoin, invitation } = input;
  const { call, room } = authorizeCallRoom({ ...input, generation: prejoin.generation });
  const sameRoom =
    call.id === prejoin.callId &&
    room.callId === prejoin.callId &&
    room.status === 'ready' &&
    room.roomName === prejoin.roomName &&
    room.mediaBindingId === prejoin.mediaBindingId &&
    (prejoin.roomSid === undefined || room.roomSid === prejoin.roomSid);
  const sameDevice =
    input.sessionAuthorized &&
    prejoin.sessionId === input.sessionId &&
    prejoin.deviceId === input.deviceId;
  const accepted =
    invitation?.status === 'accepted' &&
    invitation.id === prejoin.invitationId &&
    invitation.callId === prejoin.callId &&
    invitation.generation === prejoin.generation &&
    invitation.deviceId === prejoin.deviceId;
  if (!sameRoom || !sameDevice || !accepted || prejoin.status === 'retiring') {
    throw roomRefusal('stale', 410, 'This phone has not accepted this call invitation.');
  }
  return prejoin;
}
