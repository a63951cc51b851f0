/*
 * Shows the shared placeholder, named "Turn off forwarding"; it switches nothing off.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ForwardOffRoute() {
  return <ScreenPlaceholder name="Turn off forwarding" />;
}
