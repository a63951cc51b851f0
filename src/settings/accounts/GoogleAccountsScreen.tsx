/*
 * Shows only a placeholder page under the heading Google accounts.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function GoogleAccountsScreen() {
  return <ScreenPlaceholder name="Google accounts" />;
}
