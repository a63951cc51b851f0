/*
 * Checks how utterances are labelled, rendered, added to a call and cleared from it. Adding goes
 * through the stored record, so the cases look at both forms of the transcript: the sorted
 * segments and the text that repeats them after any older lines. Each update returns a new call,
 * which the next one takes as its input.
 */
import { exampleCall } from '../callRecord.fixture';
import type { TranscriptSegmentSchema } from '../callRecordParts';
import {
  clearTranscriptRetention,
  renderInternalTranscriptSegments,
  renderTranscriptSegments,
  transcriptSegmentLabel,
  upsertTranscriptSegment,
} from './transcripts';

/**
 * Leaves the start out altogether when none is given, which makes the utterance untimed and sorts
 * it last.
 */
function said(id: string, text: string, startedAtMs?: number): TranscriptSegmentSchema {
  return { id, speaker: 'owner', text, ...(startedAtMs !== undefined && { startedAtMs }) };
}

// A display name wins over participant labels, and these over the speaker's default. Blank labels
// are removed before counting, so `Grace` beside a blank is one person and not a channel.
test.each<[Partial<TranscriptSegmentSchema>, string]>([
  [{ speakerDisplayName: ' Ada ', participantLabels: ['Grace'] }, 'Ada'],
  [{ speakerDisplayName: ' ', participantLabels: ['Grace', ' '] }, 'Grace'],
  [{ participantLabels: ['A ', 'B'] }, 'Channel (A / B)'],
  [{ speaker: 'owner' }, 'You'],
  [{ speaker: 'remote', participantLabels: [' '] }, 'Other person'],
  [{}, 'Speaker'],
])('%j is labelled %s', (fields, label) => {
  expect(transcriptSegmentLabel({ id: 's', speaker: 'unknown', text: 'Hi', ...fields })).toBe(
    label,
  );
});

// The trailing space shows that rendering leaves the text of an utterance untouched.
test('people read names, storage keeps the speaker words', () => {
  const segments = [said('a', 'Hello'), { ...said('b', 'Hi there '), speaker: 'remote' as const }];
  expect(renderTranscriptSegments(segments)).toBe('You: Hello\nOther person: Hi there ');
  expect(renderInternalTranscriptSegments(segments)).toBe('owner: Hello\nremote: Hi there ');
  expect(renderTranscriptSegments([])).toBe('');
});

describe('an utterance', () => {
  test('finds its place in time, untimed ones last', () => {
    let call = exampleCall();
    for (const segment of [said('u', 'untimed'), said('b', 'second', 20), said('a', 'first', 10)]) {
      call = upsertTranscriptSegment(call, segment);
    }
    expect(call.transcript).toBe('owner: first\nowner: second\nowner: untimed');
    // The same id replaces the utterance, and its start of 30 moves it behind the one at 20. The
    // unknown field `more` does not reach the result.
    const moved = upsertTranscriptSegment(call, { ...said('a', 'late', 30), more: 1 });
    expect(moved.transcriptSegments).toEqual([
      said('b', 'second', 20),
      said('a', 'late', 30),
      said('u', 'untimed'),
    ]);
    // The earlier call must keep its own list, as both replacing and sorting work on copies.
    expect(call.transcriptSegments).toHaveLength(3);
    expect(call.transcriptSegments?.[0]?.id).toBe('a');
  });

  // Lines with names are recognised as the segments and rewritten with speaker words. The edited
  // `uno` matches no rendering, so it stays as older text and the segment's own line is added
  // after it.
  test.each([
    ['in front of stored lines', 'Notes\nowner: one', 'Notes\nowner: one\nowner: two'],
    ['in front of lines with names', 'Notes\nYou: one', 'Notes\nowner: one\nowner: two'],
    ['whole when it was edited', 'owner: uno', 'owner: uno\nowner: one\nowner: two'],
  ])('keeps older text %s', (_where, transcript, expected) => {
    const call = exampleCall({ transcript, transcriptSegments: [said('a', 'one', 1)] });
    expect(upsertTranscriptSegment(call, said('b', 'two', 2)).transcript).toBe(expected);
  });

  // The order of the checks shows here: an empty segment is reported as invalid only when capture
  // is on.
  test.each([
    [false, {}, 'capture_disabled', 'Captions and transcript saving are off for this call.'],
    [true, {}, 'invalid_segment', 'Provide a transcript segment with an id, speaker, and text.'],
    [
      true,
      { ...said('a', 'x', 5), endedAtMs: 4 },
      'invalid_timing',
      'A transcript segment cannot end before it starts.',
    ],
  ])('is refused (capture %s, %j)', (capture, segment, reason, message) => {
    expect(() => upsertTranscriptSegment(exampleCall({ capture }), segment)).toThrow(
      expect.objectContaining({ reason, message }),
    );
  });

  // Only an end before the start is refused, so 5 and 5 pass.
  test('may end when it starts', () => {
    const segment = { ...said('a', 'x', 5), endedAtMs: 5 };
    expect(upsertTranscriptSegment(exampleCall(), segment).transcript).toBe('owner: x');
  });
});

// A call that is already clear comes back as the same object. Otherwise the error is removed,
// while segments and status are reset only where the call has them.
test('clearing empties what is there and adds no field', () => {
  const clear = exampleCall({ transcriptSegments: [], transcriptionStatus: 'idle' });
  expect(clearTranscriptRetention(clear)).toBe(clear);
  const failed = exampleCall({ transcriptionStatus: 'failed', transcriptionError: 'Too short.' });
  expect(clearTranscriptRetention(failed)).toEqual(exampleCall({ transcriptionStatus: 'idle' }));
  const full = exampleCall({ transcript: 'owner: x', transcriptSegments: [said('a', 'x')] });
  expect(clearTranscriptRetention(full)).toEqual(exampleCall({ transcriptSegments: [] }));
});
