/*
 * Shows the shared placeholder screen under the name Choose.
 */
import { ScreenPlaceholder } from '@/ui';

export function ChooseStep() {
  return <ScreenPlaceholder name="Choose" />;
}
