/*
 * Tests the life of a ring from its first invitations to an answer, expiry or failed bridge, and
 * how a forwarded call shortens it. All tests start from one shared `ring` that begins at 0 and
 * expires at 30,000; this works because each change returns a new ring. Where nothing may change,
 * `toBe` checks that the same object comes back.
 */
import type { CallNumberRedirect, NumberRedirectReason } from '../numberRedirect';
import { forwardReason, forwardsEveryCall, incomingRoomRingExpiresAt } from './forwardedRing';
import {
  beginIncomingRing,
  endIncomingRing,
  expireIncomingRing,
  expireUncertainIncomingBridge,
  type IncomingRing,
  incomingRingDeadline,
  type IncomingRingInvitationStatus,
  offerIncomingRingFallback,
  updateIncomingRingInvitation,
} from './incomingRing';

/**
 * The second tier repeats `c` and names `b`, which is also in the first, to show that neither is
 * invited twice.
 */
const order = { callId: 'c', attempt: 2, now: 0, fallbackDeviceIds: ['b', 'c', 'c'] };
const ring = beginIncomingRing({ ...order, deviceIds: ['a', 'a', 'b'] });
const statuses = ({ invitations }: IncomingRing) => invitations.map(({ status }) => status);
/**
 * Ids are built from attempt 2 and the place in the ring, counted from 1. The default time of 1
 * lies well before the expiry.
 */
const report = (of: IncomingRing, ordinal: number, status: IncomingRingInvitationStatus, at = 1) =>
  updateIncomingRingInvitation(of, `incoming_2_${ordinal}`, status, undefined, at);

test('each device is invited once, the second tier when it is due or forced', () => {
  expect(incomingRingDeadline(ring)).toBe(3000);
  expect(offerIncomingRingFallback(ring, 2999)).toBe(ring);
  // The second tier is long due by now, but the ring is over at exactly 30,000.
  expect(offerIncomingRingFallback(ring, 30_000)).toBe(ring);
  // Forced at 5, well before it is due at 3000. The new invitation continues the numbering with 3.
  const offered = offerIncomingRingFallback(ring, 5, true);
  expect(offered.invitations.map(({ id, deviceId }) => `${id} ${deviceId}`)).toEqual([
    'incoming_2_1 a',
    'incoming_2_2 b',
    'incoming_2_3 c',
  ]);
  expect(incomingRingDeadline(offered)).toBe(30_000);
  // A lifetime of 0 is kept, as the default replaces only a missing value.
  expect(beginIncomingRing({ ...order, deviceIds: ['a'], ttlMs: 0 }).expiresAt).toBe(0);
  expect(() => beginIncomingRing({ ...order, deviceIds: [] })).toThrow('No registered device');
});

test('the first answer wins, and is connected even after the ring’s time', () => {
  // Answered 100 ms before the end. Device `b` is canceled and the waiting second tier is closed,
  // so `c` is never invited.
  const answered = report(ring, 1, 'answered', 29_900);
  expect([statuses(answered), answered.fallback?.state]).toEqual([
    ['answered', 'canceled'],
    'closed',
  ]);
  expect(() => report(answered, 2, 'ringing')).toThrow('Another device already answered');
  // Both reports come after 30,000 and still count, because the ring has a winner by then.
  const bridged = report(report(answered, 1, 'bridging', 30_100), 1, 'active', 30_200);
  expect(statuses(bridged)).toEqual(['active', 'canceled']);
  // Ending the ring also cancels the invitation that is already `active`.
  expect(statuses(endIncomingRing(bridged))).toEqual(['canceled', 'canceled']);
});

test('reports out of turn change nothing, late ones are refused', () => {
  const declined = report(ring, 1, 'declined');
  expect(report(declined, 1, 'answered')).toBe(declined);
  expect(() => report(ring, 1, 'answered', 30_000)).toThrow('has expired');
  expect(() => report(ring, 9, 'ringing')).toThrow('does not belong');
  // A cancellation is still taken at the expiry, unlike an answer.
  expect(statuses(report(ring, 1, 'canceled', 30_000))).toEqual(['canceled', 'dialing']);
  // Only the open invitation expires; the declined one keeps its status. Nothing is left to wait
  // for, hence a deadline of `Infinity`.
  const expired = expireIncomingRing(declined, 30_000);
  expect([statuses(expired), incomingRingDeadline(expired)]).toEqual([
    ['declined', 'expired'],
    Infinity,
  ]);
  expect(expireIncomingRing(expired, 40_000)).toBe(expired);
});

test('an uncertain bridge fails after its grace', () => {
  const bridging = report(report(ring, 1, 'answered'), 1, 'bridging');
  const uncertain = report(bridging, 1, 'bridge-uncertain', 100);
  // A bridge in progress has no deadline. The uncertain one dates from 100, and its grace of
  // 30,000 makes 30,100.
  expect([bridging, uncertain].map(incomingRingDeadline)).toEqual([Infinity, 30_100]);
  expect(expireUncertainIncomingBridge(uncertain, 30_099)).toBe(uncertain);
  expect(statuses(expireUncertainIncomingBridge(uncertain, 30_100))[0]).toBe('failed');
});

describe('a forwarded call', () => {
  // Sets reasons on the hops only, without a reason or origin on the redirect itself.
  const redirect = (...reasons: NumberRedirectReason[]): CallNumberRedirect => ({
    hops: reasons.map((reason) => ({ number: '+12025550100', source: 'diversion', reason })),
    incomplete: false,
    loopDetected: false,
  });

  // The last row shows that without a redirect there is no reason, even if every call is
  // forwarded.
  test.each([
    [redirect('busy', 'unknown'), false, 'no-answer'],
    [redirect('busy', 'unknown'), true, 'unconditional'],
    [redirect('busy', 'no-answer'), true, 'no-answer'],
    [redirect('unavailable', 'unconditional'), false, 'unreachable'],
    [undefined, true, undefined],
  ])('reason %#', (given, everyCall, reason) => {
    expect(forwardReason(given, everyCall)).toBe(reason);
  });

  // After `no-answer` nothing rings when the assistant answers. After `busy` without it, the
  // window counts from the creation: -20,000 plus 30,000 gives 10,000.
  test.each([
    [undefined, true, 30_000],
    [redirect('unavailable'), true, 15_000],
    [redirect('no-answer'), true, 0],
    [redirect('busy'), false, 10_000],
  ])('ring %#', (numberRedirect, assistantAnswers, expiresAt) => {
    const call = { createdAt: -20_000, numberRedirect };
    const facts = { now: 0, ringWindowMs: 30_000, call, assistantAnswers };
    expect(incomingRoomRingExpiresAt(facts)).toBe(expiresAt);
  });

  test('every call is forwarded only by a number of that line that says so', () => {
    const numbers = [{ lineId: 'l', number: '+12025550100', scope: 'every' as const }];
    expect(forwardsEveryCall(numbers, 'l', redirect('busy'))).toBe(true);
    expect(forwardsEveryCall(numbers, 'other', redirect('busy'))).toBe(false);
    // A redirect without hops or origin passed no number, so none can match.
    expect(forwardsEveryCall(numbers, 'l', redirect())).toBe(false);
  });
});
