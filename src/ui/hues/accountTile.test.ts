/*
 * Checks which colours `accountTileFill` keeps and how far it darkens the others.
 */
import { accountTileFill, accountTones } from './accountTile';

test('the tones of accounts carry white text as they are', () => {
  expect(accountTones.map(accountTileFill)).toEqual(accountTones);
});

// The eight-digit colour gives the same fill as its first six digits.
test.each([
  ['#1e8e3e', '#1d883c'],
  ['#1E8E3E80', '#1d883c'],
  ['#ffffff', '#757575'],
  ['#000000', '#000000'],
])('%s is darkened to %s', (color, fill) => {
  expect(accountTileFill(color)).toBe(fill);
});
