import { ownerInvitationOpen, type RingInvitations } from './ownerInvitation';

const over = { invitations: [{ status: 'declined' }, { status: 'expired' }] };
const cases: [RingInvitations | undefined, RingInvitations | undefined, boolean][] = [
  [undefined, undefined, false],
  [over, { invitations: [] }, false],
  [{ ...over, fallback: { state: 'pending' } }, undefined, true],
  [{ ...over, fallback: { state: 'offered' } }, undefined, false],
  [{ invitations: [{ status: 'canceled' }, { status: 'bridge-uncertain' }] }, undefined, true],
  [undefined, { invitations: [{ status: 'ringing' }] }, true],
];

test.each(cases)('%j and %j can still be answered: %s', (ring, other, open) => {
  expect(ownerInvitationOpen(ring, other)).toBe(open);
});
