import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { ExpoRoot, router } from 'expo-router';
import { requireContext } from 'expo-router/internal/testing';
import { resolve } from 'node:path';
import { AppState } from 'react-native';
import { startSandbox, type RunningSandbox } from '../../e2e/sandboxProcess';
import * as mockLibraries from '../../jest/phone/libraries';
import { people } from '../../sandbox/people';
import { routePaths } from '../../scripts/sceneList';

// The app as a phone runs it: its own platform files, no native phone module, and a real service.

jest.mock('expo/fetch', () => ({ fetch: mockLibraries.phoneFetch }));
jest.mock('expo-audio', () => mockLibraries.audio);
jest.mock('expo-crypto', () => mockLibraries.crypto);
jest.mock('expo-network', () => mockLibraries.network);
jest.mock('expo-secure-store', () => mockLibraries.secureStore);
jest.mock('expo-splash-screen');
jest.mock('expo-sqlite', () => mockLibraries.sqlite);
jest.mock('expo-sqlite/kv-store', () => ({ Storage: mockLibraries.keyValues }));
jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
// Names the file with its extension, so that this one is loaded and not a variant for some
// platform.
jest.mock('@/platform/display', () => jest.requireActual('../platform/display.ts'));
// The address is worked out when this module is first loaded. That must come after `beforeAll` has
// started the sandbox, or `mockSandbox` would still be undefined.
jest.mock('@/platform/serviceAddress', () => ({ serviceAddress: `${mockSandbox.url}/vizez-api` }));

const [maya] = people;
/**
 * Answers come from a running service, so the usual wait of Testing Library would be too short.
 */
const patiently = { timeout: 15_000 };
let mockSandbox: RunningSandbox;

beforeAll(async () => {
  mockSandbox = await startSandbox();
}, 60_000);
afterAll(() => mockSandbox.stop());

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }, patiently));

const open = (path: string) => act(async () => router.navigate(path));
/**
 * Going back with no history is skipped, since some paths may leave nothing to go back to.
 */
const goBack = () => act(async () => void (router.canGoBack() && router.back()));

async function signIn() {
  await press('Use mobile number');
  fireEvent.changeText(await screen.findByLabelText('Vuvov number'), maya.vizezNumber);
  await press('Send code');
  const field = await screen.findByLabelText('One-time code', {}, patiently);
  // The app has put the phone's own in its place, which has no network behind it here.
  globalThis.fetch = mockLibraries.nodeFetch;
  // The code is asked of the sandbox itself, in place of a text message. This needs a working
  // `fetch`, hence the swap just before.
  fireEvent.changeText(field, await mockSandbox.code(maya.vizezNumber));
  // Conversations in the list are the sign that signing in is over; the screens below need the
  // session.
  await screen.findAllByRole('button', { name: /^Open conversation with/ }, patiently);
}

test('the owner signs in, opens every screen, sends a text and is told why a call fails', async () => {
  // The spy watches without silencing, so messages still appear in the output. It is set before
  // the first render to catch errors from there on.
  const errors = jest.spyOn(console, 'error');
  Object.assign(AppState, { currentState: 'active' });
  // Has to be set before the routes are rendered, so that they load at once and not lazily.
  process.env.EXPO_ROUTER_IMPORT_MODE = 'sync';
  render(<ExpoRoot context={requireContext(resolve('src/routes'))} location="/inbox" />);
  await signIn();

  // The not-found page is left out because its text is what the check below looks for.
  for (const path of routePaths().filter((route) => route !== '/+not-found')) {
    await open(path);
    // What a screen asks of the service as it opens is drawn too.
    await act(mockLibraries.answersArrived);
    // The path is part of the compared value, so a failure says which screen it was.
    expect([path, screen.queryByText(/^(Something went wrong|This page isn't here)/)]).toEqual([
      path,
      null,
    ]);
    await goBack();
  }

  // The plus sign of the number is written as %2B, since it stands inside an address.
  await open('/conversation/%2B12025550119?lineId=line-maya');
  fireEvent.changeText(screen.getByLabelText(/^Reply to/), 'See you at six');
  await press('Send reply');
  // An emptied field shows that the reply was taken; the text must then turn up in the
  // conversation.
  await waitFor(() => expect(screen.getByLabelText(/^Reply to/)).toHaveDisplayValue(''), patiently);
  await screen.findAllByText('See you at six', {}, patiently);
  expect(screen.queryByText('On-device saving unavailable')).toBeNull();

  // There is no native calling module here, so the call can't start, and the owner has to be told
  // the reason on the screen.
  await press('Call');
  await screen.findAllByText(
    'Install the latest native Zandle build for room calling.',
    {},
    patiently,
  );
  expect(errors).not.toHaveBeenCalled();
}, 300_000);
