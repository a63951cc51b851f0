/*
 * Renders the shared placeholder with the name "New message", without props or state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function MessageSheet() {
  return <ScreenPlaceholder name="New message" />;
}
