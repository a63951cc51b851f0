/*
 * Checks whether any device of the owner is still rung or connected, using records built by the
 * real ring and step-in functions. Each scenario starts from one ring with a phone in the first
 * tier and a tablet as fallback, and takes it through reported statuses. A step-in serves as the
 * second source of invitations.
 */
import { beginHumanStepIn, endHumanStepIn } from '../joining/humanStepIn';
import {
  beginIncomingRing,
  endIncomingRing,
  expireIncomingRing,
  type IncomingRing,
  type IncomingRingInvitationStatus,
  offerIncomingRingFallback,
  updateIncomingRingInvitation,
} from '../ringing/incomingRing';
import { ownerInvitationOpen } from './ownerInvitation';

const call = { callId: 'call-1', now: 0, deviceIds: ['phone'] };
const ring = beginIncomingRing({ ...call, attempt: 1, fallbackDeviceIds: ['tablet'] });
const stepIn = beginHumanStepIn({
  ...call,
  requestId: 'step-1',
  existing: undefined,
  contextualInvitation: undefined,
  ownerActive: false,
  callActive: true,
  assistantActive: true,
});

/**
 * Applies the statuses one after another, each to the ring that the previous one returned, so
 * their order matters.
 */
function reported(from: IncomingRing, id: string, ...statuses: IncomingRingInvitationStatus[]) {
  return statuses.reduce(
    (current, status) => updateIncomingRingInvitation(current, id, status, undefined, 1),
    from,
  );
}

/**
 * The phone has declined but the tablet was not yet offered, so only the pending fallback keeps
 * this ring open.
 */
const declined = reported(ring, 'incoming_1_1', 'declined');
const allDeclined = reported(
  offerIncomingRingFallback(declined, 1, true),
  'incoming_1_2',
  'declined',
);
/**
 * The later cases go on from here, as a bridge in doubt and an active call both follow an answered
 * invitation.
 */
const bridging = reported(ring, 'incoming_1_1', 'answered', 'bridging');

// The columns are the ring, the other record and the expected answer. Either source is enough: an
// ended ring is still open when a step-in rings. An empty record counts as having no invitations.
test.each([
  ['nothing rang', undefined, undefined, false],
  ['the second tier is still to be rung', declined, undefined, true],
  ['both tiers declined', allDeclined, {}, false],
  ['the ring ran out', expireIncomingRing(ring, ring.expiresAt), undefined, false],
  ['a bridge is in doubt', reported(bridging, 'incoming_1_1', 'bridge-uncertain'), undefined, true],
  ['the owner talks', reported(bridging, 'incoming_1_1', 'active'), undefined, true],
  ['a step-in rings after the ring', endIncomingRing(ring), stepIn, true],
  ['the step-in ended', undefined, endHumanStepIn(stepIn), false],
])('an invitation is open or not when %s', (_, first, other, open) => {
  expect(ownerInvitationOpen(first, other)).toBe(open);
});
