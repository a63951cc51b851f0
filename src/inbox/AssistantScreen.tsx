/*
 * Shows a placeholder screen with the name "Assistant", and holds no state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AssistantScreen() {
  return <ScreenPlaceholder name="Assistant" />;
}
