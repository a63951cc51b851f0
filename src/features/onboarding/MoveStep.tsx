/*
 * Shows the shared placeholder screen under the name Move.
 */
import { ScreenPlaceholder } from '@/ui';

export function MoveStep() {
  return <ScreenPlaceholder name="Move" />;
}
