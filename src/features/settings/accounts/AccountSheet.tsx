/*
 * Shows just the shared placeholder, under the name "My Card".
 */
import { ScreenPlaceholder } from '@/ui';

export function AccountSheet() {
  return <ScreenPlaceholder name="My Card" />;
}
