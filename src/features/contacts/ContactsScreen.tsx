/*
 * Renders a placeholder named "People", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function ContactsScreen() {
  return <ScreenPlaceholder name="People" />;
}
