/*
 * Checks which reason callingStatus gives when several conditions meet; each row changes a phone
 * that is otherwise ready.
 */
import { callingStatus } from './myCardIdentity';

const ready = { callNotificationsReady: true, connected: true, nativeStatus: '' };
const failed = { nativeStatus: 'Incoming calls are unavailable on this device.' };

test.each([
  [{}, /^$/],
  [{ connected: false }, /^$/],
  [failed, /check its microphone and notification permissions/],
  [{ ...failed, connected: false }, /offline/],
  [{ callNotificationsReady: false }, /^Notifications are off/],
  [{ callNotificationsReady: undefined }, /^$/],
])('with %j, My Card names what keeps calls from ringing', (phone, reason) => {
  // No reason comes back as undefined and is turned into '', which /^$/ matches. Being offline
  // alone gives none.
  expect(callingStatus({ ...ready, ...phone }) ?? '').toMatch(reason);
});
