/*
 * Checks the reason for which a device cannot be rung, and the split of reachable devices into
 * phones and others. Each candidate starts as one foreground Android report that rings live, and a
 * row changes only the fields it names. The report goes through the real decoder, so the expected
 * reasons rest on decoding as well as on the reach rules.
 */
import { decodeDevicePresenceReport } from './devicePresence';
import {
  selectIncomingInvitationTiers,
  unreachableInvitationDevices,
  unreachableReason,
} from './invitationTiers';

const day = 86_400_000;
/**
 * Rows are spread over this one level deep, so a row that gives transport or push replaces that
 * whole object.
 */
const report = {
  deviceId: 'device-1',
  platform: 'android',
  transport: { state: 'registered', path: 'foreground' },
  push: { state: 'unavailable' },
  doNotDisturb: 'inactive',
};
const off = (reason: string) => ({ transport: { state: 'unavailable', reason } });
const pushed = (path: string) => ({ ...off('background'), push: { state: 'ready', path } });
const android = pushed('android-fcm-durable');
const iosSession = { ...pushed('ios-voip-session'), platform: 'ios' };
/**
 * Push readiness is given as a flag here. The durable row passes only when the decoded presence
 * has no push object, since a push object would win over the flag.
 */
const legacy = { platform: 'unknown', availability: 'unavailable', pushReady: true };
const options = { now: 0, androidPushEnabled: true, iosVoipPushEnabled: true };

/**
 * The clock stands at 0, so a report of a given age was observed at minus that age. An age of -1
 * is an observation 1 ms in the future.
 */
const candidate = (fields: object, age = 0, facts = {}) => ({
  registered: true,
  presence: decodeDevicePresenceReport({ ...report, ...fields }, -age),
  ...facts,
});

// Rows sit on both sides of each limit: 44,999 ms is fresh and 45,000 is not, and a token expiring
// at 30,000 is refused while 30,001 passes.
test.each<[object, number, object, string | undefined]>([
  [{}, 44_999, {}, undefined],
  [{}, 45_000, {}, 'stale_presence'],
  [android, -1, {}, 'stale_presence'],
  [{}, 0, { registered: false }, 'unregistered'],
  [{ doNotDisturb: 'active' }, 0, {}, undefined],
  [{ doNotDisturb: 'active' }, 0, { excludeActiveDnd: true }, 'do_not_disturb'],
  [{ ...android, transport: { state: 'busy' } }, 0, {}, 'on_call'],
  [android, 7 * day - 1, {}, undefined],
  [android, 7 * day, {}, 'stale_presence'],
  [android, 0, { androidPushEnabled: false }, 'push_disabled'],
  [android, 0, { pushConfigured: false }, 'no_push_token'],
  [off('background'), 0, {}, 'background_without_push'],
  [off('background'), day, { androidPushConfirmed: true }, undefined],
  [off('call-notifications'), 0, { androidPushConfirmed: true }, 'call_notifications_off'],
  [iosSession, 0, { voiceTokenExpiresAt: 30_000 }, 'stale_presence'],
  [iosSession, 0, { voiceTokenExpiresAt: 30_001 }, undefined],
  [{ ...legacy, durablePushReady: true }, 2 * day, {}, undefined],
  [legacy, 2 * day, { voiceTokenExpiresAt: day }, 'stale_presence'],
])('%j, %i ms old, with %j: %s', (fields, age, facts, reason) => {
  // The facts go into both the candidate and the options, so one object in a row can set a field
  // of either.
  expect(unreachableReason(candidate(fields, age, facts), { ...options, ...facts })).toBe(reason);
});

test('phones ring first, and other devices at once when no phone can', () => {
  const browser = candidate({ deviceId: 'browser-1', platform: 'web' });
  // Listed out of order, so the expected result also proves the sorting by device id.
  const phones = [candidate({ deviceId: 'device-2' }), candidate({})];
  expect(selectIncomingInvitationTiers({ now: 0, candidates: [browser, ...phones] })).toEqual({
    initial: ['device-1', 'device-2'],
    fallback: ['browser-1'],
  });
  const stale = candidate({}, day);
  const reach = { now: 0, candidates: [stale, browser] };
  expect(selectIncomingInvitationTiers(reach)).toEqual({ initial: ['browser-1'], fallback: [] });
  expect(unreachableInvitationDevices(reach)).toEqual([
    { candidate: stale, reason: 'stale_presence' },
  ]);
});

test.each([{ deviceId: 'short' }, { platform: 'unknown' }])(
  'a report with %j is refused',
  (fields) => {
    // The helper itself throws, while decoding, before any reach rule runs.
    expect(() => candidate(fields)).toThrow('Invalid device presence.');
  },
);
