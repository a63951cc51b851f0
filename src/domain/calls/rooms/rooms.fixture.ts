/*
 * A call, its room and an invitation that agree on call `c` and generation 2, so a test can
 * override one field to make them disagree.
 */
import { exampleCall } from '../callRecord.fixture';
import type { CallRoom } from './callRoom';
import type { CallRoomInvitation } from './roomInvitation';

export const call = exampleCall({
  id: 'c',
  status: 'ringing',
  transport: 'room',
  mediaGeneration: 2,
});
/**
 * Time stands at the call's creation, and the invitation below expires one millisecond later.
 */
export const now = call.createdAt;

export const room: CallRoom = {
  callId: 'c',
  ownerAccountId: 'ana',
  generation: 2,
  status: 'ready',
  updatedAt: 0,
  roomName: 'room',
  mediaBindingId: 'binding',
};

export const invitation: CallRoomInvitation = {
  id: 'i',
  callId: 'c',
  generation: 2,
  deviceId: 'd',
  status: 'offered',
  expiresAt: now + 1,
};

export const roomRequest = { call, room, ownerAccountId: 'ana', now };
