/*
 * Renders the shared placeholder as "Contact" and takes no contact.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function DetailScreen() {
  return <ScreenPlaceholder name="Contact" />;
}
