/*
 * Shows the shared placeholder, named "Turn off forwarding"; it holds no state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function TurnOffForwardingRoute() {
  return <ScreenPlaceholder name="Turn off forwarding" />;
}
