import { useKeyboardController } from 'react-native-keyboard-controller';

// They follow the keyboard only while it is watched: see `useFocusedKeyboard`.
export {
  KeyboardAwareScrollView,
  KeyboardChatScrollView,
  KeyboardProvider,
  KeyboardStickyView,
} from 'react-native-keyboard-controller';

export function useKeyboardWatchSwitch(): (on: boolean) => void {
  return useKeyboardController().setEnabled;
}
