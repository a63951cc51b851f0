/*
 * Tables of a text, a region and the expected writing cover real numbers, text that is no number,
 * and regions that are absent, empty, unknown or in lower case. An absent region means US for the
 * viewer's form but the number's own country for the national form, so the same British number
 * comes out differently.
 */
import {
  callingCodeFor,
  formatNationalVizezNumber,
  formatVizezNumber,
  formatVizezNumberAsTyped,
  supportedCallingCountries,
  vizezNumberCountry,
  vizezNumberForms,
} from './numberFormatting';

const american = '+12133734253';
const british = '+442079460018';

test.each([
  [american, undefined, '(213) 373-4253'],
  [american, 'us', '(213) 373-4253'],
  [american, 'CA', '(213) 373-4253'],
  [american, 'GB', '+1 213 373 4253'],
  [american, '', '+1 213 373 4253'],
  [american, 'ZZ', '+1 213 373 4253'],
  [british, undefined, '+44 20 7946 0018'],
  [british, 'GB', '020 7946 0018'],
  // Long enough to be a number, though nobody can have it.
  ['+12130001234', 'US', '(213) 000-1234'],
  ['Ada Lovelace', 'US', 'Ada Lovelace'],
  ['2133734253', 'US', '2133734253'],
  ['+1213', 'US', '+1213'],
  ['', 'US', ''],
])('%j seen from %j is shown as %s', (text, region, shown) => {
  // Canada shares +1 with the United States, so a viewer there also gets the national form.
  expect(formatVizezNumber(text, region)).toBe(shown);
  expect(vizezNumberForms(text, region).shown).toBe(shown);
});

test('the international form stands beside the shown one', () => {
  expect(vizezNumberForms(british, 'GB').international).toBe('+44 20 7946 0018');
  expect(vizezNumberForms('Ada').international).toBe('Ada');
});

test.each([
  [british, undefined, '020 7946 0018'],
  [british, 'US', '+44 20 7946 0018'],
  [british, '', '+44 20 7946 0018'],
  ['+870773111632', undefined, '+870 773 111 632'],
  ['+12130001234', undefined, '+12130001234'],
  ['Ada', undefined, 'Ada'],
])('%j in the national form of %j is %s', (text, region, shown) => {
  // The national form asks for a valid number, not merely a possible one, so +12130001234 comes
  // back untouched here although the viewer's form groups it.
  expect(formatNationalVizezNumber(text, region)).toBe(shown);
});

test.each([
  ['x', 'US', ''],
  ['(213) 3734', 'us', '(213) 373-4'],
  ['2133734', 'ZZ', '2133734'],
])('typing %j in %s shows %j', (text, region, shown) => {
  expect(formatVizezNumberAsTyped(text, region)).toBe(shown);
});

test('regions and their calling codes', () => {
  expect(callingCodeFor('gb')).toBe('+44');
  expect(callingCodeFor('ZZ')).toBeUndefined();
  expect(callingCodeFor()).toBeUndefined();
  expect(vizezNumberCountry(british)).toBe('GB');
  // A number without its calling code names no country, even when its digits are right.
  expect(vizezNumberCountry('020 7946 0018')).toBeUndefined();
  expect(supportedCallingCountries()).toContainEqual({ code: 'GB', callingCode: '+44' });
});
