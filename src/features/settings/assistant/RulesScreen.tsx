/*
 * Shows the shared placeholder screen under the name Rules.
 */
import { ScreenPlaceholder } from '@/ui';

export function RulesScreen() {
  return <ScreenPlaceholder name="Rules" />;
}
