/*
 * Draws a placeholder named "Assistant call" and takes no input.
 */
import { ScreenPlaceholder } from '@/ui';

export function AssistantCallRoute() {
  return <ScreenPlaceholder name="Assistant call" />;
}
