/*
 * Checks how a name becomes initials and a hue, and how long the result is remembered. The table
 * covers spacing, accents, emoji and names made of digits and signs, which get no initials and the
 * hue 'unknown'. The last test compares by object identity, as only that tells a remembered result
 * from an equal new one.
 */
import { avatarHueIndex, avatarHueKey } from '../hues/avatarHues';
import { avatarIdentity, forgetAvatarIdentities } from './avatarIdentity';

test.each([
  ['Ann Lee', 'AL', 'blue'],
  ['Ann', 'A', 'sand'],
  ['abc', 'A', 'sage'],
  ['  ann \t lee ', 'AL', 'blue'],
  ['Ann Lee Park', 'AL', undefined],
  ['élodie durand', 'ÉD', undefined],
  ['Sam (climbing)', 'SC', undefined],
  ['ß', 'SS', undefined],
  ['🦊 fox', '🦊F', undefined],
  ['+1 415 555 0121', null, 'unknown'],
  ['(415) 555', null, 'unknown'],
  ['#31', null, 'unknown'],
  ['555 0121', null, 'unknown'],
  [' \u3000 ', null, 'unknown'],
  ['', null, 'unknown'],
])('"%s" is shown as %s', (name, initials, hue = expect.any(String)) => {
  // A row with undefined as its hue falls back to the default parameter, so any hue will do there.
  expect(avatarIdentity(name)).toMatchObject({ initials, hue: { name: hue } });
});

test('the hue hashes whole UTF-16 units', () => {
  expect(avatarHueKey('  north \t office\ufeff')).toBe('north office');
  expect(avatarHueIndex('')).toBe(5);
  expect(avatarHueIndex('abc')).toBe(3);
});

test('a name in use outlives 20000 others', () => {
  // The memory outlasts a single test, so names looked up earlier would upset the count below.
  forgetAvatarIdentities();
  const kept = avatarIdentity('Ann');
  const dropped = avatarIdentity('Bob');
  for (let index = 0; index < 19998; index++) avatarIdentity(`Caller ${index}`);
  // Ann, Bob and 19998 callers make 20000 names. Looking Ann up again leaves Bob as the one unused
  // for longest, so the next new name costs Bob his place and not Ann hers.
  expect(avatarIdentity('Ann')).toBe(kept);
  avatarIdentity('One more');
  expect(avatarIdentity('Ann')).toBe(kept);
  expect(avatarIdentity('Bob')).not.toBe(dropped);
});
