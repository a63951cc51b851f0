/*
 * Shows just the shared placeholder, under the name "Delete account".
 */
import { ScreenPlaceholder } from '@/ui';

export function DeleteAccountScreen() {
  return <ScreenPlaceholder name="Delete account" />;
}
