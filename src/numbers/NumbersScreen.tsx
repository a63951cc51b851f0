/*
 * Shows the shared placeholder under the name "Numbers"; it loads no numbers.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function NumbersScreen() {
  return <ScreenPlaceholder name="Numbers" />;
}
