/*
 * Draws the "Keypad" placeholder as a whole screen component.
 */
import { ScreenPlaceholder } from '@/ui';

export function NativeKeypadScreen() {
  return <ScreenPlaceholder name="Keypad" />;
}
