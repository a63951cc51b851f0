/*
 * Shows the shared placeholder under the name "Pick"; it offers no choices.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function PickStep() {
  return <ScreenPlaceholder name="Pick" />;
}
