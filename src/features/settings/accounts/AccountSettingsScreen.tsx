/*
 * Shows just the shared placeholder, under the name "Account settings".
 */
import { ScreenPlaceholder } from '@/ui';

export function AccountSettingsScreen() {
  return <ScreenPlaceholder name="Account settings" />;
}
