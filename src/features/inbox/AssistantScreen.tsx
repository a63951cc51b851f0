/*
 * Shows a placeholder screen under the name Assistant.
 */
import { ScreenPlaceholder } from '@/ui';

export function AssistantScreen() {
  return <ScreenPlaceholder name="Assistant" />;
}
