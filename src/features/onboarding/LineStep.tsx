/*
 * Shows the shared placeholder screen under the name Line.
 */
import { ScreenPlaceholder } from '@/ui';

export function LineStep() {
  return <ScreenPlaceholder name="Line" />;
}
