/*
 * Draws the "Assistant call" placeholder, with no state or props.
 */
import { ScreenPlaceholder } from '@/ui';

export function AssistantComposerSheet() {
  return <ScreenPlaceholder name="Assistant call" />;
}
