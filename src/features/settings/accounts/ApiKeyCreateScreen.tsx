/*
 * Shows just the shared placeholder, named "New API key".
 */
import { ScreenPlaceholder } from '@/ui';

export function ApiKeyCreateScreen() {
  return <ScreenPlaceholder name="New API key" />;
}
