import { useWindowDimensions } from 'react-native';
import { useKeyboardHeight } from './keyboard';

/** A title, a field with its message, and a button: what a page needs above the keyboard. */
const NEEDED = 320;

/**
 * Whether the keyboard leaves so little of the window, as it does in a turned phone, that buttons
 * docked above it would cover what is typed.
 */
export function useKeyboardCrowds(): boolean {
  const keyboard = useKeyboardHeight();
  return useWindowDimensions().height - keyboard < NEEDED && keyboard > 0;
}
