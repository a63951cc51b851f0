/*
 * Shows the shared placeholder screen under the name Assistant.
 */
import { ScreenPlaceholder } from '@/ui';

export function AssistantStep() {
  return <ScreenPlaceholder name="Assistant" />;
}
