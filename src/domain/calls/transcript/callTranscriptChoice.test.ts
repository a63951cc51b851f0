/*
 * Checks which transcript a call keeps once its recording is transcribed: the live captions or the
 * recorded turns. The captions stay only if they are timed turns of the call and the recording
 * adds nothing to them. The tests cover that comparison first, then the resulting text and timing,
 * and last the differences when the owner asks for a new transcript.
 */
import type { LiveCallRecord } from '../callRecord';
import { exampleCall } from '../callRecord.fixture';
import type { TranscriptSegmentSchema } from '../callRecordParts';
import {
  completeTimedCaptions,
  finalizedCallTranscript,
  regeneratedCallTranscript,
} from './callTranscriptChoice';
import type { RecordedTurn } from './recordedTranscript';

const captions: TranscriptSegmentSchema[] = [
  { id: 'live-1', speaker: 'owner', text: 'Hello?', startedAtMs: 0 },
  {
    id: 'live-2',
    speaker: 'remote',
    speakerId: 'voice-1',
    text: 'Hi, it is Ana.',
    startedAtMs: 10,
  },
];
const call = exampleCall({ transcript: 'captions', transcriptSegments: captions });
/**
 * These turns carry no word times, so a transcript made from them is untimed.
 */
const turn = (speaker: RecordedTurn['speaker'], text: string): RecordedTurn => ({ speaker, text });

/**
 * A recording adds something only if it holds all the caption's words in order and more. `hi it is
 * really ana` does, with five words around the caption's four. `this is about your gate` also has
 * five, but never matches `hi`, so the captions stay. In the `left` row, the owner's caption
 * covers an unknown speaker, as that side holds the owner and the assistant. The last four rows
 * fail without any turns, because the captions themselves are unfit.
 */
const cases: [string, Partial<LiveCallRecord>, RecordedTurn[], boolean][] = [
  ['say the same', {}, [turn('remote', 'hi it is ana')], true],
  ['were heard better than the recording', {}, [turn('remote', 'hi ana')], true],
  ['lack words of the recording', {}, [turn('remote', 'hi it is really ana')], false],
  [
    'have other words than a longer recording',
    {},
    [turn('remote', 'this is about your gate')],
    true,
  ],
  ['have nothing from a speaker', {}, [turn('assistant', 'One moment')], false],
  ['face a silent channel', {}, [turn('assistant', '  ')], true],
  [
    'are compared with a side of the recording',
    {},
    [{ ...turn('unknown', 'hello'), attributionKey: 'left' }],
    true,
  ],
  ['failed', { transcriptionStatus: 'failed' }, [], false],
  [
    'came from the carrier',
    { transcriptSegments: [{ ...captions[0]!, id: 'carrier:1' }] },
    [],
    false,
  ],
  [
    'have no times',
    { transcriptSegments: [{ ...captions[0]!, startedAtMs: undefined }] },
    [],
    false,
  ],
  ['are not there', { transcriptSegments: [] }, [], false],
];

test.each(cases)('captions that %s', (_, fields, turns, complete) => {
  expect(completeTimedCaptions({ ...call, ...fields }, turns)).toBe(complete);
});

test('complete captions stay, others give way to the recording', () => {
  expect(finalizedCallTranscript(call, [turn('owner', 'Hello?')])).toEqual({
    transcript: 'owner: Hello?\nremote: Hi, it is Ana.',
    transcriptSegments: captions,
    transcriptTiming: 'timed',
  });
  // The recording replaces the transcript as a whole, so Ana's caption goes too, although only the
  // owner's turn had more words.
  expect(finalizedCallTranscript(call, [turn('owner', 'Oh, hello? Who is it?')])).toEqual({
    transcript: 'owner: Oh, hello? Who is it?',
    transcriptSegments: [
      { id: 'recording-segment:owner:0', speaker: 'owner', text: 'Oh, hello? Who is it?' },
    ],
    transcriptTiming: 'untimed',
  });
});

test('a silent recording leaves what there was', () => {
  const old = exampleCall({ transcript: 'An old note' });
  // A blank turn yields no segments, and the call has no captions either, so its plain text is
  // kept. Timing is `untimed` while there is text and `unavailable` without it.
  expect(finalizedCallTranscript(old, [turn('owner', ' ')])).toEqual({
    transcript: 'An old note',
    transcriptSegments: [],
    transcriptTiming: 'untimed',
  });
  expect(finalizedCallTranscript(exampleCall(), []).transcriptTiming).toBe('unavailable');
});

test('only a regeneration that uses the recording minds its timing', () => {
  const invalidTiming = 'Recorded turns must have valid source timing.';
  // The word ends before it starts, which makes the turn's timing invalid.
  const broken = { ...turn('owner', 'Hello'), words: [{ text: 'Hello', start: 2, end: 1 }] };
  // Finalizing converts the recording before choosing, so it throws even though the captions cover
  // `Hello`. Regenerating converts only when the captions fall short, as they do for the bare call
  // below.
  expect(() => finalizedCallTranscript(call, [broken])).toThrow(invalidTiming);
  expect(regeneratedCallTranscript(call, [broken], []).transcriptSegments).toEqual(captions);
  expect(() => regeneratedCallTranscript(exampleCall(), [broken], [])).toThrow(invalidTiming);
});

test('the owner names the voices', () => {
  const labels = [{ speakerId: 'voice-1', names: ['Ana', 'Eva'] }];
  // With no recorded turns nothing is missing from the captions, so they stay. Only the second one
  // has the speaker id `voice-1`; the owner's caption has none and gets no name.
  const { transcriptSegments } = regeneratedCallTranscript(call, [], labels);
  expect(transcriptSegments.map((segment) => segment.speakerDisplayName)).toEqual([
    undefined,
    'Ana / Eva',
  ]);
});
