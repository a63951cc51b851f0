/*
 * Shows the shared placeholder, named "Set up forwarding"; it sets nothing up.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ForwardSetupRoute() {
  return <ScreenPlaceholder name="Set up forwarding" />;
}
