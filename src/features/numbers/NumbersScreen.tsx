/*
 * Shows a placeholder screen under the name "Numbers".
 */
import { ScreenPlaceholder } from '@/ui';

export function NumbersScreen() {
  return <ScreenPlaceholder name="Numbers" />;
}
