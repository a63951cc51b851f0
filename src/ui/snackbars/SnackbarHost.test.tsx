/*
 * Checks how long notices stay and where they stand, with a fake clock and a host drawn beside
 * whatever a test puts next to it. Notices are sent through `showSnackbar`, which knows no host,
 * so what is left waiting could outlive a test; several tests therefore run out all timers at
 * their end.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import {
  AppState,
  Dimensions,
  Keyboard,
  StyleSheet,
  View,
  type AppStateStatus,
} from 'react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Modal } from '@/platform/modal';
import { ThemeProvider } from '../theme';
import { Foot } from './Foot';
import { SnackbarHost } from './SnackbarHost';
import { showSnackbar } from './snackbarQueue';

// There is no navigator here, and `Foot` reports its height only while its page is in front.
jest.mock('expo-router', () => ({ useIsFocused: () => true }));
jest.useFakeTimers();

const window = {
  frame: { x: 0, y: 0, width: 412, height: 915 },
  insets: { top: 0, left: 0, right: 0, bottom: 16 },
};

/**
 * Kept apart from `show`, so that a test can render the same tree again with something else beside
 * the host, which stays mounted.
 */
const screenWith = (beside: ReactNode) => (
  <SafeAreaProvider initialMetrics={window}>
    <ThemeProvider>
      {beside}
      <SnackbarHost />
    </ThemeProvider>
  </SafeAreaProvider>
);
const show = (beside?: ReactNode) => render(screenWith(beside));

/**
 * The async variant also lets promise callbacks run between timers.
 */
const wait = (ms: number) => act(() => jest.advanceTimersByTimeAsync(ms));

test('a notice goes by itself, and one with an action gives time for it', async () => {
  show();
  const undo = jest.fn();
  act(() => {
    showSnackbar({ message: 'Copied' });
    showSnackbar({ message: 'Done', action: { label: 'Undo', onPress: undo } });
  });
  // Both notices were sent together, yet the second waits its turn. The first is gone after 4,100
  // ms in all, and the one with an action can still be pressed 9,000 ms later.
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
  // The touch begins at 9,950 ms and the press arrives at 10,050 ms: the finger that is down has
  // to hold the notice across the 10 second mark.
  await wait(9_950);
  fireEvent(screen.getByRole('button', { name: 'Undo' }), 'touchStart');
  await wait(100);
  fireEvent.press(screen.getByRole('button', { name: 'Undo' }));
  expect(undo).toHaveBeenCalledTimes(1);
  expect(screen.queryByText('Done')).toBeNull();
});

test('a notice is there for its whole time once the owner is back at the app', async () => {
  // Has to be in place before the host mounts, or the listeners added then would not be recorded
  // for `turn`.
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
  // The second spent before leaving doesn't count: 3,900 ms after the return the first notice
  // still stands, and 200 ms later the next has its turn.
  await wait(3_900);
  expect(screen.getByText('Seen for a moment')).toBeOnTheScreen();
  await wait(200);
  expect(screen.getByText('Not sent')).toBeOnTheScreen();
  act(() => jest.runAllTimers());
});

test('a notice that comes behind another window begins once that has gone', async () => {
  const { rerender } = show(<Modal />);
  act(() => showSnackbar({ message: 'Follow-up done.' }));
  await wait(60_000);
  expect(screen.queryByText('Follow-up done.')).toBeNull();
  // Takes the other window away. The minute behind it has used up none of the notice's time, as it
  // is still there 3,900 ms later.
  rerender(screenWith(null));
  await wait(3_900);
  expect(screen.getByText('Follow-up done.')).toBeOnTheScreen();
  act(() => jest.runAllTimers());
});

const portrait = { width: 412, height: 915, scale: 1, fontScale: 1 };
const turned = { width: 740, height: 360, scale: 1, fontScale: 1 };

// Each row gives the window, the measured height of the foot, that of the keyboard and the
// expected edges. The foot is raised by 16, so 64 makes 80; a height of 0 isn't reported at all. A
// foot of 820 takes 836 of 915 and leaves 79, and in the turned window 336 of 360 leaves 24: there
// the notice moves to the top. The `end` of 370 is half of 740.
test.each([
  ['nothing stands at the foot', portrait, 0, 0, { bottom: 20 }],
  ['a toolbar floats at the foot', portrait, 64, 0, { bottom: 80 }],
  ['hardly anything is left above the foot', portrait, 820, 0, { top: 4, end: 4 }],
  ['the keyboard is open', portrait, 0, 300, { bottom: 320 }],
  ['a toolbar floats on the keyboard', portrait, 64, 300, { bottom: 396 }],
  ['hardly anything is left above the keyboard', portrait, 64, 750, { top: 4 }],
  ['a turned phone’s keypad fills the page', turned, 320, 0, { top: 4, end: 370 }],
])('where %s, a notice stands clear of it', (_, size, height, keyboard, place) => {
  // The sizes are replaced before the first render, which already reads them.
  jest.spyOn(Dimensions, 'get').mockReturnValue(size);
  const metrics = { screenX: 0, screenY: 0, width: 400, height: keyboard };
  jest.spyOn(Keyboard, 'metrics').mockReturnValue(keyboard ? metrics : undefined);
  show(
    <View testID="toolbar">
      <Foot raised={16} />
    </View>,
  );
  // Nothing is measured in a test, so the layout event is sent by hand; until then the foot's
  // height is 0.
  const foot = screen.getByTestId('toolbar').find(({ props }) => props.onLayout);
  fireEvent(foot, 'layout', { nativeEvent: { layout: { height } } });
  act(() => showSnackbar({ message: 'Copied' }));
  // Climbs from the text to the nearest absolutely positioned view, the one that carries the
  // edges.
  let view = screen.getByText('Copied').parent;
  while (view && StyleSheet.flatten(view.props.style)?.position !== 'absolute') view = view.parent;
  expect(StyleSheet.flatten(view?.props.style)).toMatchObject(place);
  act(() => jest.runAllTimers());
});
