/*
 * Stateless: its whole output is the shared placeholder, named "People".
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ContactsScreen() {
  return <ScreenPlaceholder name="People" />;
}
