import type { ViewProps } from 'react-native';

// A browser gives the focus to the button that is pressed.
export const leavesKeyboard = {
  onMouseDown: (event: UIEvent) => event.preventDefault(),
} as ViewProps;
