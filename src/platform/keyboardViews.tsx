import { useCallback } from 'react';
import { useKeyboardContext } from 'react-native-keyboard-controller';

// They follow the keyboard only while it is watched: see `useFocusedKeyboard`.
export {
  KeyboardAwareScrollView,
  KeyboardChatScrollView,
  KeyboardProvider,
  KeyboardStickyView,
} from 'react-native-keyboard-controller';

export function useKeyboardWatchSwitch(): (on: boolean) => void {
  const { setEnabled, reanimated } = useKeyboardContext();
  const { height, progress } = reanimated;
  return useCallback(
    (on) => {
      setEnabled(on);
      // What closes unwatched would else still count as open on the next screen that watches.
      height.value = 0;
      progress.value = 0;
    },
    [setEnabled, height, progress],
  );
}
