/*
 * Checks where a text is cut and what counts as a list.
 */
import { hasSummaryFacts, textExcerpt } from './excerpts';

test.each([
  ['four', { text: 'four', cut: false }],
  ['one two', { text: 'one…', cut: true }],
  ['one😀', { text: 'one…', cut: true }],
])('%j in four characters', (text, excerpt) => {
  expect(textExcerpt(text, 4)).toEqual(excerpt);
});

// A marker counts only at the start of a line and with a space after it.
test.each([
  ['Agreed:\n  12) Monday', true],
  ['- Monday', true],
  ['-Monday', false],
  ['1.Monday', false],
  ['Monday - or later', false],
])('%j is a list: %s', (text, facts) => {
  expect(hasSummaryFacts(text)).toBe(facts);
});
