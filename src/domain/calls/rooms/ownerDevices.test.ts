/*
 * Checks the rules for an owner with several devices: hanging up, moving the audio, taking a call
 * over and reclaiming a place. Each case spreads a small change over shared records, so a failure
 * points to the one field that differs. Time is passed in as `now`, which lets the expiry edges be
 * tested without waiting.
 */
import type { LiveCallRecord } from '../callRecord';
import { planCallDeviceHangup } from './callHangup';
import { allowOwnerAudioMove } from './ownerAudio';
import {
  beginRoomClaimReconnect,
  planRoomEndpointDeparture,
  settleRoomClaimReconnect,
} from './roomEndpoint';
import { call } from './rooms.fixture';
import { allowRoomOwnerTakeover, confirmRoomOwnerTakeover } from './roomTakeover';

const admitted = {
  deviceId: 'd',
  sessionId: 's',
  generation: 2,
  revision: 1,
  participantIdentity: 'p',
};
/**
 * Its `expiresAt` of 100 is the edge that the takeover test probes with 99 and 100.
 */
const endpoint = { ...admitted, status: 'admitted', ownerJoinRequestId: 'r', expiresAt: 100 };
const participant = { identity: 'p', sid: 'first', connected: true };

const invited = (status: 'active' | 'listening'): Partial<LiveCallRecord> => {
  // The id equals the `requestId` that the hang-up test passes, so `status` alone decides between
  // "end" and "leave".
  const request = { id: 'r', actor: 'owner', name: '', reason: '', createdAt: 0, until: 1, status };
  return { assistance: { callId: 'c', revision: 1, phase: 'human', requests: [request] } };
};

// The first row expects `serverFirst` to be false, which needs a direct call without assistance,
// so the fixture must stay one. The last two rows keep that mode, yet their assistance turns
// `serverFirst` on.
test.each<[Partial<LiveCallRecord>, string, boolean]>([
  [{}, 'end', false],
  [{ mode: 'delegate', participation: 'owner_active' }, 'end', true],
  [{ mode: 'delegate', participation: 'assistant_active' }, 'leave', true],
  [invited('listening'), 'leave', true],
  [invited('active'), 'end', true],
])('hang-up %#', (fields, action, serverFirst) => {
  expect(planCallDeviceHangup({ ...call, ...fields }, 'r')).toEqual({ action, serverFirst });
});

test('a move needs the audio’s generation, and is repeated only for the very same target', () => {
  const current = { ...admitted, callId: 'c' };
  const target = { ...current, deviceId: 'other' };
  const asked = {
    audio: { generation: 2, current },
    target,
    requestId: 'r',
    takeoverPending: false,
  };
  const audio = { ...asked.audio, move: allowOwnerAudioMove(asked) };
  const move = (changes: object) => () => allowOwnerAudioMove({ ...asked, ...changes });
  // `toBe` demands the stored move itself, so a retry does not start a second one.
  expect(move({ audio })()).toBe(audio.move);
  // The request id still matches here; the new revision alone makes it another target.
  expect(move({ audio, target: { ...target, revision: 2 } })).toThrow('still being checked');
  expect(move({ target: { ...target, generation: 1 } })).toThrow('Wait for an owner device');
  expect(move({ takeoverPending: true })).toThrow('Wait for an owner device');
});

test('a takeover blocks others while its admission holds, and everybody once it is confirmed', () => {
  const pending = { ...admitted, requestId: 'r', phase: 'admitting' };
  const ask = (changes: object) => () =>
    allowRoomOwnerTakeover({ ...pending, pending, endpoint, now: 99, ...changes });
  expect(ask({})).not.toThrow();
  expect(ask({ requestId: 'other' })).toThrow('Another owner admission');
  // At 100 the admission has run out, so another request may step in.
  expect(ask({ requestId: 'other', now: 100 })).not.toThrow();
  expect(ask({ requestId: 'other', endpoint: { ...endpoint, revision: 2 } })).not.toThrow();

  const connection = { pending, endpoint, participant };
  expect(() => confirmRoomOwnerTakeover({ ...connection, participantSid: 'other' })).toThrow(
    'has not connected',
  );
  const { takeover } = confirmRoomOwnerTakeover(connection);
  // The request id is still the pending one, so even the device that took over is refused now.
  expect(ask({ pending: takeover })).toThrow('The assistant handoff is still being checked.');
});

test('a device that reclaims its place is awaited for five seconds', () => {
  // Begun at 0, the window ends at 5000, and that moment itself is already outside it.
  const reclaiming = { ...endpoint, claimReconnect: beginRoomClaimReconnect(0, 'first') };
  expect(planRoomEndpointDeparture(reclaiming, 4999).kind).toBe('await-claim-reconnect');
  expect(planRoomEndpointDeparture(reclaiming, 5000).kind).toBe('retire');
  const settled = (changes: object, now: number) =>
    settleRoomClaimReconnect(reclaiming, { ...participant, ...changes }, now);
  expect(settled({}, 4999)).toBe(reclaiming);
  // While the participant is away the window stays on the record, even after it ran out.
  expect(settled({ connected: false }, 5000)).toBe(reclaiming);
  // A new `sid` settles at once, the old one only when time is up; both leave the endpoint without
  // `claimReconnect`.
  expect([settled({ sid: 'second' }, 1), settled({}, 5000)]).toEqual([endpoint, endpoint]);
});
