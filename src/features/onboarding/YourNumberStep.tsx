/*
 * Shows the shared placeholder screen under the name Your number.
 */
import { ScreenPlaceholder } from '@/ui';

export function YourNumberStep() {
  return <ScreenPlaceholder name="Your number" />;
}
