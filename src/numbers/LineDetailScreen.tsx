/*
 * Shows the shared placeholder under the name "Line"; takes no line as a prop.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function LineDetailScreen() {
  return <ScreenPlaceholder name="Line" />;
}
