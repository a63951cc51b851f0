/*
 * Shows a placeholder screen under the name "Set up forwarding".
 */
import { ScreenPlaceholder } from '@/ui';

export function RedirectSetupRoute() {
  return <ScreenPlaceholder name="Set up forwarding" />;
}
