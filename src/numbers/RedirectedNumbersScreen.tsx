/*
 * Shows the shared placeholder, named "Redirected numbers"; it reads no list.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function RedirectedNumbersScreen() {
  return <ScreenPlaceholder name="Redirected numbers" />;
}
