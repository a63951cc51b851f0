/*
 * Shows the shared placeholder under the name "Assistant"; it takes no props.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AssistantStep() {
  return <ScreenPlaceholder name="Assistant" />;
}
