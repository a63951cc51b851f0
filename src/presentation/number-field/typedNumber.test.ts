/*
 * Checks how a phone number field reformats itself after an edit, where the caret lands, and which
 * earlier text an edit most likely grew from. A vertical bar in an expected string marks the
 * caret.
 */
import { contactFormCountry, prefilledNumber } from './contactForm';
import { editSize, likeliestBase } from './textEdit';
import { type NumberEdit, typedNumber } from './typedNumber';

// Deleting the dash from (415) 556-0100 takes the 6 before it, leaving nine digits. A reported
// caret counts just within the stretch where the edit may lie: 7 to 9 for the run of fives, so 1
// is ignored.
test.each<[string, NumberEdit, string]>([
  ['a digit at the end', { previous: '(415) 555', text: '(415) 5550' }, '(415) 555-0|'],
  ['deleting a dash', { previous: '(415) 556-0100', text: '(415) 5560100' }, '(415) 55|0-100'],
  ['deleting a closing bracket', { previous: '(415)', text: '(415' }, '41|'],
  ['deleting the opening bracket', { previous: '(415) 5', text: '415) 5' }, '(|415) 5'],
  ['a digit within a run', { previous: '(416) 55', text: '(416) 555', caret: 7 }, '(416) 5|55'],
  ['a caret that lies', { previous: '(416) 55', text: '(416) 555', caret: 1 }, '(416) 555|'],
  ['deleting everything', { previous: '(415)', text: '' }, '|'],
  [
    'a digit after a stale text',
    { previous: '(415) 5', text: '(415) 57', meant: '(415) 56' },
    '(415) 567|',
  ],
  [
    'a blank deleted in a stale text',
    { previous: '(416) 5', text: '(416)5', meant: '(416) 57' },
    '(41|5) 7',
  ],
])('%s', (_, edit, shown) => {
  const { text, caret } = typedNumber(edit, 'us');
  expect(`${text.slice(0, caret)}|${text.slice(caret)}`).toBe(shown);
});

// Typing a digit costs 2 and deleting one 3. A typed blank costs 2 + 4, and a dash removed
// mid-text 2 + 2.
test.each([
  ['41', '41', 0],
  ['41', '415', 2],
  ['415', '41', 3],
  ['41', '41 ', 6],
  ['4-1', '41', 4],
])('from "%s" to "%s" costs %d', (base, text, cost) => expect(editSize(base, text)).toBe(cost));

// Equal costs go to the later candidate, and an empty list gives 0 rather than -1.
test.each([
  [['4155', '(415) 5'], '41556', 0],
  [['415', '415'], '4155', 1],
  [[], '4', 0],
])('of %j, "%s" grew from number %d', (candidates, text, index) => {
  expect(likeliestBase(candidates, text)).toBe(index);
});

test("a contact's number is national only where a line has a country", () => {
  const lines = [
    { id: 'a', country: '' },
    { id: 'b', country: 'GB' },
    { id: 'c', country: 'US' },
  ];
  expect(['a', 'c'].map((id) => contactFormCountry({ lines, selectedLineId: id }))).toEqual([
    'GB',
    'US',
  ]);
  expect(prefilledNumber('+12025550123')).toBe('+1 202 555 0123');
});
