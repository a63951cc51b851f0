import { fireEvent, render, screen } from '@testing-library/react-native';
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
  usePathname: () => mockPath,
  router: { dismissTo: jest.fn() },
}));
jest.mock('@/workspace', () => ({
  ...jest.requireActual('@/workspace/navigation/conversationNavigation'),
  useVizezState: (select: (phone: object) => unknown) => select({ activeCall: mockCall }),
}));

let mockCall: object | null = null;
let mockPath = '/inbox';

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

test('after the call that moved the app, the way back is offered once', () => {
  mockCall = {};
  const { rerender } = render(app(moved));
  expect(screen.queryByText('Now in Bakery')).toBeNull();
  mockCall = null;
  rerender(app({ ...moved }));
  expect(screen.getByText('Now in Bakery')).toBeOnTheScreen();
  fireEvent.press(screen.getByRole('button', { name: 'Back to Personal' }));
  expect(returnToPreviousAccount).toHaveBeenCalledTimes(1);
  rerender(app({ ...moved }));
  expect(screen.queryByText('Now in Bakery')).toBeNull();
});

test.each([
  ['/conversation/%2B12025550136', [['/inbox']]],
  ['/settings', []],
])('the way back from %s closes %j', (path, closed) => {
  mockPath = path;
  jest.mocked(router.dismissTo).mockClear();
  render(app(moved));
  fireEvent.press(screen.getByRole('button', { name: 'Back to Personal' }));
  expect(jest.mocked(router.dismissTo).mock.calls).toEqual(closed);
});

test('the offer goes when the owner chooses an account', () => {
  const { rerender } = render(app(moved));
  expect(screen.getByText('Now in Bakery')).toBeOnTheScreen();
  rerender(app(atHome));
  expect(screen.queryByText('Now in Bakery')).toBeNull();
});
