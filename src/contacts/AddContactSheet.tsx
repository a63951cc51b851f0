/*
 * Renders the shared placeholder as "New contact", with no sheet around it.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AddContactSheet() {
  return <ScreenPlaceholder name="New contact" />;
}
