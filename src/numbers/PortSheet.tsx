/*
 * Shows the shared placeholder, named "Number transfer"; it takes no props.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function PortSheet() {
  return <ScreenPlaceholder name="Number transfer" />;
}
