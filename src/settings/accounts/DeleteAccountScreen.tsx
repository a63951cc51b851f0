/*
 * Shows only a placeholder page headed Delete account; it deletes nothing.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function DeleteAccountScreen() {
  return <ScreenPlaceholder name="Delete account" />;
}
