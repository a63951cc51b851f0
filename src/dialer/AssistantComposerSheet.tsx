/*
 * Shows the same "Assistant call" placeholder as the route does.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AssistantComposerSheet() {
  return <ScreenPlaceholder name="Assistant call" />;
}
