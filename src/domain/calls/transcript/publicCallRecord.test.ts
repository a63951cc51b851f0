/*
 * Checks how a call is handed out: segments and text sorted by start with people's names put in,
 * and recordings reduced to playback. The tests share one call with a segment from each side and
 * override fields per case. `toStrictEqual` guards the spots where a leftover field must fail the
 * test.
 */
import { exampleCall } from '../callRecord.fixture';
import type { TranscriptSegmentSchema } from '../callRecordParts';
import { publicCallRecord } from './publicCallRecord';

const hello: TranscriptSegmentSchema = {
  id: 'live-1',
  speaker: 'owner',
  text: 'Hello?',
  startedAtMs: 20,
  model: 'model-1',
};
const hi: TranscriptSegmentSchema = {
  id: 'live-2',
  speaker: 'remote',
  speakerId: 'voice-1',
  speakerDisplayName: 'Caller',
  text: 'Hi!',
  startedAtMs: 10,
};
/**
 * Follows the order of the segments array, not their times, because the stored text is recognised
 * by rendering the segments in the order they are kept.
 */
const stored = 'owner: Hello?\nremote: Hi!';
const call = exampleCall({ transcriptSegments: [hello, hi], transcript: stored });

// The segment at 10 ms moves ahead of the one at 20 ms, and `model` is gone because public
// segments are rebuilt from chosen fields.
test('people are shown by their names, in the order in which they spoke', () => {
  expect(publicCallRecord(call, 'Sam Lee')).toStrictEqual({
    ...call,
    name: 'Ana Ruiz',
    ownerDisplayName: 'Sam',
    transcript: 'Ana Ruiz: Hi!\nSam: Hello?',
    transcriptTiming: 'timed',
    transcriptSegments: [
      {
        id: 'live-2',
        speaker: 'remote',
        speakerId: 'voice-1',
        speakerDisplayName: 'Ana Ruiz',
        text: 'Hi!',
        startedAtMs: 10,
      },
      {
        id: 'live-1',
        speaker: 'owner',
        speakerDisplayName: 'Sam',
        text: 'Hello?',
        startedAtMs: 20,
      },
    ],
  });
});

const spoken = 'Ana Ruiz: Hi!\nSam: Hello?';

// The first three texts end with one of the renderings of the segments, so only what stands before
// it survives. The last ends with none of them and is dropped whole.
test.each([
  [
    'an older text before the segments',
    `Caller side: Ring\nAssistant: Yes\n${stored}`,
    `Ana Ruiz: Ring\nAssistant: Yes\n${spoken}`,
  ],
  ['the segments as people read them', 'Notes\nYou: Hello?\nCaller: Hi!', `Notes\n${spoken}`],
  ['the same without names', 'Notes\nYou: Hello?\nOther person: Hi!', `Notes\n${spoken}`],
  ['a text that is not theirs', 'remote: Something older', spoken],
])('%s', (_, transcript, shown) => {
  expect(publicCallRecord({ ...call, transcript }, 'Sam').transcript).toBe(shown);
});

// `$&` in a plain replacement string would insert the matched label, so this name proves that
// names go in literally. `Remote:` stays, as labels are matched by case.
test('a transcript without segments only gets its names', () => {
  const old = exampleCall({
    name: 'Caf$& Uno',
    transcript: 'remote: Hi\nunknown: Hm\nRemote: note ',
  });
  expect(publicCallRecord(old)).toMatchObject({
    transcript: 'Caf$& Uno: Hi\nSpeaker: Hm\nRemote: note ',
    transcriptTiming: 'untimed',
  });
  expect(publicCallRecord(exampleCall()).transcriptTiming).toBe('unavailable');
});

// With a `recall:` id the given name wins, and a missing one becomes the unknown speaker's name,
// even for the owner's segment.
test('meeting notes keep the names the meeting gave', () => {
  const notes = [
    { ...hi, id: 'recall:1', speakerDisplayName: 'Caller' },
    { ...hello, id: 'recall:2' },
  ];
  const shown = publicCallRecord({ ...call, transcriptSegments: notes }, 'Sam').transcriptSegments;
  expect(shown?.map((segment) => segment.speakerDisplayName)).toEqual(['Caller', 'Speaker']);
});

const channels = [{ speaker: 'remote', url: '/secret', mimeType: 'audio/ogg' } as const];

// The slash in the id must be escaped to stay within one path segment. A recording with a deletion
// gets no playback address, although it is ready and has channels.
test('a recording is handed out as playback only', () => {
  const recorded = exampleCall({
    id: 'a/b',
    transport: 'room',
    answeredAt: 1_002_500,
    recording: {
      status: 'ready',
      channels,
      playbackChannels: { left: ['owner'], right: ['remote'] },
    },
    transcriptRevision: { revision: 1, requestedAt: 5, channels: [] },
  });
  const shown = publicCallRecord(recorded);
  expect(shown.recording).toStrictEqual({
    status: 'ready',
    channels: [],
    playbackUrl: '/v1/calls/a%2Fb/recording/mixed',
    playbackMimeType: 'audio/ogg',
    playbackStartOffsetMs: 2500,
  });
  expect(shown.transcriptRevision).toStrictEqual({ revision: 1, requestedAt: 5 });

  const deletion = { reason: 'manual', requestedAt: 1 };
  const deleted = exampleCall({ recording: { status: 'ready', channels, deletion } });
  expect(publicCallRecord(deleted).recording).toStrictEqual({
    status: 'ready',
    channels: [],
    deletion,
  });
});
