/*
 * Shows the shared placeholder under the name "Forward"; it forwards nothing.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ForwardStep() {
  return <ScreenPlaceholder name="Forward" />;
}
