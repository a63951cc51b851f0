/*
 * Shows the shared placeholder screen under the name Assistant settings.
 */
import { ScreenPlaceholder } from '@/ui';

export function WorkspaceAssistantPreferences() {
  return <ScreenPlaceholder name="Assistant settings" />;
}
