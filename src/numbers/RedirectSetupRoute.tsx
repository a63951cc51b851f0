/*
 * Shows the shared placeholder, named "Set up forwarding"; it holds no state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function RedirectSetupRoute() {
  return <ScreenPlaceholder name="Set up forwarding" />;
}
