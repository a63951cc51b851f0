/*
 * Checks the call record's schema from both sides: a record with many optional parts must come
 * back unchanged from JSON, and records with one wrong field must be refused. Both build on the
 * example call, so a refusal can be traced to the field that was changed.
 */
import { decode, encode } from '../base/record';
import { LiveCallRecord } from './callRecord';
import { exampleCall } from './callRecord.fixture';

test('a full record survives the way through JSON', () => {
  const call = exampleCall({
    channel: {
      version: 3,
      id: 'meet:bot-00001',
      source: { kind: 'google-meet', meetingBotId: 'bot-00001', custody: { kind: 'hosted' } },
    } as LiveCallRecord['channel'],
    meeting: { botId: 'bot-00001', url: 'https://meet.example/abc', status: 'cancelled' },
    status: 'queued',
    transport: 'room',
    roomInvitations: [
      {
        id: 'i',
        deviceId: 'd',
        generation: 1,
        expiresAt: 2,
        ringOutcome: { kind: 'filtered', cause: 'blockList', at: 3 },
      },
    ],
    numberRedirect: { hops: [], incomplete: false, loopDetected: false },
    assistance: { callId: 'call-0001', revision: 1, phase: 'assistant', requests: [] },
    assistantTimings: {
      nonSilentOutputBursts: [],
      inputSpans: [],
      transcriptBursts: [],
      delegationTurns: [],
      outputAudioBursts: [],
      intakeTools: [],
    },
    recording: {
      status: 'ready',
      playbackChannels: { left: ['owner', 'assistant'], right: ['remote'] },
      speechActivity: {
        version: 1,
        channels: [{ speaker: 'owner', spans: [{ startMs: 0, endMs: 10 }] }],
      },
    },
    intake: { status: 'collecting', fields: { reason: { value: 'Invoice' } }, updatedAt: 1 },
  });
  // Going through real JSON text matters, because it drops undefined fields and would expose any
  // value that JSON cannot carry.
  const sent = JSON.parse(JSON.stringify(encode(LiveCallRecord, call)));
  expect(decode(LiveCallRecord, sent)).toEqual(call);
});

// Absent and null differ here: an optional field may be left out but not set to null. The meeting
// status is refused for its spelling, as the record above uses `cancelled` with two l's.
test.each<[string, object]>([
  ['a missing required field', { summary: undefined }],
  ['null for an absent field', { answeredAt: null }],
  ['another transport', { transport: 'leg' }],
  ['another delivery', { ownerDelivery: 'landline' }],
  ['a playback without the remote side', playback([])],
  ['a playback with the remote side twice', playback(['remote', 'remote'])],
  ['an unknown meeting status', { meeting: { botId: 'b', url: 'u', status: 'canceled' } }],
])('refuses %s', (_what, changes) => {
  // The changes are spread last, so an undefined `summary` overwrites the example's empty one. A
  // refusal shows as undefined, not as a thrown error.
  expect(decode(LiveCallRecord, { ...exampleCall(), ...changes })).toBeUndefined();
});

/**
 * The left side stays empty, so the outcome rests on how often `remote` appears on the right: none
 * and two are refused, while the full record above passes with one.
 */
function playback(right: string[]) {
  return { recording: { status: 'ready', playbackChannels: { left: [], right } } };
}
