/*
 * Shows a placeholder screen under the name "Line".
 */
import { ScreenPlaceholder } from '@/ui';

export function LineDetailScreen() {
  return <ScreenPlaceholder name="Line" />;
}
