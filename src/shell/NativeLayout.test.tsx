import { router, useLocalSearchParams } from 'expo-router';
import { act, fireEvent, renderRouter, screen } from 'expo-router/testing-library';
import { useEffect } from 'react';
import { Linking, Text } from 'react-native';
import { isOwnersDoing } from '@/platform/secondTap';
import { showSnackbar } from '@/ui';
import { useWorkspace, type WorkspaceViewModel } from '@/workspace';

jest.mock('@/platform/splash', () => ({ keepSplash() {}, hideSplash() {} }));
// Lets its children through at once, so no test has to sign in.
jest.mock('@/features/sign-in', () => ({
  AuthGate: ({ children }: { children: unknown }) => children,
}));
// The phone stays idle: nothing is read from the device, and nothing asked of the service.
jest.mock('@/api', () => ({
  ...jest.requireActual('@/api'),
  // Read at each call, not when the mock is made, so a test can change the account before the next
  // start.
  useAuthenticatedAccount: () => mockAccount,
  // Never settles, so whatever waits for the device id goes on waiting.
  getDeviceId: () => new Promise(() => {}),
}));
jest.mock('@/workspace/sync/hydrateAccount', () => ({ hydrateAccount: () => {} }));

jest.mock('@/telemetry', () => ({
  ...jest.requireActual('@/telemetry'),
  track: (event: string, properties: object) => void mockMeasured.push([event, properties]),
  trackException: (error: unknown) => void mockMeasured.push(['exception', error]),
}));
jest.mock('@/features/call-details/presence/callDetailsNavigation', () => ({
  ...jest.requireActual('@/features/call-details/presence/callDetailsNavigation'),
  finishCallDetailsTransition: () => void mockMeasured.push('transition'),
}));
// Jest lifts these mocks above the imports. A function declaration already exists then, whereas a
// const would not; the consts above are touched only inside functions that run later.
jest.mock('@/features/threads/ConversationScreen', () => ({
  ConversationScreen: MockConversation,
}));
jest.mock('@/workspace/handoffs/OwnerAlertHandoff', () => ({ OwnerAlertHandoff: MockHandoff }));

const number = '+14155550134';
const mockAccount = { account: { id: 'a', name: 'Maya' }, serverAuthorized: false };
const mockMeasured: unknown[] = [];
/**
 * Set by MockHandoff in an effect, so it can be used only after start has rendered the app.
 */
let workspace: WorkspaceViewModel;
/**
 * While this holds an error, every conversation throws it on drawing.
 */
let failure: Error | undefined;

function MockHandoff() {
  const current = useWorkspace();
  useEffect(() => {
    workspace = current;
  }, [current]);
  return null;
}

/**
 * Prints its route parameters, so a test can tell which line and call the page was opened for.
 */
function MockConversation() {
  const { lineId, callId } = useLocalSearchParams();
  if (failure) throw failure;
  return <Text>{`Conversation on ${lineId}, call ${callId}`}</Text>;
}

const start = (initialUrl: string | null = '/inbox') =>
  renderRouter('./src/routes', { initialUrl });

const open = (lineId: string, callId?: string) =>
  act(() => workspace.bridge.conversation(number, lineId, callId));

/** Home has no heading of its own. */
const home = { name: 'Search conversations' };

const back = () => act(() => router.back());

test('a tel: link opens the inbox', async () => {
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue(`TEL:${number}`);
  start(null);
  expect(await screen.findByRole('button', home)).toBeOnTheScreen();
});

// A single step back reaches home, which shows that the second opening replaced the first page
// instead of lying on top of it.
test('a conversation is pushed, and takes its own place when it is opened for a call', () => {
  start();
  open('line_1');
  expect(screen.getByText('Conversation on line_1, call undefined')).toBeOnTheScreen();
  open('line_1', 'call_1');
  expect(screen.getByText('Conversation on line_1, call call_1')).toBeOnTheScreen();
  back();
  expect(screen.getByRole('button', home)).toBeOnTheScreen();
});

test('the arrow of a page goes back for the owner, who expects what comes', () => {
  start();
  const goesBack = (go: () => void) => {
    open('line_1');
    act(() => jest.advanceTimersByTime(100));
    act(go);
    expect(screen.getByRole('button', home)).toBeOnTheScreen();
    // Read right after the move, while it still tells who caused this one.
    return isOwnersDoing();
  };
  // The last native screen in the tree is the front one; its header event stands for a tap on the
  // system's back arrow.
  const arrow = () => {
    const front = screen.UNSAFE_root.findAll(({ type }) => String(type) === 'RNSScreen').at(-1);
    fireEvent(front!, 'headerBackButtonClicked');
  };
  expect([goesBack(arrow), goesBack(() => router.back())]).toEqual([true, false]);
});

test('a conversation beneath call details comes back; beneath another page a new one opens', () => {
  start();
  open('line_1');
  act(() => router.push('/call-details/call_1'));
  open('line_1', 'call_1');
  expect(screen.getByText('Conversation on line_1, call call_1')).toBeOnTheScreen();
  act(() => router.push('/contact/c_1'));
  open('line_1', 'call_2');
  expect(screen.getByText('Conversation on line_1, call call_2')).toBeOnTheScreen();
  // The stack is now home, conversation for call_1, contact, conversation for call_2. The call
  // details are gone, so three steps back pass the contact and the first conversation and end at
  // home.
  back();
  expect(screen.getByLabelText('Loading contact')).toBeOnTheScreen();
  back();
  back();
  expect(screen.getByRole('button', home)).toBeOnTheScreen();
});

test('a sheet goes with the screen it was opened on, and stays when it came with a new one', () => {
  start();
  act(() => workspace.open('dial'));
  expect(screen.getByRole('heading', { name: 'Dial a number' })).toBeOnTheScreen();
  act(() => jest.runOnlyPendingTimers());
  act(() => router.push('/settings'));
  expect(screen.queryByRole('heading', { name: 'Dial a number' })).toBeNull();
  // Both happen in one act, so the sheet arrives together with the new page and must outlive the
  // change of screen.
  act(() => {
    router.push('/numbers');
    workspace.open('message');
  });
  act(() => jest.runOnlyPendingTimers());
  expect(screen.getAllByRole('heading', { name: 'New message' })).not.toHaveLength(0);
});

test('notices end with the account they are for, and one that came late waits for it', () => {
  const sees = (message: string | RegExp) => screen.queryByText(message) !== null;
  const undo = { label: 'Undo', onPress() {} };
  start();
  act(() => showSnackbar({ message: 'Elena removed.', action: undo }));
  expect(sees('Elena removed.')).toBe(true);
  screen.unmount();
  // Shown while no app is mounted; it has to wait for the next start with the same account.
  showSnackbar({ message: 'Could not sign out.' });
  start();
  expect([sees('Elena removed.'), sees('Could not sign out.')]).toEqual([false, true]);

  screen.unmount();
  showSnackbar({ message: 'Could not save.', action: undo });
  // The account changes before the next start, so neither notice may appear. It stays changed for
  // the tests below.
  mockAccount.account = { id: 'b', name: 'Jonas' };
  start();
  expect(sees(/^Could not/)).toBe(false);
});

test('the call details hear of every finished transition of the root stack', () => {
  start();
  // Emptied in place, because the mocks hold on to this very array.
  mockMeasured.length = 0;
  const [rootStack] = screen.UNSAFE_root.findAll(({ type }) => String(type) === 'RNSScreenStack');
  fireEvent(rootStack!, 'finishTransitioning');
  expect(mockMeasured).toEqual(['transition']);
});

test('screens are measured by their pattern, never by what they show', () => {
  start();
  mockMeasured.length = 0;
  open('line_1');
  expect(mockMeasured).toEqual([
    ['vizez_screen_viewed', { screen: '(tabs)/inbox/conversation/[number]' }],
  ]);
});

test('an app that fails to draw says so, tells of it once, and starts over when asked', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  start();
  mockMeasured.length = 0;
  failure = new Error('No such call');
  open('line_1');
  expect(screen.getByRole('heading', { name: 'Something went wrong' })).toBeOnTheScreen();
  // Cleared before the press, so that the next draw can succeed.
  failure = undefined;
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  // The entry waits for a workspace, which this idle phone never gets.
  expect(screen.getByLabelText('Loading your phone')).toBeOnTheScreen();
  // Screen views are filtered out; what remains must be exactly one report.
  expect(mockMeasured.filter((entry) => (entry as string[])[0] === 'exception')).toEqual([
    ['exception', new Error('No such call')],
  ]);
});

test('a page that cannot be drawn is not the one that the app begins with again', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  failure = new Error('Not this page');
  start(`/conversation/${encodeURIComponent(number)}`);
  // The failure is still set: had the app begun at the conversation again, it would throw again
  // and the loading label would never show.
  fireEvent.press(screen.getByRole('button', { name: 'Try again' }));
  expect(screen.getByLabelText('Loading your phone')).toBeOnTheScreen();
  failure = undefined;
});
