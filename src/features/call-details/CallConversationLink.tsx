/*
 * Renders a placeholder screen under the name "Call", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function CallConversationLink() {
  return <ScreenPlaceholder name="Call" />;
}
