/*
 * Tests the frame around a sheet: closing, errors, title and shortlist. SheetHost and SheetPanel
 * are real, while the content, the workspace and the number selection are replaced. `showSheet`
 * fills `mockWorkspace` and renders; the replaced hooks read that variable and `mockSelection` on
 * each call, so a test sets the selection before rendering and can alter both before a rerender.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import type { WorkspaceViewModel } from '@/workspace';
import { ThemeProvider } from '@/ui';
import { SheetHost } from './SheetHost';

jest.mock(
  'react-native-safe-area-context',
  () => require('react-native-safe-area-context/jest/mock').default,
);
jest.mock('expo-router', () => ({ usePathname: () => '/inbox', useIsFocused: () => true }));
// The content is left empty, so whatever a test finds on the screen comes from the host, the panel
// or the dock.
jest.mock('./SheetContent', () => ({ SheetContent: () => null }));
// Jest lifts these factories above the variables below. That works because the variables are read
// inside functions, at render, and because their names begin with "mock", which Jest demands of
// outside variables.
jest.mock('@/workspace', () => ({
  useWorkspaceActions: () => mockWorkspace,
  useWorkspaceSelector: (select: (workspace: object) => unknown) => select(mockWorkspace),
  useWorkspaceShallow: (select: (workspace: object) => unknown) => select(mockWorkspace),
}));
// The host reads `reviewQuote` from the top level while the content and the dock get
// `numberSelection`, so the one object serves as both.
jest.mock('@/features/numbers/sheet/useNumberSheetSelection', () => ({
  useNumberSheetSelection: () => ({ ...mockSelection, numberSelection: mockSelection }),
}));
jest.mock('@/features/numbers/sheet/NumberShortlistDock', () => ({
  NumberShortlistDock: () => mockShortlist,
}));

const mockShortlist = <Text>Shortlist</Text>;
const close = jest.fn();
const dial = { sheet: 'dial', sheetTitle: 'Dial a number' } as const;
const numbers = { sheet: 'number', sheetTitle: 'Add a number' } as const;
let mockWorkspace: object;
let mockSelection: { reviewQuote?: object } = {};

function showSheet(workspace: Partial<Record<keyof WorkspaceViewModel, unknown>>) {
  // The defaults describe a workspace with no error and an empty shortlist. The given fields are
  // spread last and replace them.
  mockWorkspace = {
    sheetScroll: { current: null },
    setSheetScroll: () => {},
    formError: null,
    vizez: { activeCall: null },
    numberDraft: { shortlist: [] },
    close,
    ...workspace,
  };
  render(<SheetHost />, { wrapper: ThemeProvider });
}

beforeEach(() => {
  close.mockClear();
  mockSelection = {};
});

test('a sheet closes by its button, beside it and by the system', () => {
  showSheet(dial);
  fireEvent.press(screen.getByRole('button', { name: 'Close dialog' }));
  fireEvent.press(screen.getByRole('button', { name: 'Dismiss dialog backdrop' }));
  // React Native calls `onRequestClose` for the system's own way out, such as the back button on
  // Android.
  fireEvent(screen.getByLabelText('Dial a number'), 'requestClose');
  expect(close).toHaveBeenCalledTimes(3);
});

test('a failure is told at the end of the sheet, which moves there', () => {
  const scrollToEnd = jest.fn();
  showSheet({
    ...dial,
    formError: 'End your current call first.',
    sheetScroll: { current: { scrollToEnd } },
  });
  const alert = screen.getByRole('alert');
  expect(alert).toHaveTextContent('End your current call first.');
  // Nothing is laid out in a test, so the layout event that makes the error scroll is sent by
  // hand.
  fireEvent(alert, 'layout');
  expect(scrollToEnd).toHaveBeenCalled();
});

test('the number sheet keeps its shortlist in sight, and tells its own failures', () => {
  // Both halves matter: with two numbers listed the dock shows, and although `formError` is set
  // the panel adds no alert of its own.
  showSheet({ ...numbers, formError: 'No.', numberDraft: { shortlist: [1, 2] } });
  expect(screen.getByText('Shortlist')).toBeOnTheScreen();
  expect(screen.queryByRole('alert')).toBeNull();
});

test('a quote under review takes the number sheet over', () => {
  mockSelection = { reviewQuote: {} };
  showSheet({ ...numbers, numberDraft: { shortlist: [1, 2] } });
  expect(screen.getByRole('heading', { name: 'Review number' })).toBeOnTheScreen();
  expect(screen.queryByText('Shortlist')).toBeNull();

  // It stays while the sheet slides away.
  mockSelection = {};
  // Clearing the sheet and the quote together is the hard case: the title would fall back to "Add
  // a number" and the dock could return if the host didn't hold on to the last values.
  Object.assign(mockWorkspace, { sheet: null });
  screen.rerender(<SheetHost />);
  // A leaving sheet is hidden from accessibility, and the queries skip such elements unless told
  // otherwise.
  const leaving = { includeHiddenElements: true };
  expect(screen.getByText('Review number', leaving)).toBeOnTheScreen();
  expect(screen.queryByText('Shortlist', leaving)).toBeNull();
});
