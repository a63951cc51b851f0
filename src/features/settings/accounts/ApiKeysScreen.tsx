/*
 * Shows just the shared placeholder, under the name "API keys".
 */
import { ScreenPlaceholder } from '@/ui';

export function ApiKeysScreen() {
  return <ScreenPlaceholder name="API keys" />;
}
