/*
 * Pins down the arithmetic that picks which turns, and how much of each, fit a given height. The
 * heights are made up and passed in as a plain map, so no view is laid out.
 */
import type { TranscriptTurn } from '@/presentation';
import {
  fitTurns,
  peekFor,
  recentCandidate,
  rightNowCandidates,
  shortenedTo,
  withHeight,
} from './fitting';

const turn = (id: string, text: string, speaker: TranscriptTurn['speaker'] = 'them') => ({
  id,
  speaker,
  label: 'Ana',
  text,
});

// At 7 the raw tail is "o three", which begins inside "two", so the broken word goes. At 9 it is
// "two three", preceded by a space, and stays whole.
test.each([
  ['one two three', 7, '…three'],
  ['one two three', 9, '…two three'],
  ['one two three', 6, '…three'],
  ['abcdefghij', 4, '…ghij'],
  ['😀😀😀', 3, '…😀'],
])('the tail of "%s" at %d is "%s"', (text, length, tail) => {
  expect(shortenedTo(turn('a', text), length).text).toBe(tail);
});

// A shorter form exists only for limits below the length: 61 allows 60 and 30, but not 120.
test.each([
  [30, []],
  [61, ['a#60', 'a#30']],
  [220, ['a#120', 'a#60', 'a#30']],
])('a turn of %d characters is whole, with the shorter forms %j', (length, keys) => {
  const { whole, shorter } = recentCandidate(turn('a', 'x'.repeat(length)));
  expect(whole.turn.text).toHaveLength(length);
  expect(shorter.map(({ key }) => key)).toEqual(keys);
});

describe('fitting', () => {
  const candidates = [turn('a', 'Hi'), turn('b', 'x'.repeat(100)), turn('c', 'Bye')].map((one) =>
    recentCandidate(one),
  );
  const heights = new Map(Object.entries({ a: 10, b: 100, 'b#60': 70, 'b#30': 50, c: 40 }));
  const lengths = (known: typeof heights, room: number) =>
    fitTurns(candidates, known, room, 8).map(({ text }) => text.length);

  // Gaps are 8. At 165.5, c and b leave 125.5 - 108 = 17.5, and a needs 18, which the tolerance of
  // 0.5 just allows. At 165 it is left out. A length of 61 is 60 characters and the ellipsis.
  test.each([
    [165.5, [2, 100, 3]],
    [165, [100, 3]],
    // The oldest would fit behind the shortened one, but the turns must be unbroken.
    [147, [61, 3]],
    [98, [31, 3]],
    [97, [3]],
    [39, []],
  ])('room for %d shows turns of the lengths %j', (room, shown) => {
    expect(lengths(heights, room)).toEqual(shown);
  });

  // Only the whole form of b is taken away. Its shorter forms still have heights, but must not be
  // used.
  test('it stops at a turn that has not been measured', () => {
    expect(lengths(new Map([...heights].filter(([key]) => key !== 'b')), 999)).toEqual([3]);
  });

  test('the table ignores rounding, and forgets what is no longer a candidate', () => {
    expect(withHeight(heights, 'c', 40.4, [])).toBe(heights);
    expect([...withHeight(heights, 'd', 20, ['c', 'd']).keys()]).toEqual(['c', 'd']);
  });
});

test('the right-now card gives up its quote before its own words', () => {
  const turns = [
    turn('a', 'Hello'),
    turn('b', 'x'.repeat(50), 'assistant'),
    turn('c', 'Hm', 'you'),
  ];
  const forms = rightNowCandidates(turns).map((one) => [one.assistant?.text.length, one.them?.id]);
  expect(forms).toEqual([
    [50, 'a'],
    [50, undefined],
    [46, undefined],
    [31, undefined],
  ]);
  // Two cards need 14 and one needs 8, each with 0.5 of tolerance, so 13.5 still gives two and 7.5
  // still gives one.
  expect([13.5, 13.4, 7.5, 7.4].map((room) => peekFor(3, room))).toEqual([2, 1, 1, 0]);
  expect([1, 2].map((count) => peekFor(count, 99))).toEqual([0, 1]);
});
