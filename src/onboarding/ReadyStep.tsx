/*
 * Shows the shared placeholder under the name "Ready"; it takes no props.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ReadyStep() {
  return <ScreenPlaceholder name="Ready" />;
}
