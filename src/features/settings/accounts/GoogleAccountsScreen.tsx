/*
 * Shows just the shared placeholder, under the name "Google accounts".
 */
import { ScreenPlaceholder } from '@/ui';

export function GoogleAccountsScreen() {
  return <ScreenPlaceholder name="Google accounts" />;
}
