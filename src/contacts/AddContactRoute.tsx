/*
 * Only puts up the shared placeholder screen, under "New contact".
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AddContactRoute() {
  return <ScreenPlaceholder name="New contact" />;
}
