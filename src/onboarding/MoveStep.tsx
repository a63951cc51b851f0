/*
 * Shows the shared placeholder under the name "Move"; it takes no props.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function MoveStep() {
  return <ScreenPlaceholder name="Move" />;
}
