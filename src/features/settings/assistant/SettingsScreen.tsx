/*
 * Shows the shared placeholder screen under the name Settings.
 */
import { ScreenPlaceholder } from '@/ui';

export function SettingsScreen() {
  return <ScreenPlaceholder name="Settings" />;
}
