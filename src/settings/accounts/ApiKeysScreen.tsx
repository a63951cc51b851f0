/*
 * Shows only a placeholder page under the heading API keys.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ApiKeysScreen() {
  return <ScreenPlaceholder name="API keys" />;
}
