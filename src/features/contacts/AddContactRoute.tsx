/*
 * Renders a placeholder named "New contact", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function AddContactRoute() {
  return <ScreenPlaceholder name="New contact" />;
}
