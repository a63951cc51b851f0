/*
 * Shows a placeholder screen under the name Conversation.
 */
import { ScreenPlaceholder } from '@/ui';

export function ConversationScreen() {
  return <ScreenPlaceholder name="Conversation" />;
}
