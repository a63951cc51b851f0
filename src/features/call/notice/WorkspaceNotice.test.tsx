/*
 * Renders the notice with a mocked workspace and checks that its words show and that the close
 * button dismisses it.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { ThemeProvider } from '@/ui';
import { WorkspaceNotice } from './WorkspaceNotice';

/**
 * Jest lifts `jest.mock` above the imports and lets its factory use outer variables whose names
 * begin with "mock".
 */
const mockDismiss = jest.fn();
const mockWorkspace = { visibleNotice: 'Calls may fail today.', microphoneRefusal: null };

jest.mock('@/workspace', () => ({
  // Undefined means no call cleanup, which would take the notice's place.
  useVizezState: () => undefined,
  useVizezActions: () => ({}),
  useWorkspaceActions: () => ({ dismissNotice: mockDismiss }),
  useWorkspaceSelector: (select: (workspace: object) => unknown) => select(mockWorkspace),
}));

test('the notice is read out as soon as it comes, and can be closed', () => {
  render(<WorkspaceNotice />, { wrapper: ThemeProvider });
  // That the phone keeps it around its words is checked after each test.
  expect(screen.getByText('Calls may fail today.')).toBeVisible();
  fireEvent.press(screen.getByLabelText('Dismiss notice'));
  expect(mockDismiss).toHaveBeenCalledTimes(1);
});
