/*
 * Shows the shared placeholder screen under the name Pick.
 */
import { ScreenPlaceholder } from '@/ui';

export function PickStep() {
  return <ScreenPlaceholder name="Pick" />;
}
