/*
 * Shows a placeholder screen under the name "Turn off forwarding".
 */
import { ScreenPlaceholder } from '@/ui';

export function ForwardOffRoute() {
  return <ScreenPlaceholder name="Turn off forwarding" />;
}
