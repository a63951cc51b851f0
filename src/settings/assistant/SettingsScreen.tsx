/*
 * Shows only a placeholder page under the heading Settings.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function SettingsScreen() {
  return <ScreenPlaceholder name="Settings" />;
}
