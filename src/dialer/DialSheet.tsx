/*
 * Shows the shared placeholder screen under the name "Keypad".
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function DialSheet() {
  return <ScreenPlaceholder name="Keypad" />;
}
