// Only a service runs this, never the app.

import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

import { decode } from '../../base/record';
import { authorizeCallRoom, CallRoomRejected, type CallRoomRequest, roomRefusal } from './callRoom';

/** One device's invitation into a call's room. */
export type CallRoomInvitation = {
  id: string;
  callId: string;
  generation: number;
  deviceId: string;
  status: 'offered' | 'accepted' | 'declined' | 'canceled';
  expiresAt: number;
};

const exactId = z
  .string()
  .check(textLimit(256))
  .refine((text) => text.trim() !== '');
const InvitationQuestion = z.object({
  callId: exactId,
  generation: z.int().min(1),
  invitationId: exactId,
});

export type CallRoomInvitationRequest = Omit<CallRoomRequest, 'generation'> & {
  /** As the device sent it. */
  request: unknown;
  /** The stored one. */
  invitation: CallRoomInvitation | undefined;
  deviceId: string;
};

/** Of a call that has ended or moved on, a device learns only that it no longer rings. */
export function readCallRoomInvitationStatus(
  input: CallRoomInvitationRequest,
): z.infer<typeof InvitationQuestion> & { ringing: boolean } {
  const { invitation, call, room } = input;
  const asked = decode(InvitationQuestion, input.request);
  if (!asked) throw roomRefusal('invalid', 400, 'Provide an exact call invitation.');
  if (invitation && invitation.deviceId !== input.deviceId) {
    throw roomRefusal('forbidden', 403, 'This invitation belongs to another phone.');
  }
  const { callId, generation, invitationId } = asked;
  const ringing =
    isRoomOpen({ ...input, generation }) &&
    call?.id === callId &&
    room?.callId === callId &&
    invitation?.id === invitationId &&
    invitation.callId === callId &&
    invitation.generation === generation &&
    invitation.status === 'offered' &&
    invitation.expiresAt > input.now;
  return { ...asked, ringing };
}

function isRoomOpen(request: CallRoomRequest): boolean {
  try {
    authorizeCallRoom(request);
    return true;
  } catch (refusal) {
    if (refusal instanceof CallRoomRejected && refusal.code !== 'forbidden') return false;
    throw refusal;
  }
}

/** Whether a device may still take a call after its invitation ran out or went to the assistant. */
export function allowLateCallRoomAnswer(
  input: Omit<CallRoomRequest, 'generation'> & {
    invitation: CallRoomInvitation;
    hasWinner: boolean;
    hasReplacement: boolean;
  },
): boolean {
  const { generation, status, expiresAt } = input.invitation;
  const { call } = authorizeCallRoom({ ...input, generation });
  const wentToAssistant =
    status === 'canceled' && call.assistantJoined === true && call.assistantStatus === 'active';
  return (
    call.direction === 'incoming' &&
    (expiresAt <= input.now || wentToAssistant) &&
    (status === 'offered' || status === 'canceled') &&
    !input.hasWinner &&
    !input.hasReplacement
  );
}
