/*
 * Shows the shared placeholder screen under the name Calling setup.
 */
import { ScreenPlaceholder } from '@/ui';

export function CallingSetupStep() {
  return <ScreenPlaceholder name="Calling setup" />;
}
