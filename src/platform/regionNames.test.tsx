/*
 * Checks that `regionName` knows every country libphonenumber-js lists, and calls DE Germany.
 */
import { getCountries } from 'libphonenumber-js/max';
import { regionName } from './regionNames';

test('the phone has a name for every region that can be dialled', () => {
  expect(getCountries().filter((code) => !regionName(code))).toEqual([]);
  expect(regionName('DE')).toBe('Germany');
});
