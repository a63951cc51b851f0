/*
 * Shows only a placeholder page under the heading New API key.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ApiKeyCreateScreen() {
  return <ScreenPlaceholder name="New API key" />;
}
