/*
 * Shows the shared placeholder screen under the name Forward.
 */
import { ScreenPlaceholder } from '@/ui';

export function ForwardStep() {
  return <ScreenPlaceholder name="Forward" />;
}
