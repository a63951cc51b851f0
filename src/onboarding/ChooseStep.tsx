/*
 * Shows the shared placeholder under the name "Choose"; it offers no choices.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ChooseStep() {
  return <ScreenPlaceholder name="Choose" />;
}
