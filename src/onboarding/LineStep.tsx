/*
 * Shows the shared placeholder under the name "Line"; it holds no state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function LineStep() {
  return <ScreenPlaceholder name="Line" />;
}
