/*
 * Shows a placeholder screen with the name "Conversation", and holds no state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ConversationScreen() {
  return <ScreenPlaceholder name="Conversation" />;
}
