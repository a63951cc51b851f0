/*
 * Follows one account through connecting, disconnecting and renewing, then checks how sync states
 * turn into the statuses its owner sees, and last how long a retry waits. The state functions
 * return new objects, so `connected` can serve as the starting point of many tests. Times are
 * small made-up numbers passed in by hand, which keeps every expectation exact.
 */
import {
  googleAccountDisconnectState,
  googleAccountFromGrant,
  googleAccountReconnectState,
  googleConnectAdmission,
} from './googleAccount';
import type { GoogleAccount, GoogleSyncState } from './googleAccountRecords';
import { googleAccountView } from './googleAccountView';
import { GoogleAccountId } from './googleIds';
import { googleAccountScopes, GoogleResource, googleResourceScopes } from './googleResources';
import { googleRetryDelay } from './googleRetryDelay';

const grant = {
  id: GoogleAccountId.parse('google-1'),
  ownerId: 'maya',
  subject: 'identity-1',
  email: 'maya@zandle.example',
  scopes: [...googleAccountScopes],
  now: 100,
};
const connected = googleAccountFromGrant(grant);
/**
 * Matches an error by its reason alone, whatever else it carries.
 */
const refused = (reason: string) => expect.objectContaining({ reason });

test('an owner connects up to eight accounts, each with six permissions', () => {
  // Five resources give only four permissions, since both calendar resources share one; `openid`
  // and the email permission make six.
  expect(googleAccountScopes).toHaveLength(6);
  expect(connected).toMatchObject({ generation: 1, createdAt: 100, status: 'syncing' });
  // The argument counts the accounts already connected, so 7 admits the eighth and 8 is refused.
  expect(() => googleConnectAdmission(7)).not.toThrow();
  expect(() => googleConnectAdmission(8)).toThrow(refused('conflict'));
});

test('only once disconnected an account goes to another identity, and it keeps its age', () => {
  const other = { ...grant, subject: 'identity-2', now: 300 };
  expect(() => googleAccountFromGrant({ ...other, previous: connected })).toThrow(
    refused('identity'),
  );
  const disconnected = googleAccountDisconnectState('maya', connected, 200);
  expect(disconnected).toMatchObject({
    generation: 2,
    disconnectedAt: 200,
    subject: 'deleted:google-1',
    scopes: [],
  });
  // `toBe` asks for the very same object: disconnecting again must neither raise the generation
  // nor move the time from 200 to 250.
  expect(googleAccountDisconnectState('maya', disconnected, 250)).toBe(disconnected);
  expect(() => googleAccountReconnectState('maya', disconnected)).toThrow(refused('revoked'));
  const renewed = googleAccountFromGrant({ ...other, previous: disconnected });
  // The generation goes on from the disconnected account, 2 + 1 = 3, and `createdAt` stays 100
  // although this grant came at 300.
  expect(renewed).toMatchObject({ generation: 3, createdAt: 100, subject: 'identity-2' });
  expect(renewed).not.toHaveProperty('disconnectedAt');
});

test('another owner changes nothing', () => {
  expect(() => googleAccountReconnectState('jonas', connected)).toThrow(refused('identity'));
  expect(() => googleAccountDisconnectState('jonas', connected, 1)).toThrow(refused('identity'));
});

/**
 * Without a third argument `lastSuccessAt` is undefined, and the view then leaves the field out.
 */
const state = (
  resource: GoogleResource,
  phase: GoogleSyncState['phase'],
  lastSuccessAt?: number,
): GoogleSyncState => ({
  accountId: connected.id,
  resource,
  generation: 1,
  queryVersion: 1,
  phase,
  retry: 0,
  dueAt: 0,
  lastSuccessAt,
});
const calendars = googleResourceScopes['calendar-list'];

describe('the view', () => {
  // Puts the account's status first and then one status per resource, in the order of
  // `GoogleResource.options`: calendar list, events, contacts, gmail, drive. The expected rows
  // below depend on that order.
  const shown = (
    account: Partial<GoogleAccount>,
    states: GoogleSyncState[],
    supported: readonly GoogleResource[] = GoogleResource.options,
  ) => {
    const { status, resources } = googleAccountView(
      { ...connected, ...account },
      states,
      supported,
    );
    return [status, ...resources.map((resource) => resource.status)];
  };

  // The rows fix the order of precedence: an error outranks syncing, and syncing outranks ok. With
  // no permission every resource is disabled, nothing is left to wait for, and the account is ok
  // unless it is marked as needing to reconnect.
  test.each([
    [
      'events follow a good list of calendars',
      { scopes: [calendars] },
      [state('calendar-list', 'ok')],
      ['ok', 'ok', 'ok', 'disabled', 'disabled', 'disabled'],
    ],
    [
      'one queued part',
      { scopes: [calendars] },
      [
        state('calendar-list', 'ok'),
        state('calendar-events', 'ok'),
        state('calendar-events', 'queued'),
      ],
      ['syncing', 'ok', 'syncing', 'disabled', 'disabled', 'disabled'],
    ],
    [
      'one failing part',
      {},
      [state('gmail', 'backoff')],
      ['error', 'syncing', 'syncing', 'syncing', 'error', 'syncing'],
    ],
    [
      'no permission at all',
      { scopes: [] },
      [],
      ['ok', 'disabled', 'disabled', 'disabled', 'disabled', 'disabled'],
    ],
    [
      'a lost permission',
      { scopes: [], status: 'reconnect-needed' as const },
      [],
      ['reconnect-needed', 'disabled', 'disabled', 'disabled', 'disabled', 'disabled'],
    ],
  ])('%s', (_case, account, states, expected) => {
    expect(shown(account, states)).toEqual(expected);
  });

  test('tells the oldest success, and nothing about whose identity it is', () => {
    const view = googleAccountView(
      connected,
      [state('contacts', 'ok', 90), state('contacts', 'ok', 80)],
      ['contacts'],
    );
    // Of the successes at 90 and 80 the older is told, as the resource is only as current as its
    // stalest part.
    expect(view.resources[2]).toEqual({ resource: 'contacts', status: 'ok', lastSuccessAt: 80 });
    // Gmail's permission was granted here, so this shows that missing support is checked before
    // permission.
    expect(view.resources[3]).toEqual({ resource: 'gmail', status: 'not-supported' });
    expect(view).not.toHaveProperty('subject');
    expect(view).not.toHaveProperty('ownerId');
  });
});

// The rows fit a base of 1000 ms that doubles with each failure, half of it fixed and half scaled
// by the jitter: 3 failures give 8000, and jitter 0.5 makes that 6000. Jitter above 1 adds
// nothing, the computed wait stops at one hour, and a requested wait of two days is held to one.
test.each([
  [0, 0, undefined, 500],
  [0, 1, undefined, 1000],
  [0, 2, undefined, 1000],
  [3, 0.5, undefined, 6000],
  [20, 1, undefined, 3_600_000],
  [0, 0, 2 * 86_400_000, 86_400_000],
])('after %d failures, jitter %d, asked for %s: %d ms', (failures, jitter, asked, delay) => {
  expect(googleRetryDelay(failures, jitter, asked)).toBe(delay);
});
