/*
 * Shows a placeholder for the route under the name "Number transfer".
 */
import { ScreenPlaceholder } from '@/ui';

export function PortTransferRoute() {
  return <ScreenPlaceholder name="Number transfer" />;
}
