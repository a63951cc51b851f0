import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { usePathname } from 'expo-router';
import { AppState, StyleSheet, type AppStateStatus } from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { ThemeProvider } from '../theme';
import { SnackbarHost } from './SnackbarHost';
import { showSnackbar } from './snackbarQueue';

jest.mock('expo-router', () => ({ usePathname: jest.fn() }));
jest.useFakeTimers();

const window = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 0, left: 0, right: 0, bottom: 16 },
};

function show(path = '/settings', inModal = false) {
  jest.mocked(usePathname).mockReturnValue(path);
  render(
    <SafeAreaProvider initialMetrics={window}>
      <ThemeProvider>
        <SnackbarHost inModal={inModal} />
      </ThemeProvider>
    </SafeAreaProvider>,
  );
}

const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a notice goes by itself, and one with an action gives time for it', async () => {
  show();
  const undo = jest.fn();
  act(() => {
    showSnackbar({ message: 'Copied' });
    showSnackbar({ message: 'Done', action: { label: 'Undo', onPress: undo } });
  });
  await wait(3_900);
  expect(screen.queryByText('Done')).toBeNull();
  await wait(200);
  expect(screen.queryByText('Copied')).toBeNull();
  await wait(9_000);
  fireEvent.press(screen.getByRole('button', { name: 'Undo' }));
  expect(undo).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Done')).toBeNull();
});

test('a press under way as the time runs out still counts', async () => {
  show();
  const undo = jest.fn();
  act(() => showSnackbar({ message: 'Done', action: { label: 'Undo', onPress: undo } }));
  await wait(9_950);
  fireEvent(screen.getByRole('button', { name: 'Undo' }), 'touchStart');
  await wait(100);
  fireEvent.press(screen.getByRole('button', { name: 'Undo' }));
  expect(undo).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Done')).toBeNull();
});

test('a notice is there for its whole time once the owner is back at the app', async () => {
  const listening = jest.spyOn(AppState, 'addEventListener');
  const turn = (state: AppStateStatus) => {
    AppState.currentState = state;
    act(() => listening.mock.calls.forEach(([, listener]) => listener(state)));
  };
  show();
  act(() => showSnackbar({ message: 'Seen for a moment' }));
  await wait(1_000);
  turn('background');
  act(() => showSnackbar({ message: 'Not sent' }));
  await wait(600_000);
  turn('active');
  await wait(3_900);
  expect(screen.getByText('Seen for a moment')).toBeOnTheScreen();
  await wait(200);
  expect(screen.getByText('Not sent')).toBeOnTheScreen();
  act(() => jest.runAllTimers());
});

test.each([
  ['/inbox', false, 96],
  ['/inbox/conversation/1', false, 20],
  ['/inbox', true, 20],
])('on %s, in a modal: %s, notices stand %d units from the bottom', (path, inModal, bottom) => {
  show(path, inModal);
  act(() => showSnackbar({ message: 'Copied' }));
  let view = screen.getByText('Copied').parent;
  while (view && StyleSheet.flatten(view.props.style)?.bottom === undefined) view = view.parent;
  expect(StyleSheet.flatten(view?.props.style).bottom).toBe(bottom);
  act(() => jest.runAllTimers());
});
