/*
 * Checks how the recorded turns of several speakers become one ordered list of segments. Turns
 * with words are cut at pauses and at changes of speaker, while turns without words fall back on
 * their spans or their whole text. Input times are in seconds and results in whole milliseconds,
 * so several cases sit right on a rounding or pause limit.
 */
import { type RecordedTurn, recordedTranscriptTurns } from './recordedTranscript';

const word = (text: string, start: number, end: number) => ({ text, start, end });
const lines = (turns: RecordedTurn[]) =>
  recordedTranscriptTurns(turns).map(({ speaker, text }) => `${speaker}: ${text}`);

// From 500 to 1500 ms is a pause of exactly 1000 ms, which still joins. The next runs from 2063 to
// 3064 ms, which is 1001 and splits. The blank word at 2.5 s must be dropped first, or it would
// bridge that gap.
test('words that follow each other make a segment, a longer pause ends it', () => {
  const owner: RecordedTurn = {
    speaker: 'owner',
    speakerId: 'voice-1',
    text: 'Hello, there. Yes?',
    words: [
      word('Hello', 0, 0.5),
      word(' , ', 0.5, 0.5),
      word('there.', 1.5, 2.0625),
      word(' ', 2.5, 2.5),
      word('Yes', 3.0635, 4),
      word('?', 4, 4),
    ],
  };
  expect(recordedTranscriptTurns([owner])).toEqual([
    {
      id: 'recording-turn:0',
      speaker: 'owner',
      speakerId: 'voice-1',
      text: 'Hello, there.',
      startedAtMs: 0,
      endedAtMs: 2063,
    },
    {
      id: 'recording-turn:1',
      speaker: 'owner',
      speakerId: 'voice-1',
      text: 'Yes?',
      startedAtMs: 3064,
      endedAtMs: 4000,
    },
  ]);
});

// Three speakers start at 1 s and are ordered by rank, against the order given. The assistant's
// `b` follows `a` after only 300 ms, yet starts a new segment because the owner spoke in between.
test('speakers take turns by time, then by who they are', () => {
  expect(
    lines([
      { speaker: 'assistant', text: 'a b', words: [word('a', 1, 1.1), word('b', 1.4, 1.5)] },
      { speaker: 'remote', text: 'c', words: [word('c', 1, 1.1)] },
      { speaker: 'unknown', text: 'd', words: [word('d', 1, 1.1)] },
      { speaker: 'owner', text: 'e', words: [word('e', 1.2, 1.3)] },
    ]),
  ).toEqual(['unknown: d', 'remote: c', 'assistant: a', 'owner: e', 'assistant: b']);
});

// Ids are numbered in the order of the spans, before sorting by time, so `ANA` comes first with
// number 1.
test('turns without words go by their spans, if these spell the text', () => {
  const segments = [
    { text: 'good morning', start: 2, end: 3 },
    { text: 'ANA', start: 1 },
  ];
  const spelled: RecordedTurn = { speaker: 'remote', text: 'Good morning, Ana!', segments };
  expect(recordedTranscriptTurns([spelled])).toEqual([
    { id: 'recording-segment:remote:1', speaker: 'remote', text: 'ANA', startedAtMs: 1000 },
    {
      id: 'recording-segment:remote:0',
      speaker: 'remote',
      text: 'good morning',
      startedAtMs: 2000,
      endedAtMs: 3000,
    },
  ]);
  // The spans no longer spell the text, so their times are given up with them and the trimmed text
  // stands alone.
  expect(recordedTranscriptTurns([{ ...spelled, text: ' Good evening ' }])).toEqual([
    { id: 'recording-segment:remote:0', speaker: 'remote', text: 'Good evening' },
  ]);
});

// The same turn is given twice, so numbering that restarted with each turn would repeat 0 and 1.
// The owner comes first by rank, as nothing here has a time.
test('no two segments share an id, however many turns a speaker has without words', () => {
  const turn: RecordedTurn = {
    speaker: 'remote',
    text: 'one two',
    segments: [{ text: 'one' }, { text: 'two' }],
  };
  const ids = recordedTranscriptTurns([turn, { speaker: 'owner', text: 'Hm' }, turn]).map(
    ({ id }) => id,
  );
  expect(ids).toEqual([
    'recording-segment:owner:0',
    'recording-segment:remote:0',
    'recording-segment:remote:1',
    'recording-segment:remote:2',
    'recording-segment:remote:3',
  ]);
});

// Without a start, an end is measured against 0, so -1 fails. One bad time refuses the whole
// recording, not just its turn.
test.each([
  { words: [word('a', 2, 1)] },
  { words: [word('a', -1, 1)] },
  { words: [word('a', 0, Infinity)] },
  { segments: [{ text: 'a', end: -1 }] },
  { segments: [{ text: 'a', start: 2, end: 1 }] },
])('refuses a recording with %j', (timing) => {
  expect(() => recordedTranscriptTurns([{ speaker: 'owner', text: 'a', ...timing }])).toThrow(
    expect.objectContaining({
      reason: 'invalid_timing',
      message: 'Recorded turns must have valid source timing.',
    }),
  );
});
