import type { ScrollViewProps } from 'react-native';

/** For a list or scroll view: a drag of its reader's sends the keyboard away. */
export const dragClosesKeyboard: ScrollViewProps = { keyboardDismissMode: 'on-drag' };
