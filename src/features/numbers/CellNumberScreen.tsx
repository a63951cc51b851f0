/*
 * Shows a placeholder screen under the name "Cell number".
 */
import { ScreenPlaceholder } from '@/ui';

export function CellNumberScreen() {
  return <ScreenPlaceholder name="Cell number" />;
}
