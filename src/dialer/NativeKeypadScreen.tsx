/*
 * Shows the same "Keypad" placeholder as the dial sheet does.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function NativeKeypadScreen() {
  return <ScreenPlaceholder name="Keypad" />;
}
