// Only a service runs this, never the app.

import {
  type IncomingRing,
  type IncomingRingInvitation,
  isOpenRingInvitation,
} from '../ringing/incomingRing';

/**
 * Whether a device of the owner is still being rung, or is on the call: by the call's ring, or by
 * another record that invites devices, as a step-in does.
 */
export function ownerInvitationOpen(
  ring: Partial<Pick<IncomingRing, 'fallback' | 'invitations'>> | undefined,
  other?: { invitations?: readonly IncomingRingInvitation[] },
): boolean {
  const invitations = [...(ring?.invitations ?? []), ...(other?.invitations ?? [])];
  return ring?.fallback?.state === 'pending' || invitations.some(isOpenRingInvitation);
}
