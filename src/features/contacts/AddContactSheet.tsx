/*
 * Renders a placeholder named "New contact", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function AddContactSheet() {
  return <ScreenPlaceholder name="New contact" />;
}
