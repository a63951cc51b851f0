/*
 * Shows a placeholder screen under the name "Redirected numbers".
 */
import { ScreenPlaceholder } from '@/ui';

export function RedirectedNumbersScreen() {
  return <ScreenPlaceholder name="Redirected numbers" />;
}
