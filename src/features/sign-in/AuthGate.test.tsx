import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { Text } from 'react-native';
import { Pressable } from '@/platform/pressable';
import { simulatedPhone } from '@/platform/simulated/phone';
import { ThemeProvider } from '@/ui';
import { AuthGate } from './AuthGate';
import {
  type AuthenticatedAccount,
  useAuthenticatedAccount,
} from '@/api/auth/authenticatedAccount';
import { authClient, service } from './gate/authClient.fixture';
import { callCapability } from '@/api/callCapability';
import { sessionUnauthorized } from '@/api/sessionUnauthorized';

/**
 * Account ids passed to `forgetAccount`, in order. An empty list means that no account's data was
 * dropped.
 */
const wiped: string[] = [];
// The storage global is set before the web module is loaded, so that module finds it in place.
jest.mock('@/platform/keyValueStorage', () => {
  const { memoryStorage } = jest.requireActual('@/platform/browserStorage.fixture');
  globalThis.localStorage = memoryStorage();
  return jest.requireActual('@/platform/keyValueStorage.web');
});
jest.mock('@/platform/network', () => jest.requireActual('@/platform/network.web'));
jest.mock('@/platform/secureStorage', () => jest.requireActual('@/platform/secureStorage.web'));
jest.mock('@/platform/splash', () => ({ keepSplash() {}, hideSplash() {} }));
jest.mock('@/api/auth/authClient', () => jest.requireActual('./gate/authClient.fixture'));
// The other session rules stay real. The delay is read at each call, so a test can change it
// midway.
jest.mock('@/api/auth/sessionRules', () => ({
  ...jest.requireActual('@/api/auth/sessionRules'),
  sessionRetryDelay: () => mockRetryMs,
}));
/**
 * Far longer than the 20 ms of `settle`, so a recovery seen within a test didn't wait for this
 * delay.
 */
let mockRetryMs = 5000;
let mockIssued: Promise<unknown>;
jest.mock('@/api/fetchUnknown', () => ({ fetchUnknown: () => mockIssued }));
jest.mock('./screens', () => ({ VizezSignIn: MockSignIn }));

const maya = { id: 'maya', name: 'Maya' };
const jonas = { id: 'jonas', name: 'Jonas' };

/**
 * Signs in as Jonas in the order the gate relies on: the credential is stored and the service
 * knows him before `onAuthenticated` is called.
 */
function MockSignIn({ onAuthenticated }: { onAuthenticated: () => Promise<void> }) {
  const enter = () => {
    service.storeCredential('jonas')();
    service.answers(jonas);
    void onAuthenticated();
  };
  return (
    <Pressable role="button" onPress={enter}>
      <Text>Sign in as Jonas</Text>
    </Pressable>
  );
}

const mounted = jest.fn();
let shown: AuthenticatedAccount;

function Phone() {
  const value = useAuthenticatedAccount();
  // Counts mounts, not renders, so a screen that was torn down and built again shows up in the
  // count.
  useEffect(mounted, []);
  useEffect(() => {
    shown = value;
  }, [value]);
  return <Text>{`${value.account.name}'s phone`}</Text>;
}

const show = () =>
  render(
    <ThemeProvider>
      <AuthGate forgetAccount={async (accountId) => void wiped.push(accountId)}>
        <Phone />
      </AuthGate>
    </ThemeProvider>,
  );

/** Lets whatever is under way come to its end. */
const settle = () => act(() => new Promise((resolve) => setTimeout(resolve, 20)));
const phone = (name: string) => screen.queryByText(`${name}'s phone`);

beforeEach(async () => {
  // Storage outlives a test, so what the last one remembered is removed before the gate mounts.
  for (const key of Object.keys(localStorage)) localStorage.removeItem(key);
  wiped.length = 0;
  service.begin();
  service.storeCredential('maya')();
  service.answers(maya);
  show();
  await act(authClient.session.refetch);
  await settle();
  // The sign-in above has mounted the probe, so counts in the tests start from zero.
  mounted.mockClear();
});

test('another check changes nothing for the screens', async () => {
  const before = shown;
  expect(before).toMatchObject({ account: maya, serverAuthorized: true });
  expect(before.personalDisplayPermit?.isCurrent()).toBe(true);
  await act(authClient.session.refetch);
  await settle();
  // Compared by identity: an equal but new permit would fail here.
  expect(shown.personalDisplayPermit).toBe(before.personalDisplayPermit);
  expect([phone('Maya') !== null, mounted.mock.calls.length]).toEqual([true, 0]);
});

test('nothing of the account is on screen while its credential is replaced', async () => {
  const { personalDisplayPermit } = shown;
  // `storeCredential` begins the replacement and returns the function that ends it. Holding that
  // back keeps the gate in between.
  let end = () => {};
  act(() => {
    end = service.storeCredential('maya');
  });
  expect([phone('Maya'), personalDisplayPermit?.isCurrent()]).toEqual([null, false]);
  act(() => end());
  await settle();
  expect(phone('Maya')).toBeVisible();
  expect(shown.personalDisplayPermit?.epoch).toBeGreaterThan(personalDisplayPermit!.epoch);
});

test('a credential that nobody announced is looked into', async () => {
  service.answers(jonas);
  // The delay is zero just while the credential changes, so a check scheduled then comes within
  // `settle`.
  mockRetryMs = 0;
  act(() => service.storeCredential('jonas')());
  mockRetryMs = 5000;
  expect(phone('Maya')).toBeNull();
  await settle();
  expect(phone('Jonas')).toBeVisible();
  expect(wiped).toEqual(['maya']);
});

test('back in reach is back in service at once', async () => {
  service.isDown();
  simulatedPhone.network.set('NONE');
  await act(authClient.session.refetch);
  expect(shown).toMatchObject({ account: maya, serverAuthorized: false });
  service.answers(maya);
  // Only the network changes here. No refetch is called, so the gate has to react to the
  // connection itself.
  act(() => simulatedPhone.network.set('WIFI'));
  await settle();
  expect(shown.serverAuthorized).toBe(true);
});

test('a call may begin before the first check has an answer', async () => {
  // Starts over without giving the service an answer, so the probe mounts from what the device has
  // kept.
  screen.unmount();
  service.begin();
  show();
  await settle();
  expect(mounted).toHaveBeenCalled();
  let issue = () => {};
  // The token is held back until a check has run, so the pending request has to survive that
  // check.
  mockIssued = new Promise((resolve) => {
    issue = () => resolve({ token: 'token', expiresAt: Date.now() + 60_000 });
  });
  const permission = callCapability.get('phone');
  await act(authClient.session.refetch);
  await settle();
  issue();
  await expect(permission).resolves.toMatchObject({ token: 'token' });
});

test('one refused request changes nothing while the session is good', async () => {
  const before = shown;
  act(sessionUnauthorized);
  await settle();
  expect([shown, before.personalDisplayPermit?.isCurrent()]).toEqual([before, true]);
  expect([mounted.mock.calls.length, wiped]).toEqual([0, []]);
});

test('a refused request ends a session that is over, once the service can say so', async () => {
  service.isDown();
  act(sessionUnauthorized);
  await settle();
  // With the service down, a refusal proves nothing about the session: Maya stays on screen
  // without server authority, and nothing is wiped.
  expect([phone('Maya') !== null, shown.serverAuthorized, wiped]).toEqual([true, false, []]);
  // Now the service says that there is no session, which is what ends the account.
  service.answers(null);
  act(sessionUnauthorized);
  await settle();
  expect(wiped).toEqual(['maya']);
  fireEvent.press(screen.getByRole('button', { name: 'Sign in as Jonas' }));
  await settle();
  expect(phone('Jonas')).toBeVisible();
});

test('a sign-out that fails brings the account back, without a network too', async () => {
  service.isDown();
  jest.spyOn(authClient, 'signOut').mockRejectedValueOnce(new TypeError('Failed to fetch'));
  let failure: unknown;
  // The rejection is kept for the comparison below. Since `act` isn't awaited, the next line sees
  // the screen before the failure arrives.
  act(() => void shown.signOut().catch((error) => (failure = error)));
  expect(phone('Maya')).toBeNull();
  await settle();
  expect(phone('Maya')).toBeVisible();
  // The caller gets the error, and the data of the account that came back is untouched.
  expect([failure, wiped]).toEqual([new TypeError('Failed to fetch'), []]);
});

test('a sign-out ends with nobody here', async () => {
  service.answers(null);
  act(() => void shown.signOut());
  await settle();
  expect(screen.getByRole('button', { name: 'Sign in as Jonas' })).toBeVisible();
  expect(wiped).toEqual(['maya']);
});
