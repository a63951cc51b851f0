import type { TouchEvent } from 'react';
import { Keyboard } from 'react-native';
import type * as Phone from './dragClosesKeyboard';

/**
 * The browser's own `keyboardDismissMode` takes any scrolling for a drag, also the one that a field
 * causes by growing as it is typed in. On a phone nothing drags a list whose rows all fit.
 */
export const dragClosesKeyboard = {
  onTouchMoveCapture({ currentTarget: list }: TouchEvent<HTMLElement>) {
    if (list.scrollHeight > list.clientHeight) Keyboard.dismiss();
  },
} as object as typeof Phone.dragClosesKeyboard;
