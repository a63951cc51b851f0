/** As much of a ring as tells whether anybody can still answer it. */
export type RingInvitations = {
  fallback?: { state: string };
  invitations?: readonly { status: string }[];
};

const endedInvitations = ['declined', 'canceled', 'expired', 'failed'];

/** Whether a device of the owner is still being rung, or is on the call. */
export function ownerInvitationOpen(
  ring: RingInvitations | undefined,
  other?: Pick<RingInvitations, 'invitations'>,
): boolean {
  const invitations = [...(ring?.invitations ?? []), ...(other?.invitations ?? [])];
  return (
    ring?.fallback?.state === 'pending' ||
    invitations.some(({ status }) => !endedInvitations.includes(status))
  );
}
