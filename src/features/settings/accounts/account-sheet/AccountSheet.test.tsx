/*
 * Draws the account sheet with its workspace, links, clipboard and key requests replaced, and
 * checks signing out, linking, API keys and policy links. `showSheet` sets the state that the
 * replaced selectors read, and the tests then press buttons by name. The shared `mockActions`
 * record what the sheet reports, and their calls are cleared after each test.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { linkSocialProvider } from '@/features/sign-in';
import { showAlert } from '@/platform/alert';
import { writeClipboard } from '@/platform/clipboard';
import { shareText } from '@/platform/share';
import { ThemeProvider } from '@/ui';
import { AccountSheet } from './AccountSheet';

jest.mock('expo-router', () => ({ router: { push: jest.fn() } }));
jest.mock('@/platform/alert', () => ({ showAlert: jest.fn() }));
jest.mock('@/platform/clipboard', () => ({ writeClipboard: jest.fn() }));
jest.mock('@/platform/share', () => ({ shareText: jest.fn(async () => {}) }));
// Opening any address fails here, which is what the last test needs.
jest.mock('@/platform/links', () => ({ openAddress: () => Promise.reject(new Error('No app')) }));
jest.mock('@/features/sections', () => ({}));
// The provider list stays real so that the button labels are the app's own, while the sign-in
// itself is replaced.
jest.mock('@/features/sign-in', () => ({
  ...jest.requireActual('@/features/sign-in/social/socialProviders'),
  useSocialProviders: () => ({ google: true }),
  linkSocialProvider: jest.fn(),
  socialSignInCancelled: (error: unknown) => error === 'closed',
}));
// Selectors run against the plain object in `mockVizez`, and `personalOf` returns it unchanged, so
// `account` is read straight from what `showSheet` put there.
jest.mock('@/workspace', () => ({
  personalOf: (vizez: object) => vizez,
  useVizezShallow: (select: (vizez: object) => unknown) => select(mockVizez),
  useVizezActions: () => mockActions,
  useWorkspaceActions: () => mockActions,
  useWorkspaceSelector: () => false,
  usePageError: jest.requireActual('react').useState,
}));
// A small key store in memory: creating fills `mockKeys`, revoking empties it, and loading returns
// what is there. The full key is in the answer to creating but not in the list, so a later load
// can't show it.
jest.mock('../api-keys/apiKeyRequests', () => ({
  loadApiKeys: async () => mockKeys,
  revokeApiKey: async () => void (mockKeys = []),
  async createApiKey(body: object) {
    mockKeys = [{ ...body, keyId: 'one', prefix: 'zandle_one' }];
    return { ...mockKeys[0], key: 'zandle_one_secret' };
  },
}));

/**
 * Jest lifts `jest.mock` calls above these declarations and lets their factories name outer
 * variables that begin with `mock`. The factories read them inside functions, so they have their
 * values by the time the sheet is drawn.
 */
let mockKeys: object[] = [];
let mockVizez: object;
const mockActions = {
  signOut: jest.fn(),
  signOutOtherDevices: jest.fn(),
  close: jest.fn(),
  setBusy: jest.fn(),
  setNotice: jest.fn(),
  setFormError: jest.fn(),
};

async function showSheet(vizez = {}) {
  const account = { name: 'Maya', vizezNumber: '+12025550191' };
  mockVizez = { account, ownerAvailability: {}, nativeStatus: '', ...vizez };
  render(<AccountSheet />, { wrapper: ThemeProvider });
  // Lets the loading of the keys settle before a test looks at the sheet.
  await act(async () => {});
}

const button = (name: string) => screen.getByRole('button', { name });
const press = (name: string) => act(async () => fireEvent.press(button(name)));

afterEach(() => jest.clearAllMocks());

test('during a call nothing can be linked or signed out', async () => {
  await showSheet({ activeCall: {} });
  for (const name of ['Link Google sign-in', 'Sign out other devices', 'Sign out']) {
    expect(button(name)).toBeDisabled();
  }
  expect(screen.getByText('End your current call before signing out.')).toBeOnTheScreen();
});

test('a closed sign-in page is no failure; a failed sign-out is, and keeps the sheet', async () => {
  await showSheet();
  // 'closed' is the one error that the replaced `socialSignInCancelled` accepts, so this rejection
  // has to pass without a message.
  jest.mocked(linkSocialProvider).mockRejectedValueOnce('closed');
  await press('Link Google sign-in');
  // The error is an empty object, so the sheet has no message to take from it and must use its own
  // words.
  mockActions.signOut.mockRejectedValueOnce({});
  await press('Sign out');
  // The whole list of calls is compared: a single entry shows that the closed sign-in page
  // reported nothing.
  expect(mockActions.setFormError.mock.calls).toEqual([
    ["Couldn't sign out. Try again in a moment."],
  ]);
  expect(mockActions.setNotice).not.toHaveBeenCalled();
  expect(mockActions.setBusy).toHaveBeenLastCalledWith(false);
  expect(mockActions.close).not.toHaveBeenCalled();
  // The rejection was for one call, so this second press succeeds and closes the sheet.
  await press('Sign out');
  expect(mockActions.close).toHaveBeenCalled();
});

test('a new key says "Copied" only once it is, and is revoked after a question', async () => {
  await showSheet();
  await press('Create API key');
  fireEvent.changeText(screen.getByLabelText('API key name'), 'Agent');
  await press('Create key');
  // With the clipboard failing once, the first press falls back to sharing, and the button keeps
  // its label so that it can be pressed again.
  jest.mocked(writeClipboard).mockRejectedValueOnce(new Error('No clipboard'));
  await press('Copy or share key');
  expect(shareText).toHaveBeenCalledWith('zandle_one_secret');
  await press('Copy or share key');
  expect(writeClipboard).toHaveBeenLastCalledWith('zandle_one_secret', true);
  expect(button('Copied')).toBeOnTheScreen();
  await press('Done');
  // 'Done' takes the full key off the screen.
  expect(screen.queryByText('zandle_one_secret')).toBeNull();

  expect(screen.getByText(/leaves your 1 active API key working/)).toBeOnTheScreen();
  await press('Revoke Agent');
  // The first press asks and the second, with 'now' in its label, revokes.
  await press('Revoke Agent now');
  expect(screen.queryByText('Agent')).toBeNull();
});

test('a page that nothing can open is shown by its address', async () => {
  await showSheet();
  await act(async () => fireEvent.press(screen.getByRole('link', { name: 'Privacy policy' })));
  // Since no app opens the link, the alert has to spell out the address for the person to enter in
  // a browser.
  expect(jest.mocked(showAlert).mock.lastCall?.[0].message).toMatch(/browser:\nhttps:.*\/privacy$/);
});
