/*
 * Renders a placeholder screen under the name "Call details", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function CallDetailsRoute() {
  return <ScreenPlaceholder name="Call details" />;
}
