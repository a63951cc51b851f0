import { Keyboard } from 'react-native';
import type * as Phone from './dragClosesKeyboard';

/**
 * The browser's own `keyboardDismissMode` takes any scrolling for a drag, also the one that a field
 * causes by growing as it is typed in.
 */
export const dragClosesKeyboard = {
  onTouchMoveCapture: () => Keyboard.dismiss(),
} as object as typeof Phone.dragClosesKeyboard;
