/*
 * Opens the app's real routes as a signed-in account would see them and watches that no page falls
 * back to "Something went wrong". The mocks replace the sign-in gate, the account and the
 * hydration, and `mockHydrate` puts `mockWorkspace` into the state as if it came from the cache. A
 * test that needs other records therefore sets `mockWorkspace` before it renders.
 */
import { router } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import type { WorkspaceSnapshot } from '@/domain';
import { ben, contact, ana, playable, record, text, work } from '@/presentation/records.fixture';
import type { SyncContext } from '@/workspace/sync/syncContext';
import { oddWorkspaces } from './oddRecords.fixture';

// The browser's tests draw the twins of `platform`. This draws the same screens as a phone has them.

jest.mock('@/platform/splash', () => ({ keepSplash() {}, hideSplash() {} }));
jest.mock('@/features/sign-in', () => ({
  AuthGate: ({ children }: { children: unknown }) => children,
}));
jest.mock('@/api', () => ({
  ...jest.requireActual('@/api'),
  // Jest lifts `jest.mock` above the constants, so `mockAccount` may only be read inside the
  // function, when a component asks. The prefix `mock` is what lets the factory name an outer
  // variable.
  useAuthenticatedAccount: () => mockAccount,
  // A promise that doesn't settle holds back whatever waits for the device id, and the one below
  // does so for the headers.
  getDeviceId: () => new Promise(() => {}),
  authenticatedRequestHeaders: () => new Promise(() => {}),
}));
jest.mock('@/workspace/sync/hydrateAccount', () => ({
  hydrateAccount: (context: SyncContext) => mockHydrate(context),
}));

const mockAccount = { account: { id: 'a', name: 'Maya' }, serverAuthorized: false };
const line = { ...work, voice: true, sms: true, inbound: true };
const saved: WorkspaceSnapshot = {
  lines: [line],
  contacts: [contact('Ana Ruiz', { vizezNumber: ana })],
  calls: [
    record({ summary: 'About the keys', recording: playable }),
    record({ id: 'missed', status: 'no-answer' }),
    record({ id: 'live', status: 'in-progress', createdAt: Date.now() }),
  ],
  messages: [
    text({ text: 'See www.example.com', media: [{ url: '/v1/a', contentType: 'image/png' }] }),
    text({ id: 'failed', incoming: false, status: 'failed', text: 'Thanks' }),
    text({ id: 'other', peer: ben, text: 'Who has the keys?' }),
  ],
};

let mockWorkspace = saved;

function mockHydrate({ accountId, session, setters }: SyncContext) {
  setters.change({
    data: mockWorkspace,
    selectedLineId: line.id,
    loading: false,
    hydrationState: 'cached',
  });
  // The session learns whose data this is only after the data has been set.
  session.setHydratedAccountId(accountId);
}

async function openHome() {
  renderRouter('./src/routes', { initialUrl: '/inbox' });
  // The phone's accessibility settings answer a moment later.
  await act(async () => {});
}

const button = (name: string | RegExp) => screen.getByRole('button', { name });

test('a row of Home opens its conversation, where a failed text goes back into the field', async () => {
  await openHome();
  fireEvent.press(button('Open conversation with Ana Ruiz, unread'));
  expect(await screen.findByText('About the keys')).toBeOnTheScreen();
  fireEvent.press(button('Edit failed message: Not sent'));
  expect(screen.getByLabelText('Reply to Ana Ruiz')).toHaveDisplayValue('Thanks');
});

test('the search finds calls and texts', async () => {
  await openHome();
  fireEvent.press(button('Search conversations'));
  fireEvent.changeText(await screen.findByPlaceholderText('Search'), 'keys');
  // "keys" stands in the summary of a call and in Ben's text, so both headings have something
  // beneath them.
  for (const name of ['Calls & transcripts', 'Messages']) {
    expect(screen.getByRole('heading', { name })).toBeOnTheScreen();
  }
});

// The inner array makes the whole workspace one argument. `%#` is the index of the round, which is
// also that of the call's fault: round 2 has the call without a destination.
test.each(oddWorkspaces.map((workspace) => [workspace]))(
  'odd records take no page down, round %#',
  async (workspace) => {
    mockWorkspace = workspace;
    await openHome();
    const conversation = `/conversation/${encodeURIComponent(ana)}?lineId=${line.id}`;
    for (const path of ['/inbox', '/search', conversation, '/call-details/call-1']) {
      act(() => router.replace(path));
      if (path === '/search') {
        fireEvent.changeText(screen.getByPlaceholderText('Search'), 'keys');
        // The sound message "About the keys" is in every round, so the search has a text to find
        // whatever the odd records do.
        expect(await screen.findByRole('heading', { name: 'Messages' })).toBeOnTheScreen();
      }
      await act(async () => {});
      // The path is compared along with the result so that a failure names the page.
      expect([path, screen.queryByText('Something went wrong')]).toEqual([path, null]);
    }
  },
);

test.each(['/forward-off', '/redirect-setup', '/lines/a', '/rules', '/onboarding/claim'])(
  'a link that names a parameter twice opens %s',
  async (path) => {
    // The rounds above leave their last odd workspace in this variable.
    mockWorkspace = saved;
    // Makes `number=a&number=b`, then the same for the other names. A name given twice reaches the
    // page as an array instead of a string.
    const twice = ['number', 'lineId', 'line', 'id'].map((name) => `${name}=a&${name}=b`);
    renderRouter('./src/routes', { initialUrl: `${path}?${twice.join('&')}` });
    await act(async () => {});
    expect(screen.queryByText('Something went wrong')).toBeNull();
  },
);
