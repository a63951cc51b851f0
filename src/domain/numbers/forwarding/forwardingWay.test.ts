/*
 * Checks that carrier, destination and scope decide together: fr-bouygues takes codes for missed
 * calls but not for every call, pk-jazz the reverse, and in-jio offers its app for the Indian
 * number but not for the Washington one.
 */
import { forwardingWay } from './forwardingWay';

const washington = '+12025550187';
const london = '+442079460461';

test.each([
  ['us-t-mobile', washington, 'missed', 'codes'],
  ['us-t-mobile', london, 'missed', undefined],
  ['uk-vodafone', washington, 'every', undefined],
  ['fr-bouygues', washington, 'missed', 'codes'],
  ['fr-bouygues', washington, 'every', undefined],
  ['pk-jazz', washington, 'missed', undefined],
  ['pk-jazz', washington, 'every', 'codes'],
  ['in-airtel', washington, 'missed', 'phone-settings'],
  ['in-jio', '+912212345678', 'missed', 'carrier-app'],
  ['in-jio', washington, 'missed', undefined],
  ['us-google-fi', washington, 'missed', 'carrier-app'],
] as const)('%s forwards to %s (%s) by: %s', (carrierId, destination, scope, way) => {
  expect(forwardingWay({ carrierId, destination, scope })).toBe(way);
});
