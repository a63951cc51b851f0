/** One device's admission to a call's room. */
export type RoomEndpoint = {
  /** "admitted" while it holds. */
  status: string;
  participantIdentity: string;
  /** The takeover that it was admitted for. */
  ownerJoinRequestId?: string;
  deviceId: string;
  sessionId: string;
  generation: number;
  revision: number;
  /** Until when it is held for its device. */
  expiresAt: number;
  claimReconnect?: RoomClaimReconnect;
};

/** As the media room reports it; `sid` names this one connection. */
export type RoomParticipant = { identity: string; sid: string; connected: boolean };

/** A device that reclaims its place drops out of the room for a moment, and is not retired for it. */
export type RoomClaimReconnect = { expiresAt: number; departed: boolean; participantSid: string };

const claimReconnectMs = 5000;

export function roomEndpointConnected(
  endpoint?: RoomEndpoint,
  participant?: RoomParticipant,
  participantSid?: string,
): boolean {
  return (
    endpoint?.status === 'admitted' &&
    participant?.identity === endpoint.participantIdentity &&
    participant.connected &&
    (participantSid === undefined || participant.sid === participantSid)
  );
}

export function beginRoomClaimReconnect(now: number, participantSid: string): RoomClaimReconnect {
  return { expiresAt: now + claimReconnectMs, departed: false, participantSid };
}

export function planRoomEndpointDeparture(
  { claimReconnect }: RoomEndpoint,
  now: number,
): { kind: 'await-claim-reconnect' | 'retire' } {
  const awaited = claimReconnect !== undefined && now < claimReconnect.expiresAt;
  return { kind: awaited ? 'await-claim-reconnect' : 'retire' };
}

/** Drops the window once the participant is back anew, or it ran out while they are connected. */
export function settleRoomClaimReconnect(
  endpoint: RoomEndpoint,
  participant: RoomParticipant | undefined,
  now: number,
): RoomEndpoint {
  const { claimReconnect, ...settled } = endpoint;
  if (!claimReconnect || !roomEndpointConnected(endpoint, participant)) return endpoint;
  const stillOpen =
    participant?.sid === claimReconnect.participantSid && now < claimReconnect.expiresAt;
  return stillOpen ? endpoint : settled;
}
