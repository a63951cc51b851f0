/*
 * Feeds states of the phone's voice leg and the service's call records into the reconciling
 * function and checks which active call comes out: a known record, a provisional one or none. One
 * test follows a dialed call through several updates, with the result of one as the input of the
 * next. The others cover what a new state replaces, when the active call is cleared, and how often
 * an unknown leg asks for a refresh.
 */
import type { LiveCallRecord } from '@/domain';
import { exampleCall } from '@/domain/calls/callRecord.fixture';
import { activeVoiceCallKey, type ActiveCall, type VoiceState } from '@/native';
import { leg } from '@/native/voiceState.fixture';
import { applyVoiceSnapshot, reconcileActiveVoiceCall } from './activeVoiceCall';
import { createProvisionalRefreshGate, shouldClearActiveVoiceCall } from './callOfLeg';

/**
 * The one line that the reconcile helper passes in, so a leg with this peer number doesn't tell
 * who the other party is.
 */
const OWN = '+12025550100';
const PEER = '+12025550123';
const call = (fields: Partial<LiveCallRecord> = {}) =>
  exampleCall({ id: 'a', status: 'in-progress', ...fields });
const ringing = (id: string) => call({ id, status: 'ringing' });
/**
 * Delegated to the assistant while the owner's device still rings: the same record is used for a
 * leg with an invitation and one without.
 */
const assistants = call({ mode: 'delegate', participation: 'device_ringing' });

/**
 * The time is passed in, which lets the tests tell when a call was created or connected. The
 * source says which side brought the update, and the same data can give another result for it.
 */
const reconcile = (
  active: ActiveCall | null,
  state: VoiceState,
  calls: LiveCallRecord[],
  now = 1,
  source: 'voice' | 'workspace' = 'voice',
) => reconcileActiveVoiceCall(active, state, { calls, lines: [{ number: OWN }], now, source });

// Two ringing calls are ambiguous, so the leg stays provisional instead of taking either. Without
// a record, "connecting" is incoming with a peer number and outgoing with none.
test.each<[string, VoiceState, LiveCallRecord[], object | null]>([
  ['a known call', leg('incoming', { sid: 'leg' }), [call({ clientSid: 'leg' })], { id: 'a' }],
  ['the one call that rings', leg('incoming'), [call(), ringing('b')], { id: 'b' }],
  ['one of two that ring', leg('incoming'), [ringing('a'), ringing('b')], { provisional: true }],
  ['a call that is over', leg('connected', { sid: 'a' }), [call({ status: 'busy' })], null],
  ['an invitation', leg('incoming', { sid: 'a', invitationId: 'i' }), [assistants], { id: 'a' }],
  ['the assistant, uninvited', leg('incoming', { sid: 'a' }), [assistants], { id: 'native:a' }],
  [
    'a room',
    leg('connected', { sid: 'a' }),
    [call({ mode: 'delegate', transport: 'room' })],
    { id: 'a' },
  ],
  [
    'nobody',
    leg('connecting'),
    [],
    { id: 'native:call', name: 'Unknown caller', direction: 'outgoing' },
  ],
  ['a number', leg('connecting', { peerNumber: PEER }), [], { name: PEER, direction: 'incoming' }],
  ['a number that rings', leg('ringing', { peerNumber: PEER }), [], { direction: 'outgoing' }],
  [
    'an own line',
    leg('incoming', { peerNumber: OWN }),
    [],
    { destination: '', name: 'Unknown caller' },
  ],
])('a leg of %s', (_, state, calls, shown) => {
  // A null row must give exactly null; the others check just the fields they list.
  expect(reconcile(null, state, calls)).toEqual(shown && expect.objectContaining(shown));
});

test('a dialed call is one call from its placement to its answer', () => {
  const outgoing = (status: string) => [call({ direction: 'outgoing', status })];
  // The leg is connected as soon as it is in the room, which doesn't mean that the other side has
  // answered.
  const inRoom = leg('connected', { sid: 'a', peerNumber: PEER, connectedAt: 2 });
  const placed = reconcile(
    null,
    leg('connecting', { peerNumber: PEER, direction: 'outgoing' }),
    [],
  );
  // The leg has a sid by now, yet the provisional id and the creation time of 1 are kept.
  const named = reconcile(placed, inRoom, [], 2);
  expect(named).toMatchObject({ id: placed?.id, createdAt: 1, direction: 'outgoing' });

  // The record's "ringing" overrides the connected leg, so there is no connection time yet.
  const rings = reconcile(named, inRoom, outgoing('ringing'), 3, 'workspace');
  expect(rings).toMatchObject({ id: 'a', voiceStatus: 'ringing' });
  expect(rings).not.toHaveProperty('voiceConnectedAt');
  // An update from the voice side leaves the call ringing even though the record passed along is
  // in progress; the answer takes effect with the workspace update below.
  expect(reconcile(rings, inRoom, outgoing('in-progress'), 4, 'voice')).toEqual(rings);

  const marked = { ...rings!, endUnconfirmed: true };
  // The connection time is the 5 of this update, not the leg's own 2, and the update at 6 doesn't
  // move it.
  const talks = reconcile(marked, inRoom, outgoing('in-progress'), 5, 'workspace');
  const later = reconcile(talks, inRoom, outgoing('in-progress'), 6, 'workspace')!;
  expect(later).toMatchObject({
    voiceStatus: 'connected',
    voiceConnectedAt: 5,
    endUnconfirmed: true,
  });
  // The id has changed from the provisional one to "a", but the key must be the same from start to
  // end.
  expect(activeVoiceCallKey(later)).toBe(activeVoiceCallKey(placed!));
});

test('another call takes nothing over from the one before', () => {
  const before = { ...call(), voiceKey: 'old', voiceConnectedAt: 1, endUnconfirmed: true };
  const state = leg('incoming', { sid: 'b' });
  // Equal to a snapshot made from nothing but the new call, so the old key, connection time and
  // end mark are all gone.
  expect(reconcile(before, state, [ringing('b')])).toEqual(applyVoiceSnapshot(ringing('b'), state));
});

test('a state replaces what the last one said, but not when the call connected', () => {
  const audioEndpoint = { id: 'ear', name: 'Phone', type: 'earpiece' as const };
  const first = applyVoiceSnapshot(
    call(),
    leg('connected', { connectedAt: 7, error: 'Oh.', muted: true, audioEndpoint }),
  );
  expect(first.voiceAudio).toEqual({ current: audioEndpoint, endpoints: [] });
  // The second state has no audio and an empty error, so both disappear, and muted goes back to
  // false. The connection time stays 7 although this state says 9.
  expect(applyVoiceSnapshot(first, leg('reconnecting', { connectedAt: 9, error: '' }))).toEqual({
    ...call(),
    voiceStatus: 'reconnecting',
    voiceConnectedAt: 7,
    muted: false,
  });
});

// The same delegated room call is cleared while the leg is incoming but kept while it reconnects,
// so the leg's status decides.
test.each<[string, LiveCallRecord[], VoiceState['status'], boolean]>([
  ['is unknown to the service', [], 'connected', false],
  ['has ended', [call({ status: 'completed', transport: 'room' })], 'connected', true],
  ['still asks for the owner', [assistants], 'incoming', false],
  ['went to the assistant', [call({ mode: 'delegate', transport: 'room' })], 'incoming', true],
  [
    'has the owner in its room',
    [call({ mode: 'delegate', transport: 'room' })],
    'reconnecting',
    false,
  ],
])('a call that %s is cleared or not', (_, calls, voiceStatus, cleared) => {
  expect(shouldClearActiveVoiceCall(calls, { ...call(), voiceStatus })).toBe(cleared);
});

test('each leg that the service does not know costs one refresh', () => {
  const admits = createProvisionalRefreshGate();
  // One gate sees all four legs in turn: "a" is in the list, "b" is admitted once and refused when
  // it repeats, and "c" is new again.
  const legs = ['a', 'b', 'b', 'c'].map((sid) => admits(leg('incoming', { sid }), [call()]));
  expect(legs).toEqual([false, true, false, true]);
});
