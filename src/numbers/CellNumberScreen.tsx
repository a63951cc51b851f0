/*
 * Shows the shared placeholder under the name "Cell number"; takes no props.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function CellNumberScreen() {
  return <ScreenPlaceholder name="Cell number" />;
}
