/*
 * Checks search from the folding of single texts up to filters and snippets, on conversations made
 * by the fixture's builders. Most tests share one conversation that holds a text and a call, and
 * pass the time in, so expiry doesn't hang on the real clock.
 */
import { call, conversation, noon, playable, text } from '../records.fixture';
import { type HomeFilter, matchesConversation, searchMatch } from './conversationSearch';
import { foldSearchText } from './foldSearchText';
import { foldedTranscript } from './searchTexts';

// Folding may change the length: "Straße" grows from 6 to 7, and the decomposed "Renée" shrinks
// from 6 to 5.
test.each([
  ['Éa CAFÉ', 'ea cafe'],
  ['İSTANBUL', 'istanbul'],
  ['한글 😀 Ñ', '한글 😀 n'],
  ['“It’s”', '"it\'s"'],
  ['Łukasz, Paweł, Đặng, Søren, Işıl', 'lukasz, pawel, dang, soren, isil'],
  ['Straße, Ærø, Œuvre, Guðrún, Þór', 'strasse, aero, oeuvre, gudrun, thor'],
  ['Rene\u0301e Kva\u030Arn', 'renee kvarn'],
  ['ΓΙΩΡΓΟΣ, Γιώργος', 'γιωργοσ, γιωργοσ'],
  ['か\u3099 が', 'か か'],
  ['مُحَمَّد', 'محمد'],
  ['สวัสดี नमिता', 'สวัสดี नमिता'],
])('"%s" folds to "%s"', (given, folded) => {
  expect(foldSearchText(given)).toBe(folded);
});

/**
 * The transcript expires 10 ms before the recording, so a test can tell the two apart.
 */
const talked = conversation(
  [text({ text: 'Meet at the Café' })],
  [
    call({
      name: 'José',
      transcript: 'The boiler leaks',
      transcriptExpiresAt: noon + 10,
      recording: { ...playable, expiresAt: noon + 20 },
    }),
  ],
);
const finds = (query: string, now = noon) =>
  matchesConversation(talked, query, 'All', false, false, now);

// "café the" fails because its words end one text and begin another.
test.each([
  [' ', true],
  ['jose', true],
  [' CAFÉ ', true],
  ['(202) 555', true],
  ['boiler', true],
  ['incoming call', true],
  ['café the', false],
  ['999', false],
])('the query "%s" finds the conversation: %s', (query, found) => {
  expect(finds(query)).toBe(found);
});

test('what has expired is no longer found, whichever way the clock goes', () => {
  // The moments end with a step back to noon. The index made at noon + 20 starts later than that,
  // so it has to be built again.
  const at = (now: number) => [finds('boiler', now), finds('recorded', now)];
  expect([noon + 9, noon + 10, noon + 20, noon].map(at)).toEqual([
    [true, true],
    [false, true],
    [false, false],
    [true, true],
  ]);
});

test('a transcript that was not to be kept is not searched', () => {
  const uncaptured = conversation([], [call({ capture: false, transcript: 'boiler' })]);
  expect(searchMatch(uncaptured, 'boiler', noon)).toBeUndefined();
});

// The query is empty, so the filter alone decides.
test.each<[HomeFilter, boolean]>([
  ['Unread', true],
  ['Needs follow-up', false],
  ['Calls', true],
  ['Missed', false],
])('the filter %s lets an unread conversation with a call through: %s', (filter, passes) => {
  expect(matchesConversation(talked, '', filter, true, false, noon)).toBe(passes);
});

const x = (count: number) => 'x'.repeat(count);
// The first row fits exactly and gets no ellipsis. In the third, both cuts would split an emoji,
// so it is dropped whole. In the last, the match stands at 43 in the folded text but at 51 in the
// shown one.
test.each([
  [`${x(32)}Leak${x(80)}`, `${x(32)}Leak${x(80)}`],
  [`${'한'.repeat(100)}Leak${x(81)}`, `…${'한'.repeat(32)}Leak${x(80)}…`],
  [`😀${x(31)}Leak${x(79)}😀`, `…${x(31)}Leak${x(79)}…`],
  [`${'e\u0301'.repeat(9)}ß${x(32)}Leak${x(81)}`, `…${x(32)}Leak${x(80)}…`],
])('snippet %# is cut around the match, between characters', (long, snippet) => {
  expect(searchMatch(conversation([text({ text: long })]), 'leak', noon)?.text).toBe(snippet);
});

test("a call's snippet runs from what is said of it into its transcript", () => {
  // The 32 characters before the match reach back into the middle of "Incoming".
  expect(searchMatch(talked, 'boiler', noon)?.text).toBe(
    '…ncoming call · Call ended · The boiler leaks',
  );
});

test('a transcript is folded rightly as it grows, and when it is made anew', () => {
  // All three calls have the fixture's id, so they share one remembered transcript. The second
  // continues the first, and only " Über" is folded; the third doesn't, and starts afresh.
  const folded = ['Groß', 'Groß Über', 'Ñu'].map((transcript) =>
    foldedTranscript(call({ transcript })),
  );
  expect(folded).toEqual(['gross', 'gross uber', 'nu']);
});
