/*
 * Shows only a placeholder page under the heading Rules.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function RulesScreen() {
  return <ScreenPlaceholder name="Rules" />;
}
