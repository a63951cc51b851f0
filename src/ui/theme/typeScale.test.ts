/*
 * Checks the finished scale by its names: which of them share a record, what weight emphasis gives
 * and which styles get the display face.
 */
import { heroFaceByWeight, heroFaceOfEveryWeight, typeScale } from './typeScale';

const scale = typeScale(heroFaceOfEveryWeight);

test('names of one style share its record', () => {
  // 15 base styles and 11 aliases, each with an emphasized twin, make 52; the 4 regular aliases
  // have none, which gives 56.
  expect(Object.keys(scale)).toHaveLength(56);
  expect(scale.title3).toBe(scale.titleMedium);
  expect(scale.headlineEmphasized).toBe(scale.titleMediumEmphasized);
  expect(scale.largeTitleRegular).toBe(scale.headlineLarge);
  expect(scale.callout).toEqual({
    fontSize: 14,
    lineHeight: 20,
    fontWeight: '500',
    letterSpacing: 0.1,
  });
});

test('emphasis takes the next weight', () => {
  expect(scale.bodyEmphasized.fontWeight).toBe('500');
  expect(scale.caption1Emphasized.fontWeight).toBe('700');
});

test('only display and headline styles are in the display face', () => {
  expect(scale.largeTitleEmphasized).toMatchObject({
    fontFamily: 'GoogleSansFlex',
    fontWeight: '500',
  });
  expect(scale.title2).not.toHaveProperty('fontFamily');
});

// Emphasis comes first: 400 becomes 500, which picks the Medium family, and only then is the
// weight set back to 400.
test('a family of one weight carries the weight itself', () => {
  expect(typeScale(heroFaceByWeight).headlineLargeEmphasized).toMatchObject({
    fontFamily: 'GoogleSansFlex-Medium',
    fontWeight: '400',
  });
});
