import { View } from 'react-native';
import { useKeyboardHeight } from './keyboard';

/** Ends a list that is searched, so that what the keyboard covers can be scrolled above it. */
export function KeyboardRoom() {
  return <View style={{ height: useKeyboardHeight() }} />;
}
