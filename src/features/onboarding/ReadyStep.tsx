/*
 * Shows the shared placeholder screen under the name Ready.
 */
import { ScreenPlaceholder } from '@/ui';

export function ReadyStep() {
  return <ScreenPlaceholder name="Ready" />;
}
