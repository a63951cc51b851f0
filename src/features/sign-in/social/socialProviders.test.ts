/*
 * Checks the rules that need no device: the order of the providers, whether Apple is shown, and
 * the route a sign-in takes on a platform.
 */
import { orderedSocialProviders, socialAuthRoute, visibleSocialProviders } from './socialProviders';

const both = { apple: true, google: true };

test('Android shows Google first, the others Apple, and only what is offered', () => {
  expect(orderedSocialProviders(both, 'android')).toEqual(['google', 'apple']);
  expect(orderedSocialProviders(both, 'web')).toEqual(['apple', 'google']);
  expect(orderedSocialProviders({ apple: true, google: false }, 'android')).toEqual(['apple']);
});

test('only an iPhone needs a sign-in of its own to show Apple', () => {
  // Without a native Apple sign-in, iOS hides Apple, while Android still shows it.
  expect(visibleSocialProviders(both, 'ios', false)).toEqual({ apple: false, google: true });
  expect(visibleSocialProviders(both, 'android', false)).toEqual(both);
});

test.each([
  ['android', 'google', false, true, 'browser'],
  ['android', 'google', true, true, 'native-token'],
  ['android', 'apple', true, true, 'browser'],
  ['ios', 'apple', false, true, 'native-token'],
  ['ios', 'google', true, false, 'browser'],
  ['web', 'google', true, true, 'browser'],
  ['desktop', 'apple', true, true, 'unsupported'],
] as const)('%s signs in with %s (kit %s, iPhone ready %s): %s', (...given) => {
  // The columns are platform, provider, kit ready on Android, ready on iOS and the expected route.
  // Android's flag matters for Google alone, so Apple goes to the browser there even when it is
  // true.
  const [platform, provider, androidReady, iosReady, route] = given;
  expect(socialAuthRoute(platform, provider, androidReady, iosReady)).toBe(route);
});
