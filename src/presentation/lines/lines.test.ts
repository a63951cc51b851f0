/*
 * Checks in table form how a line's label and number become the words and the mark that stand for
 * it, and how an account gets its initial and colour. Rows built on the shared `work` fixture
 * replace just its label, so each result can be traced to the label alone.
 */
import { work } from '../records.fixture';
import { compactLineIdentity, hasDistinctLineLabel, lineIdentity } from './lineLabels';
import { accountMark, lineMark } from './lineMark';

// A label that repeats the number isn't distinct, whatever its punctuation, and a seven-digit
// local form counts as a repeat. The six digits of 550100 don't, though the number ends in them.
test.each([
  ['Work', work.number, true],
  ['Work', 'WhatsApp', true],
  ['550100', work.number, true],
  ['  ', work.number, false],
  ['555-0100', work.number, false],
  ['(415) 555-0100', work.number, false],
  ['7726', '7726', false],
])('the label "%s" of %s is distinct: %s', (label, number, distinct) => {
  expect(hasDistinctLineLabel({ label, number })).toBe(distinct);
});

test.each([
  [work, 'Work · (415) 555-0100', 'Work · ••0100'],
  [{ ...work, label: '4155550100' }, '(415) 555-0100', '(415) 555-0100'],
  [undefined, 'Unavailable line', 'Unavailable line'],
])('%j is %s, or %s', (line, full, compact) => {
  expect([lineIdentity(line), compactLineIdentity(line)]).toEqual([full, compact]);
});

// Keywords match as whole words: "Homework" isn't "home", and "Side projection" isn't "Side
// project". A blank label falls back to the last four digits.
test.each([
  [' Family office ', 'Family office', 'work', 'lineWork'],
  ['Home', 'Home', 'home', 'linePersonal'],
  ['Homework', 'Homework', 'sim_card', 'lineOther'],
  ['Side project', 'Side project', 'shopping_bag', 'linePublic'],
  ['Side projection', 'Side projection', 'sim_card', 'lineOther'],
  ['SIGN-UPS', 'SIGN-UPS', 'shopping_bag', 'linePublic'],
  ['Trips', 'Trips', 'flight', 'lineOther'],
  ['', '••0100', 'sim_card', 'lineOther'],
])('a line labelled "%s" is marked %s with %s', (given, label, glyph, tone) => {
  expect(lineMark({ ...work, label: given })).toEqual({ id: work.id, label, glyph, tone });
});

test('an account is marked by its first whole character, in a colour that spaces do not change', () => {
  // The house emoji takes two UTF-16 units, so cutting the name at its first unit would fail here.
  expect(['  ', 'émile', '🏠 Home'].map((name) => accountMark({ name }).initial)).toEqual([
    '?',
    'É',
    '🏠',
  ]);
  expect(lineMark(work, { name: ' Ruiz  Plumbing' }).account?.color).toBe(
    accountMark({ name: 'Ruiz Plumbing' }).tone,
  );
});
