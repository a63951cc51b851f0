/*
 * Shows the shared placeholder screen under the name Models.
 */
import { ScreenPlaceholder } from '@/ui';

export function ModelsScreen() {
  return <ScreenPlaceholder name="Models" />;
}
