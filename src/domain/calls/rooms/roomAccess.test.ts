/*
 * Checks who may enter, probe, answer, prejoin, dial from and send digits into a call's room. Most
 * cases start from one valid request in the fixture and change a field or two, expecting a refusal
 * sentence or a changed result. The room check underlies the invitation and prejoin cases, so its
 * refusals show up there too.
 */
import { authorizeCallRoom, authorizeQaProbe, type CallRoomRequest } from './callRoom';
import { allowCallRoomOutboundDial, selectCallRoomDtmfLeg } from './roomDialing';
import { allowLateCallRoomAnswer, readCallRoomInvitationStatus } from './roomInvitation';
import { authorizeCallRoomPrejoinPromotion, planCallRoomPrejoin } from './roomPrejoin';
import { call, invitation, now, room, roomRequest } from './rooms.fixture';

// The rows follow the order of the checks. The second breaks two rules, account and generation,
// and must report the account, so a stranger does not learn that the generation is old.
test.each<[Partial<CallRoomRequest>, string]>([
  [{ room: undefined }, 'Call room not found.'],
  [{ ownerAccountId: 'bob', generation: 1 }, 'Call room access denied.'],
  [{ generation: 1 }, 'This call invitation has expired.'],
  [{ call: { ...call, mediaGeneration: 3 } }, 'The call transport has changed.'],
  [{ room: { ...room, status: 'ending' } }, 'This call has ended.'],
  [{ now: now + call.maxDurationSeconds * 1000 }, 'This call has ended.'],
])('a room request is refused (%#)', (changes, sentence) => {
  expect(() => authorizeCallRoom({ ...roomRequest, ...changes })).toThrow(sentence);
});

test('a probe needs its own account’s designation of the line', () => {
  // Only the designation's account varies; the asking account and the line stay those of the
  // fixture.
  const probe = (ownerAccountId: string) => () =>
    authorizeQaProbe({ ...roomRequest, designations: [{ ownerAccountId, lineId: call.lineId }] });
  expect(probe('ana')).not.toThrow();
  expect(probe('bob')).toThrow('designated QA calls');
});

const request = { callId: 'c', invitationId: 'i', generation: 2 };
const asking = { ...roomRequest, request, invitation, deviceId: 'd', sessionAuthorized: true };

test('an invitation rings until it, or its call, is over', () => {
  const rings = (changes: object) =>
    readCallRoomInvitationStatus({ ...asking, ...changes }).ringing;
  expect(rings({})).toBe(true);
  // An invitation must expire later than `now`, so at the exact moment of expiry it is over.
  expect(rings({ now: invitation.expiresAt })).toBe(false);
  expect(rings({ call: { ...call, status: 'completed' } })).toBe(false);
  // An ended call just reads as not ringing, but a wrong account is still thrown.
  expect(() => rings({ ownerAccountId: 'bob' })).toThrow('access denied');
  expect(() => rings({ deviceId: 'other' })).toThrow('another phone');
  // In turn: a generation sent as text, one below the minimum of 1, and an id of blanks only.
  for (const fault of [{ generation: '2' }, { generation: 0 }, { callId: ' ' }]) {
    expect(() => rings({ request: { ...request, ...fault } })).toThrow('an exact call invitation');
  }
});

test('a late answer is allowed while nobody else has the call', () => {
  const allowed = (changes: object) =>
    allowLateCallRoomAnswer({ ...asking, hasWinner: false, hasReplacement: false, ...changes });
  const canceled = { invitation: { ...invitation, status: 'canceled' } };
  const assisted = { call: { ...call, assistantJoined: true, assistantStatus: 'active' } };
  const late = { now: invitation.expiresAt };
  // Two ways to be late: an offer that ran out, and a canceled one whose call the assistant now
  // has, even before its expiry.
  expect([late, { ...canceled, ...assisted }].map(allowed)).toEqual([true, true]);
  // Refused in turn: an offer that still rings, a cancellation without an active assistant, and a
  // call that somebody else has won.
  expect([{}, canceled, { ...late, hasWinner: true }].map(allowed)).toEqual([false, false, false]);
});

test('a prejoin lasts as its invitation does, and is promoted once that is accepted', () => {
  // The fixture's invitation expires one millisecond after `now`; the token's 120 seconds do not
  // depend on that.
  expect(planCallRoomPrejoin(asking)).toEqual({ expiresAt: now + 1, tokenTtlSeconds: 120 });
  expect(() => planCallRoomPrejoin({ ...asking, now: now + 1 })).toThrow('no longer rings');
  expect(() => planCallRoomPrejoin({ ...asking, sessionAuthorized: false })).toThrow('authorized');

  const { roomName, mediaBindingId } = room;
  const prejoin = {
    ...request,
    deviceId: 'd',
    sessionId: 's',
    roomName,
    mediaBindingId,
    status: '',
  };
  // Without `as const` the status would widen to `string` and no longer fit the invitation type.
  const accepted = { ...invitation, status: 'accepted' as const };
  const promote = (changes: object) => () =>
    authorizeCallRoomPrejoinPromotion({
      ...asking,
      prejoin,
      sessionId: 's',
      invitation: accepted,
      ...changes,
    });
  // This prejoin recorded no `roomSid`, so whichever one the room has by now is accepted.
  expect(promote({ room: { ...room, roomSid: 'any' } })()).toBe(prejoin);
  // Each change passes the room check and breaks one later condition; all of them give the same
  // sentence.
  for (const changes of [
    { invitation },
    { sessionId: 'other' },
    { room: { ...room, mediaBindingId: 'other' } },
    { prejoin: { ...prejoin, status: 'retiring' } },
  ]) {
    expect(promote(changes)).toThrow('has not accepted');
  }
});

test('nothing is dialled before the cell has joined, or back into a loop', () => {
  // `incomplete` is false, so the detected loop alone must be enough to refuse an incoming call.
  const numberRedirect = { hops: [], incomplete: false, loopDetected: true };
  expect(() => allowCallRoomOutboundDial({ ...call, ownerDelivery: 'cellular' })).toThrow(
    'Your cell',
  );
  expect(() => allowCallRoomOutboundDial({ ...call, numberRedirect })).toThrow('forwarded again');
});

test('a digit goes to the one telephone, or to the one that is named', () => {
  const leg = (id: string, kind = 'pstn') => ({
    id,
    callId: 'c',
    generation: 2,
    kind,
    status: 'ringing',
  });
  const legs = [leg('a'), leg('b')];
  // The device leg is filtered out, which leaves one telephone and no need for a `legId`.
  expect(selectCallRoomDtmfLeg({ digit: '#', legs: [leg('x', 'device'), leg('a')] }).id).toBe('a');
  expect(selectCallRoomDtmfLeg({ digit: 'D', legs, legId: 'b' }).id).toBe('b');
  // With two ringing telephones and no name given, the choice is refused rather than guessed.
  expect(() => selectCallRoomDtmfLeg({ digit: '1', legs })).toThrow('Choose an active phone');
  expect(() => selectCallRoomDtmfLeg({ digit: '12', legs })).toThrow('Enter one keypad digit.');
});
