/*
 * Shows the shared placeholder screen under the name "Assistant call".
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AssistantCallRoute() {
  return <ScreenPlaceholder name="Assistant call" />;
}
