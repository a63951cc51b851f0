/*
 * Checks the functions that put a number search into words, without a workspace or a screen: how
 * typed text is read, how a match is cut out and described, how localities become filters, how
 * compared rows differ and which state an order gives its number. The results are built from the
 * quote fixture, with only the fields that matter to a case replaced. The expected strings are the
 * full texts that an owner reads, so a change of wording has to be made here too.
 */
import type { NumberDiscoveryResult } from '@/domain';
import { quote } from '@/workspace/numbers/quote.fixture';
import { compareRows } from '../shortlist/compareRows';
import { orderStates } from './orderStates';
import { applyResultFilter, resultFilters } from './resultFilters';
import { highlightedDigits, matchedNumberParts, resultDetail } from './resultWording';
import { readSearchText, spellHint } from './searchText';

type Match = NumberDiscoveryResult['match'];

/**
 * A result with a fixed number, so that the digits in the expected texts can be checked by eye.
 * Whatever is passed as `more` comes last and can replace even the match.
 */
const found = (kind: Match['kind'], token: string, more?: Partial<NumberDiscoveryResult>) => ({
  ...quote(100),
  number: '+14155550100',
  match: { kind, token, approximate: false },
  ...more,
});

test.each([
  ['  ', false, { kind: 'browse' }],
  ['(415) 5', false, { kind: 'digits', digits: '4155' }],
  ['\u202a415\u2011555', false, { kind: 'digits', digits: '415555' }],
  ['+', false, { hint: 'Type at least 2 digits.' }],
  ['1'.repeat(16), false, { hint: 'Type at most 15 digits.' }],
  ['p', false, { hint: 'Type at least 2 letters.' }],
  ['pizza', false, { kind: 'word', word: 'PIZZA', digits: '74992' }],
  ['pizza', true, { kind: 'place', place: 'pizza' }],
  ['Massachusetts', false, { kind: 'place' }],
  [' São Paulo ', false, { kind: 'place', place: 'São Paulo' }],
  ['Main St 5', false, { hint: 'Search digits, a word, or a place, one at a time.' }],
])('"%s" (as a place: %s) is read as %j', (text, asPlace, token) => {
  // Only the listed fields are compared. The cases with a hint don't check the kind, and
  // Massachusetts checks nothing but the kind.
  expect(readSearchText(text, asPlace)).toMatchObject(token);
});

// The name is cut to its first word, so the space before Maya and the initial after it don't
// matter.
test('only a first name that the keypad can spell is suggested', () => {
  expect(spellHint(' Maya L')).toBe('Or spell a word — MAYA is 6292 on the keypad.');
  expect([spellHint('Zoë'), spellHint(undefined)]).toEqual([undefined, undefined]);
});

// In 555-0101 the digits 01 stand twice, and the second place is the one that is cut out. 5550 is
// found although a hyphen splits it. A token that isn't found, or is empty, leaves the whole
// number in the first part.
test.each([
  ['01', ['(415) 555-01', '01', '']],
  ['5550', ['(415) ', '555-0', '101']],
  ['99', ['(415) 555-0101', '', '']],
  ['', ['(415) 555-0101', '', '']],
])('the match of "%s" is the last, across separators', (token, parts) => {
  expect(Object.values(matchedNumberParts('+14155550101', token))).toEqual(parts);
});

test('a word is highlighted by its keys, and a place not at all', () => {
  // The second word is already given in digits and must come through unchanged.
  const results = [found('word', 'CALL'), found('word', '2255'), found('place', 'Route 66')];
  expect(results.map(highlightedDigits)).toEqual(['2255', '2255', '']);
});

// The number ends in 5550100 after its area code, so 00 stands at the end, 555 fits at two
// overlapping positions in 5555, and 41 is found once.
test.each([
  [found('digits', '00'), 'Local · Ends in 00 · Calls + texts'],
  [found('digits', '555'), 'Local · 555 twice · Calls + texts'],
  [found('digits', '41', { numberType: 'TOLL_FREE' }), 'Toll-free · Has 41 · Calls + texts'],
  [found('place', 'DC', { numberType: '' }), 'Number · In Washington · Calls + texts'],
  [
    found('place', '', { match: { kind: 'place', token: 'Reston', approximate: true } }),
    'Local · Near Reston · Calls + texts',
  ],
  [
    found('browse', '', { numberType: 'shared_cost', state: 'DC', addressRequirements: 'local' }),
    'Shared cost · Washington, DC · Needs an address',
  ],
])('result %# reads as it should', (result, detail) => {
  expect(resultDetail(result)).toBe(detail);
});

test('localities are filters once there are two, the largest first', () => {
  const results = ['Waco', 'Reno', '', 'Reno', 'Erie'].map((locality) => ({
    ...quote(1),
    locality,
  }));
  const filters = resultFilters(results);
  // All counts five, though the places add up to four, because one result has no locality. Erie
  // and Waco have one number each, so their names decide.
  expect(filters.map(({ label }) => label)).toEqual(['All 5', 'Reno', 'Erie', 'Waco']);
  expect(filters.map(({ id }) => applyResultFilter(results, id).length)).toEqual([5, 2, 1, 1]);
  // The slice holds Reno, an empty locality and Reno again. That is a single place, so only All is
  // left.
  expect(resultFilters(results.slice(1, 4))).toHaveLength(1);
});

test('a comparison leaves out what all numbers share, but never the place', () => {
  const one = found('digits', '00');
  // Here 00 stands before 19, so the reason reads "Has 00" and sets this number apart from the
  // first.
  const two = found('digits', '00', { number: '+14155550019' });
  const gone = { number: '+14155550199', country: 'US', locality: '' };
  const details = (results: NumberDiscoveryResult[]) =>
    compareRows([one, two, gone], results).map(({ detail }) => detail);
  const missing = "Not in these results · Check it's still free";
  expect(details([one, two])).toEqual(['Washington · Ends in 00', 'Washington · Has 00', missing]);
  // With one result there is nothing to share, so the type and the abilities are shown again.
  expect(details([one])[0]).toBe('Washington · Ends in 00 · Local · Calls + texts');
});

// The failed order on a wins over its check. The order on d is released and therefore over, so the
// check on d stands, and c, whose order is over too, has neither a check nor a line and is left
// out.
test("the service's word on an order comes before a check, and a finished order is none", () => {
  const states = orderStates(
    [
      { number: 'a', status: 'failed' },
      { number: 'b', status: 'dispatching' },
      { number: 'c', status: 'owned' },
      { number: 'd', status: 'released' },
    ],
    [{ number: 'a' }, { number: 'd' }],
    [{ number: 'e' }],
  );
  expect(Object.fromEntries(states)).toEqual({
    a: 'needs-review',
    b: 'in-progress',
    d: 'unconfirmed',
    e: 'owned',
  });
});
