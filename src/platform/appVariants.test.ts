/*
 * Checks how a setting picks a variant, and that the two variants keep apart.
 */
import { vizezAppIdentity, vizezAppVariant } from './appVariants';

test.each([
  [undefined, 'production', 'Zandle', 'main'],
  ['', 'production', 'Zandle', 'main'],
  ['development', 'development', 'Zandle Dev', 'development'],
])('a build set to %p is the %s one', (configured, variant, displayName, updatesChannel) => {
  expect(vizezAppVariant(configured)).toBe(variant);
  expect(vizezAppIdentity(vizezAppVariant(configured))).toMatchObject({
    displayName,
    updatesChannel,
  });
});

// Android keeps one app per package name, and a scheme shared by both would leave open which one a
// link starts.
test('both variants fit on one phone', () => {
  const [one, other] = [vizezAppIdentity('production'), vizezAppIdentity('development')];
  expect(one.androidPackage).not.toBe(other.androidPackage);
  expect(one.scheme).not.toBe(other.scheme);
});

// The match is exact: a capital P is enough to be refused.
test('a setting that means neither stops the build', () => {
  expect(() => vizezAppVariant('Production')).toThrow(
    'VIZEZ_APP_VARIANT must be production or development.',
  );
});
