/*
 * Draws a placeholder named "Keypad", with no props.
 */
import { ScreenPlaceholder } from '@/ui';

export function DialSheet() {
  return <ScreenPlaceholder name="Keypad" />;
}
