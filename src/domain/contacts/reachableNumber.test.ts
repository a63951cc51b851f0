/*
 * Checks which numbers count as reachable: those in E.164 form, and others that are valid in the
 * given country.
 */
import { isReachableNumber } from './reachableNumber';

// Five digits fail even with a country, and 1-800-FLOWERS has neither a plus nor a country to be
// read in.
test.each<[string, string | undefined, boolean]>([
  ['+12025550164', undefined, true],
  ['+1 (202) 555-0164', undefined, true],
  ['(202) 555-0164', 'US', true],
  ['+447911123456', undefined, true],
  ['07911 123456', 'GB', true],
  ['+4915112345678', undefined, true],
  ['0151 12345678', 'DE', true],
  ['+33612345678', undefined, true],
  ['06 12 34 56 78', 'FR', true],
  // Nobody can say whose national number it is.
  ['07911 123456', undefined, false],
  ['anonymous', 'US', false],
  ['Unknown', 'GB', false],
  ['', 'US', false],
  [' ', undefined, false],
  ['72975', undefined, false],
  ['72975', 'US', false],
  ['60123', 'GB', false],
  ['HSBC', 'GB', false],
  ['1-800-FLOWERS', undefined, false],
])('"%s" in %s can be reached: %s', (number, country, reachable) => {
  expect(isReachableNumber(number, country)).toBe(reachable);
});
