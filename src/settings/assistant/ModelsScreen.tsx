/*
 * Shows only a placeholder page under the heading Models.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ModelsScreen() {
  return <ScreenPlaceholder name="Models" />;
}
