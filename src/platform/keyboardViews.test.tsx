/*
 * Runs the real keyboard library over a stubbed native module and checks that switching the watch
 * off sets the shared height and progress back to zero.
 */
import { act, renderHook } from '@testing-library/react-native';
import { useKeyboardContext } from 'react-native-keyboard-controller';
import { KeyboardProvider, useKeyboardWatchSwitch } from './keyboardViews';

jest.unmock('react-native-keyboard-controller');
// The library itself runs, over a phone that reports nothing.
jest.mock('react-native-keyboard-controller/lib/commonjs/specs/NativeKeyboardController', () => ({
  default: { getConstants: () => ({}), preload() {}, addListener() {}, removeListeners() {} },
}));

test('a keyboard that closes unwatched counts as closed on the next screen', () => {
  const { result } = renderHook(
    () => ({ watch: useKeyboardWatchSwitch(), keyboard: useKeyboardContext() }),
    { wrapper: KeyboardProvider },
  );
  act(() => result.current.watch(true));
  const { height, progress } = result.current.keyboard.reanimated;
  // Plays a keyboard that is fully open and 300 high: the library counts height as negative, and
  // progress runs from 0 to 1.
  act(() => {
    height.value = -300;
    progress.value = 1;
  });
  act(() => result.current.watch(false));
  expect([height.value, progress.value]).toEqual([0, 0]);
});
