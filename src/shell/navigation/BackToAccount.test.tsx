/*
 * Tests when the way back to the previous account is offered, when the offer goes, and which pages
 * close as it is taken. `app` draws the component with given workspaces, while `mockCall` and
 * `mockOpen` stand for the call and the open pages and are set before a render. `mockReset` writes
 * the new pages back to `mockOpen`, where the tests read the outcome.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { SharedWorkspacesContext, type SharedWorkspaces } from '@/data';
import { SnackbarHost, ThemeProvider } from '@/ui';
import { BackToAccount } from './BackToAccount';

jest.mock('@/api', () => ({}));
jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-router', () => ({
  usePathname: () => '/inbox',
  useNavigationContainerRef: () => ({ getRootState: () => mockOpen, reset: mockReset }),
  router: { dismissTo: jest.fn() },
}));
jest.mock('expo-router/react-navigation', () => ({
  // The last route is the focused one here because the stacks of these tests are flat and end at
  // their `index`.
  findFocusedRoute: ({ routes }: typeof mockOpen) => routes.at(-1),
}));
// `withoutPages` and `holds` stay real, since they decide which pages close.
jest.mock('@/workspace', () => ({
  ...jest.requireActual('@/workspace/navigation/withoutPages'),
  ...jest.requireActual('@/workspace/handoffs/holds'),
  finishSavesBeforeMove: async () => {},
  useVizezStore: () => ({ get: () => mockPhone }),
  useVizezState: (select: (phone: object) => unknown) => select({ activeCall: mockCall }),
}));

let mockCall: object | null = null;
const home = { name: 'index' };
const conversation = (lineId: string) => ({ name: 'conversation/[number]', params: { lineId } });
const stack = (...routes: object[]) => ({ type: 'stack', index: routes.length - 1, routes });
let mockOpen = stack(home);
const mockReset = jest.fn((open: typeof mockOpen) => void (mockOpen = open));
/**
 * The personal account has `line-maya` and the shown one `line-bakery`, so only a conversation on
 * `line-bakery` has to close on the way back.
 */
const mockPhone = {
  personal: { lines: [{ id: 'line-maya' }], calls: [] },
  lines: [{ id: 'line-bakery' }],
  calls: [],
};

const personal = { id: 'a', name: 'Personal', kind: 'personal' } as const;
const bakery = { id: 'b', name: 'Bakery', kind: 'business' } as const;
const returnToPreviousAccount = jest.fn();

const atHome = { selected: personal, previousAccount: null, accountMove: null };
const moved = { selected: bakery, previousAccount: personal, accountMove: 'a>b' };

const app = (workspaces: object) => (
  <SharedWorkspacesContext
    value={{ ...workspaces, returnToPreviousAccount } as unknown as SharedWorkspaces}
  >
    <ThemeProvider>
      <SnackbarHost />
      <BackToAccount />
    </ThemeProvider>
  </SharedWorkspacesContext>
);

/**
 * The press starts an async handler. The async `act` lets its wait for the saves end before
 * anything is expected.
 */
const goBack = () =>
  act(async () => void fireEvent.press(screen.getByRole('button', { name: 'Back to Personal' })));

test('after the call that moved the app, the way back is offered once', async () => {
  mockCall = {};
  const { rerender } = render(app(moved));
  expect(screen.queryByText('Now in Bakery')).toBeNull();
  // A plain variable tells no component of its change, so the end of the call is seen only with
  // the next render.
  mockCall = null;
  rerender(app({ ...moved }));
  expect(screen.getByText('Now in Bakery')).toBeOnTheScreen();
  await goBack();
  expect(returnToPreviousAccount).toHaveBeenCalledTimes(1);
  // The move is still `a>b`, which has had its offer, so the snackbar must not come again.
  rerender(app({ ...moved }));
  expect(screen.queryByText('Now in Bakery')).toBeNull();
});

// Each row has a name, the open pages, the pages left and the calls of `dismissTo`. With
// `undefined` for the pages left, `left` falls back to `open`: nothing is taken off the stack. In
// the third row the only page can't be taken off, so `/inbox` is asked for instead.
test.each([
  ['a conversation of the account left', [home, conversation('line-bakery')], [home], []],
  [
    'it above one that was open before',
    [home, conversation('line-maya'), conversation('line-bakery')],
    [home, conversation('line-maya')],
    [],
  ],
  ['it where nothing else is open', [conversation('line-bakery')], undefined, [['/inbox']]],
  ['no conversation of before', [home, conversation('line-maya')], undefined, []],
  ['no other page', [home, { name: 'settings' }], undefined, []],
])('the way back closes %s', async (_, open, left = open, dismissed) => {
  mockOpen = stack(...open);
  // The mock is shared by all rows and would otherwise still hold the calls of the row before.
  jest.mocked(router.dismissTo).mockClear();
  render(app(moved));
  await goBack();
  expect(mockOpen).toEqual(stack(...left));
  expect(jest.mocked(router.dismissTo).mock.calls).toEqual(dismissed);
});

test('the offer goes when the owner chooses an account', () => {
  const { rerender } = render(app(moved));
  expect(screen.getByText('Now in Bakery')).toBeOnTheScreen();
  // At home `accountMove` is null, which no longer matches the move that was offered.
  rerender(app(atHome));
  expect(screen.queryByText('Now in Bakery')).toBeNull();
});
