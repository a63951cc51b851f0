/*
 * Covers the live call from its stage and requests to its recording, audio button and dropped
 * connections. Most cases are rows that change a few fields of one in-progress call and name the
 * expected result. The order of checks in the tested functions matters, so many rows set two
 * competing facts and show which one wins.
 */
import type { CallJoinRequest } from '@/domain';
import type { ActiveCall, AudioEndpoint, VoiceStatus } from '@/native';
import { assistantOn, type CallFields, noon, record, work } from '../records.fixture';
import { audioOutputLabel, audioRoutePresentation } from './audioRoute';
import { callLine } from './callLine';
import { callRecording } from './callRecording';
import { callRequest } from './callRequest';
import { callStage, callStatusLine } from './callStage';
import { displayedCallStatus, shouldEndLogicalCall } from './deviceCall';
import { createDropWatch } from './dropWatch';

/**
 * The given fields come last, so a row can replace even the `in-progress` status.
 */
const live = (fields: CallFields) => record({ status: 'in-progress', ...fields });
const takeover = { requestId: 't', requestedAt: 0, expiresAt: 0 };

/**
 * Gives a call with the assistant on it and one invitation, by default `offered` to "owner", the
 * actor that the tests below pass in. Another actor or the phase `human` leaves that person with
 * no open request.
 */
function invited(request: Partial<CallJoinRequest>, phase: 'inviting' | 'human' = 'inviting') {
  const offer = { id: 'r', actor: 'owner', name: '', reason: 'A leak', createdAt: 0, until: 0 };
  const requests = [{ ...offer, status: 'offered' as const, ...request }];
  return { ...assistantOn, assistance: { callId: 'call-1', revision: 3, phase, requests } };
}

// An ended call beats a connected leg, and a failed leg ends the stage of a call still in
// progress. With a room leg up the same invitation gives `live`, since the room is checked before
// requests. One addressed to "ben" is ignored, which leaves `dialing`.
test.each<[CallFields, VoiceStatus | undefined, string]>([
  [{ status: 'completed' }, 'connected', 'ended'],
  [{}, 'failed', 'ended'],
  [invited({}), 'reconnecting', 'dialing'],
  [{ transport: 'room', direction: 'outgoing', status: 'ringing' }, 'connected', 'dialing'],
  [{ transport: 'room', ...invited({}) }, 'connected', 'live'],
  [invited({ status: 'introducing' }), 'connected', 'introducing'],
  [invited({ status: 'listening' }), 'connected', 'listening'],
  [invited({}), undefined, 'request'],
  [invited({ actor: 'ben' }), undefined, 'dialing'],
  [invited({}, 'human'), 'connected', 'live'],
  [{ assistantJoined: true }, 'incoming', 'request'],
  [{ takeover }, 'incoming', 'request'],
  [{}, 'incoming', 'ringing'],
  [{ participation: 'owner_active' }, undefined, 'live'],
])('stage %#', (fields, voice, stage) => {
  expect(callStage(live(fields), 'owner', voice)).toBe(stage);
});

// An action can be disabled without a reason: while the assistant is introducing, `listen` and
// `join` are off, but just `not-now` explains itself. In the last row the assistant is still
// joining, so `reply` is barred too.
test.each<[CallFields, string[], string[]]>([
  [invited({}), ['not-now', 'listen', 'reply', 'join'], []],
  [invited({ status: 'listening' }), ['not-now', 'reply', 'join'], ["You're listening."]],
  [invited({ status: 'introducing' }), ['reply'], ['Your assistant is already introducing you.']],
  [
    { ...invited({}), transport: 'room' },
    ['not-now', 'reply', 'join'],
    ["Listening first isn't available on this call. Join to speak."],
  ],
  [
    { assistantJoined: true, assistantStatus: 'joining' },
    ['not-now', 'join'],
    [
      "Listening first isn't available on this call. Join to hear it.",
      "Your assistant isn't on the call right now.",
    ],
  ],
])('the answers to request %#', (fields, enabled, reasons) => {
  // The leg is `incoming` because a room call whose leg is up has no request at all.
  const { actions } = callRequest(live(fields), 'owner', 'incoming')!;
  expect(actions.filter((one) => one.enabled).map(({ action }) => action)).toEqual(enabled);
  expect(actions.flatMap(({ reason }) => reason ?? [])).toEqual(reasons);
});

test.each<[VoiceStatus | undefined, boolean]>([
  [undefined, true],
  ['connecting', true],
  // The microphone was refused, say: the owner can still join, or pass it to the assistant.
  ['incoming', false],
])('with the leg %s, who has asked to join is joining: %s', (voice, joining) => {
  const request = callRequest(live(invited({ joinOnConnect: true })), 'owner', voice)!;
  expect(request.joining).toBe(joining);
  const enabled = request.actions.filter((one) => one.enabled).map(({ action }) => action);
  // While joining, `listen` and `join` are withdrawn, but the owner can still decline or reply.
  expect(enabled).toEqual(joining ? ['not-now', 'reply'] : ['not-now', 'listen', 'reply', 'join']);
});

// No voice status is passed: an invitation stands before this device has a leg.
test('an invitation carries what its answer has to send back', () => {
  expect(callRequest(live(invited({})), 'owner')).toMatchObject({ requestId: 'r', revision: 3 });
});

test('a caller without a name is "the caller" in the status line', () => {
  expect(callStatusLine('listening', live({}), '+12025550123', '0:05')?.text).toBe(
    "Listening, muted · the caller can't hear you · 0:05",
  );
});

// `voiceConnectedAt` separates a first attempt from a later interruption. Without it a
// reconnecting leg shows as `reconnecting`; with it the owner's active part in the call wins and
// shows `connected`. A takeover reads as `joining` just when no stronger state applies.
test.each<[Partial<ActiveCall>, string]>([
  [{ status: 'completed', voiceStatus: 'connected' }, 'completed'],
  [{ participation: 'owner_active', voiceStatus: 'reconnecting' }, 'reconnecting'],
  [
    { participation: 'owner_active', voiceStatus: 'reconnecting', voiceConnectedAt: 1 },
    'connected',
  ],
  [{ takeover, voiceStatus: 'incoming' }, 'incoming'],
  [{ takeover }, 'joining'],
  [{}, 'in-progress'],
])('the minimized call %j stands as %s', (fields, status) => {
  expect(displayedCallStatus({ ...live({}), ...fields })).toBe(status);
});

// The same direct call gives both answers: declining its ring leaves it running, while hanging up
// once connected ends it. A delegated call ends for everyone when the owner is active in it.
test.each<[CallFields, VoiceStatus, boolean]>([
  [{}, 'incoming', false],
  [{}, 'connected', true],
  [{ mode: 'delegate' }, 'connected', false],
  [{ mode: 'delegate', participation: 'owner_active' }, 'connected', true],
])('hanging up %j while %s ends it for everyone: %s', (fields, voice, ends) => {
  expect(shouldEndLogicalCall(live(fields), voice)).toBe(ends);
});

// States without an id neither replace the watched leg nor clear its connected mark, so the first
// row still reports a lost connection. A new id starts afresh: "b" was connected, but "a" only
// rang, hence false. A failure under another id reports nothing and also ends the watch, so the
// later failure of "a" goes unreported.
test.each<[[VoiceStatus, string?][], boolean | undefined]>([
  [[['connected', 'a'], ['reconnecting'], ['unknown', 'a'], ['failed', 'a']], true],
  [[['ringing', 'a'], ['failed']], false],
  [[['connected', 'b'], ['ringing', 'a'], ['failed']], false],
  [
    [
      ['connected', 'a'],
      ['failed', 'b'],
      ['failed', 'a'],
    ],
    undefined,
  ],
  [[['connected', 'a'], ['ended']], undefined],
])('after %j the connection was lost: %s', (states, lostConnection) => {
  const watch = createDropWatch();
  // Undefined answers drop out, so the expected list also proves that a failure is reported once.
  expect(states.flatMap(([status, sid]) => watch({ status, sid }, noon) ?? [])).toEqual(
    lostConnection === undefined ? [] : [{ id: 'a', mark: { at: noon, lostConnection } }],
  );
});

// The account changes the mark as well as the words: its initial, S, comes from "Shop".
test("a call's line stands after its account", () => {
  expect(callLine(work, 'Shop')).toMatchObject({
    label: 'Shop · Work',
    fullLabel: 'Shop · Work · (415) 555-0100',
    mark: { account: { initial: 'S' } },
  });
  expect(callLine(undefined)).toEqual({ label: 'Current call', fullLabel: 'Current call' });
});

/**
 * `as const` keeps `'failed'` a literal type, which the call's status field needs once this is
 * spread into a row.
 */
const lost = { recordAudio: true, recording: { status: 'failed' } } as const;
// The third row shows that failed captions leave the audio flag true while taking over the
// footnote. A paused recording sets the flag to false but still says that earlier audio is saved.
test.each<[CallFields, boolean, string | undefined]>([
  [
    { ...lost, transcriptionStatus: 'failed' },
    false,
    'Recording and captions are unavailable for this call.',
  ],
  [lost, false, "The recording couldn't be saved. The summary and transcript are kept."],
  [
    { recordAudio: true, transcriptionStatus: 'failed' },
    true,
    'Live captions are unavailable for this call.',
  ],
  [{ recordAudio: true, recordingPaused: true }, false, 'Recording off · earlier audio saved'],
  [
    { recordAudio: true, audioRetention: 'keep' },
    true,
    'Recorded for you · Audio is normally kept for 7 days.',
  ],
  [{}, false, 'Transcript on · no audio saved'],
  [{ capture: false }, false, undefined],
])('%j keeps audio: %s, and says %s', (fields, audio, footnote) => {
  const recording = callRecording(live(fields));
  expect([recording.audio, recording.footnote]).toEqual([audio, footnote]);
});

describe('the audio button', () => {
  const endpoint = (type: AudioEndpoint['type'], direction?: AudioEndpoint['direction']) => ({
    id: `${type}-${direction}`,
    name: type,
    type,
    direction,
  });
  // These have no direction, so they take the single list of routes; the pair below takes the
  // separate microphone and speaker groups.
  const [earpiece, speaker, headset] = [
    endpoint('earpiece'),
    endpoint('speaker'),
    endpoint('bluetooth'),
  ];
  const [microphone, out] = [endpoint('unknown', 'input'), endpoint('wired', 'output')];

  // In the fourth row the button is labelled by the microphone, yet the output label is "wired".
  // In the last, two outputs call for a choice, but none is selected, so the label is "Audio".
  test.each([
    [{ endpoints: [earpiece, speaker], current: earpiece }, false, 'toggle-speaker', 'earpiece'],
    [{ endpoints: [earpiece, speaker, headset], current: headset }, true, 'choose', 'bluetooth'],
    [{}, true, 'toggle-speaker', 'Audio'],
    [{ endpoints: [microphone, out], current: microphone, output: out }, false, 'none', 'wired'],
    [{ endpoints: [microphone, out, endpoint('speaker', 'output')] }, false, 'choose', 'Audio'],
  ])('case %#', (audio, active, action, output) => {
    // `speaker` is true throughout, so the first case proves that a current earpiece overrides it.
    const shown = audioRoutePresentation({ speaker: true, ...audio });
    expect([shown.active, shown.action, audioOutputLabel(shown)]).toEqual([active, action, output]);
  });
});
