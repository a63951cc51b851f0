/*
 * Checks turns read from segments and from text, the objects that a cache keeps, and what the
 * waveform, the latest turns and the caption state make of a call.
 */
import type { TranscriptSegmentSchema } from '@/domain';
import { ana, type CallFields, record } from '../records.fixture';
import { callTurns, createTurnCache } from './callTurns';
import { latestTurns } from './latestTurns';
import { speakerTimeline } from './speakerTimeline';
import { transcriptState } from './transcriptState';
import type { TranscriptTurn } from './transcriptTurn';

type Fields = Partial<TranscriptSegmentSchema>;
/**
 * The text repeats the id unless the fields name another.
 */
const segment = (id: string, fields?: Fields) =>
  ({ id, speaker: 'remote', text: id, ...fields }) as const;
const source = { transcript: '', remoteName: ana };
const turn = (text: string, fields?: Partial<TranscriptTurn>): TranscriptTurn => ({
  id: text,
  speaker: 'assistant',
  label: '',
  text,
  ...fields,
});

test('segments go by their start, and only an unfinished last one is live', () => {
  const segments = [
    segment('b', { startedAtMs: 2000 }),
    segment('a'),
    segment('c', { startedAtMs: 1000 }),
  ];
  const turns = callTurns({ ...source, segments, live: true });
  // "a" has no start, so it sorts behind 2000 and comes last. It has no end either, which makes it
  // the live one.
  expect(turns.map(({ id, live }) => [id, live])).toEqual([
    ['c', undefined],
    ['b', undefined],
    ['a', true],
  ]);
});

// Each row holds the segment's fields, the call's remote name and the label. A name that is a bare
// number or equals the stated one gives way to the remote name.
test.each<[Fields, string, string]>([
  [{}, ana, '(202) 555-0123'],
  [{ speaker: 'unknown' }, ' ', 'Speaker'],
  [{ speaker: 'owner' }, ana, 'Owner'],
  [{ speaker: 'owner', speakerDisplayName: 'Maya' }, ana, 'Maya'],
  [{ speakerDisplayName: ana }, 'Elena', 'Elena'],
  [{ speakerDisplayName: '(202) 555-0123' }, 'Elena', 'Elena'],
  [{ speakerDisplayName: 'anonymous' }, 'Unknown caller', 'Unknown caller'],
  [{ speakerDisplayName: 'Wireless caller' }, 'Elena', 'Elena'],
  [{ speakerDisplayName: ana }, ana, '(202) 555-0123'],
  [{ participantLabels: ['Maya', 'Assistant'] }, ana, 'Channel (Maya / Assistant)'],
])('a segment with %j on a call with "%s" is labelled %s', (fields, remoteName, label) => {
  const statedName = 'Wireless caller';
  const segments = [segment('a', fields)];
  expect(callTurns({ transcript: '', remoteName, statedName, segments })[0]?.label).toBe(label);
});

test.each([
  ['Caller: Hi\nthere\n\nYou: Hello', ['text-0 them Ana: Hi\nthere', 'text-2 you Maya: Hello']],
  ['Hi\nMAYA: Yes\nNote: call me', ['text-0 them : Hi', 'text-1 you Maya: Yes\nNote: call me']],
  ['ana:\r\n Assistant : Hello', ['text-1 assistant Assistant: Hello']],
  [`${ana}: Hi\n10:30 then?`, [`text-0 them Ana: Hi\n10:30 then?`]],
  ['Wireless caller: Hi', ['text-0 them Ana: Hi']],
  [' \n ', []],
])('the text %j is read as %j', (transcript, read) => {
  const turns = callTurns({
    transcript,
    remoteName: 'Ana',
    statedName: 'Wireless caller',
    ownerName: 'Maya Chen',
  });
  expect(turns.map((one) => `${one.id} ${one.speaker} ${one.label}: ${one.text}`)).toEqual(read);
});

test('a growing transcript keeps its earlier turns as the same objects', () => {
  const turnsOf = createTurnCache();
  const segments = [segment('a', { startedAtMs: 0 }), segment('b', { startedAtMs: 9 })];
  const before = turnsOf({ ...source, segments });
  expect(turnsOf({ ...source, segments, live: false, clockOffsetMs: 0 })).toBe(before);
  // The copy of "a" has equal fields, so its turn is swapped for the earlier object. "b" has new
  // text and gets a new one.
  const after = turnsOf({
    ...source,
    segments: [{ ...segments[0]! }, segment('b', { text: 'b c' })],
  });
  expect(after[0]).toBe(before[0]);
  expect(after[1]?.text).toBe('b c');
});

test('the waveform has a bar for each word and silence for sentence ends and pauses', () => {
  const turns = [turn('Hello there.', { startMs: 0, endMs: 1000 }), turn('Hi', { startMs: 2500 })];
  const levels = (count: number) =>
    speakerTimeline(turns, count).map((bar) => +bar.level.toFixed(2));
  // The pause is 2500 - 1000 = 1500 ms, or 2.5 bars, rounded to 3. With the silence that ends the
  // sentence and three words that makes 7 bars, so one silent bar fills up the front.
  expect(levels(8)).toEqual([0.08, 0.61, 0.61, 0.08, 0.08, 0.08, 0.08, 0.38]);
  expect(levels(2)).toEqual([0.08, 0.38]);
  // With no bars wanted the loop never runs, and the result is empty before `slice(-0)` could
  // return everything.
  expect(levels(0)).toEqual([]);
  expect(speakerTimeline([turn('Untimed')], 10)).toEqual([]);
});

test('the latest turns show the end of a long one, without half an emoji', () => {
  const turns = ['first', 'one two', '😀 end'].map((text) => turn(text));
  // The emoji takes two units of length, so the last five of "😀 end" would begin inside it. Its
  // other half is dropped, and then the space.
  expect(latestTurns(turns, 5).map(({ text }) => text)).toEqual(['…e two', '…end']);
});

// A failure is looked at first, then whether captions are on, and only then whether they are
// complete.
test.each<[CallFields, object]>([
  [
    { transcriptionStatus: 'failed', transcriptionError: 'Lost.' },
    { alert: 'Lost.', empty: 'No captions were captured.' },
  ],
  [{ capture: false }, { empty: 'Captions are off for this call.' }],
  [{ transcriptionStatus: 'complete' }, { empty: 'No captions were captured.' }],
  [{}, { empty: 'Listening…' }],
])('the captions of %j stand as %j', (fields, state) => {
  expect(transcriptState(record(fields))).toEqual(state);
});
