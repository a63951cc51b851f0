/*
 * Follows speech from a transcript or speech activity to the bars drawn for it, and checks which
 * turn is being spoken at a position. `voiceprintSegments` picks the source and cuts off the
 * offset, and `callVoiceprint` makes the bars from what it returns. Most rows use 40 s in 4 bars,
 * so a bar stands for 10 s.
 */
import type { RecordingSpeechActivity } from '@/domain';
import { callVoiceprint } from './callVoiceprint';
import { segmentStart, turnAt, type SpeechSegment } from './segmentTimes';
import { voiceprintSegments } from './voiceprintSegments';

const said = (
  speaker: SpeechSegment['speaker'],
  startedAtMs: number,
  endedAtMs?: number,
  id = `${speaker}-${startedAtMs}`,
): SpeechSegment => ({ id, speaker, startedAtMs, endedAtMs });

const activity: RecordingSpeechActivity = {
  version: 1,
  channels: [{ speaker: 'unknown', spans: [{ startMs: 10_000, endMs: 20_000 }] }],
};

const bars = (...given: Parameters<typeof callVoiceprint>) =>
  callVoiceprint(...given)?.map(({ speaker, level }) => `${speaker} ${level.toFixed(2)}`);

// In the third row the open turn runs from 2 s to the next start at 10 s, exactly the 8 s allowed,
// and fills 0.8 of its bar: 0.16 + 0.74 × 0.72 is 0.69. In the fourth, 19 of 40 s are unknown,
// just little enough to be drawn. In the last, the row grows to 80 s, so a bar covers 20 s.
test.each<[string, SpeechSegment[], string[]]>([
  [
    'a bar is as high as its share of speech',
    [said('assistant', 0, 10_000), said('unknown', 10_000, 15_000)],
    ['assistant 0.90', 'them 0.42', 'them 0.02', 'them 0.02'],
  ],
  [
    'a tie goes to the owner',
    [said('remote', 0, 5000), said('owner', 5000, 10_000)],
    ['you 0.42', 'them 0.02', 'them 0.02', 'them 0.02'],
  ],
  [
    'a turn without an end lasts until one that follows within 8 s',
    [said('owner', 10_000, 40_000), said('remote', 2000)],
    ['them 0.69', 'you 0.90', 'you 0.90', 'you 0.90'],
  ],
  [
    'else only its start is marked, and the time after it is unknown',
    [said('assistant', 1000), said('owner', 20_000, 40_000)],
    ['assistant 0.16', 'them 0.00', 'you 0.90', 'you 0.90'],
  ],
  [
    'speech beyond the duration stretches the row',
    [said('owner', 60_000, 80_000)],
    ['them 0.02', 'them 0.02', 'them 0.02', 'you 0.90'],
  ],
])('%s', (_, segments, expected) => {
  expect(bars(segments, 40_000, 4)).toEqual(expected);
});

// In the first row the open turn leaves 30 of 40 s unknown, so too little is known to draw. The
// dates in the last row start at one full day in milliseconds.
test.each<[string, SpeechSegment[], number | undefined]>([
  ['is unknown for more than half', [said('owner', 10_000)], undefined],
  ['lies before the offset', [said('owner', 0, 4000)], 5000],
  ['was made after the call', [said('owner', 0, 40_000, 'post-call:1')], undefined],
  ['carries dates for times', [said('owner', 86_400_000, 86_401_000)], undefined],
])('a transcript that %s gives way to the speech activity', (_, segments, offset) => {
  expect(voiceprintSegments(segments, 40_000, undefined, offset)).toBeUndefined();
  expect(voiceprintSegments(segments, 40_000, activity, offset)?.[0]?.id).toBe('activity:0:0');
});

test('the offset is cut off, and what is left of a silent part is a quiet row', () => {
  const from = (offset: number) =>
    bars(voiceprintSegments([], 20_000, activity, offset), 20_000, 2);
  // The span from 10 to 20 s loses its first half and moves to 0 to 5 s, half of a 10 s bar. An
  // offset of 20 s leaves no speech, which still gives a row and not `undefined`.
  expect(from(15_000)).toEqual(['unknown 0.42', 'them 0.02']);
  expect(from(20_000)).toEqual(['them 0.02', 'them 0.02']);
});

test('the same record gives the same bars', () => {
  const segments = [said('owner', 6000, 9000)];
  const draw = () => callVoiceprint(voiceprintSegments(segments, 3000, undefined, 6000), 3000);
  expect(draw()).toHaveLength(52);
  // Identity holds only if `voiceprintSegments` also returns the same list again, since the bars
  // are kept by list.
  expect(draw()).toBe(draw());
});

test('the speaking turn is the last to have started, of those with exact times', () => {
  // Its start can be played from, but is not exact enough to follow, so at 3500 the turn from 1000
  // still counts.
  const late = said('owner', 3000, 4000, 'carrier:1');
  const segments = [said('remote', 5000), said('owner', 1000), said('remote', 1000), late];
  // Two turns start at 1000, and the one further down the list wins. The list need not be in order
  // of time.
  expect([999, 1000, 3500, 5000].map((at) => turnAt(segments, at))).toEqual([
    undefined,
    'remote-1000',
    'remote-1000',
    'remote-5000',
  ]);
  expect(segmentStart(late)).toBe(3000);
});
