/*
 * Shows the shared placeholder, named "Calling setup"; it asks for nothing.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function CallingSetupStep() {
  return <ScreenPlaceholder name="Calling setup" />;
}
