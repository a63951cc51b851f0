/*
 * Shows the shared placeholder, named "Number transfer"; it starts no transfer.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function PortTransferRoute() {
  return <ScreenPlaceholder name="Number transfer" />;
}
