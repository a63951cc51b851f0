/*
 * Shows only a placeholder page under the heading Account settings.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AccountSettingsScreen() {
  return <ScreenPlaceholder name="Account settings" />;
}
