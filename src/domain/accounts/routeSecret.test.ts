/*
 * Checks that a space counts as a secret and is not trimmed, while an empty or missing value
 * throws.
 */
import { routeSecret, RouteSecretMissing } from './routeSecret';

test('the secret is given as it was set, and an empty one is none', () => {
  expect(routeSecret({ VIZEZ_ROUTE_SECRET: ' ' })).toBe(' ');
  expect(() => routeSecret({ VIZEZ_ROUTE_SECRET: '' })).toThrow(RouteSecretMissing);
  expect(() => routeSecret({})).toThrow('VIZEZ_ROUTE_SECRET is not configured.');
});
