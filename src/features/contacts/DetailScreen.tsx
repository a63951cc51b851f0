/*
 * Renders a placeholder named "Contact", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function DetailScreen() {
  return <ScreenPlaceholder name="Contact" />;
}
