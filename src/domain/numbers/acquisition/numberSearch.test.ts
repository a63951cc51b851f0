/*
 * Checks how raw search input becomes a tidied search, which message each bad input gets, and how
 * a typed state name is turned into its code. Every search case starts from the country US, which
 * a row may override. Expected searches name just the fields a row is about.
 */
import { parseNumberSearch } from './numberSearch';
import { normalizeNumberState } from './numberStates';

// Separators are dropped from digits, so " (415) 555-01" becomes 41555501. An empty state is
// accepted in digits mode, where a real one is refused.
test.each([
  [{ country: 'US' }, { mode: 'browse', query: '', matchedDigits: '' }],
  [{ query: '  ' }, { mode: 'browse', query: '' }],
  [
    { mode: 'digits', query: ' (415) 555-01' },
    { query: '41555501', matchedDigits: '41555501' },
  ],
  [
    { mode: 'word', query: 'hello' },
    { query: 'HELLO', matchedDigits: '43556' },
  ],
  [{ mode: 'word', query: 'PQRSTUVWXYZ' }, { matchedDigits: '77778889999' }],
  [
    { mode: 'place', query: ' São Paulo ' },
    { query: 'São Paulo', matchedDigits: '' },
  ],
  [{ mode: 'place', query: "St. John's" }, { query: "St. John's" }],
  [
    { mode: 'place', query: '', state: 'NY' },
    { query: '', state: 'NY' },
  ],
  [{ mode: 'digits', query: '55', state: '' }, { query: '55' }],
])('%j is a search', (input, search) => {
  expect(parseNumberSearch({ country: 'US', ...input })).toMatchObject(search);
});

const type = 'Choose a country and valid search type.';
const state = 'State search is available for US and Canadian places.';
const digits = 'Enter 2 to 15 digits.';
const word = 'Enter a word of 2 to 12 letters.';
const place = 'Enter a city or region name.';

// "+1" has two allowed characters but one digit. The row with 28 spaces has three digits but is 31
// characters long, one more than the pattern allows. A place of 61 characters already fails the
// schema, so it gets the general message.
test.each([
  [{ country: 'us' }, type],
  [{ mode: 'near' }, type],
  [{ mode: 'place', query: 'x'.repeat(61) }, type],
  [{ query: 'Paris' }, 'Choose how to search this term.'],
  [{ mode: 'digits', query: '55', state: 'NY' }, state],
  [{ country: 'GB', mode: 'place', query: 'Leeds', state: 'ON' }, state],
  [{ mode: 'digits', query: '+1' }, digits],
  [{ mode: 'digits', query: '1'.repeat(16) }, digits],
  [{ mode: 'digits', query: `12${' '.repeat(28)}3` }, digits],
  [{ mode: 'word', query: 'café' }, word],
  [{ mode: 'word', query: 'two words' }, word],
  [{ mode: 'place', query: 'Sector 7' }, place],
  [{ mode: 'place' }, place],
])('%j is refused', (input, message) => {
  expect(() => parseNumberSearch({ country: 'US', ...input })).toThrow(
    expect.objectContaining({ _tag: 'LiveError', status: 400, message }),
  );
});

// "all states" matches an entry whose code is empty, while undefined means that nothing matched.
// "CA" is California in the US but no province in Canada.
test.each([
  ['US', ' new york ', 'NY'],
  ['US', 'il', 'IL'],
  ['US', 'all states', ''],
  ['US', '', undefined],
  ['CA', 'quebec', 'QC'],
  ['CA', 'CA', undefined],
  ['GB', 'NY', undefined],
])('in %s, %j is the state %j', (country, text, code) => {
  expect(normalizeNumberState(country, text)).toBe(code);
});
