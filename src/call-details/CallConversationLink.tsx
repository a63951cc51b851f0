/*
 * Takes no props and only renders the shared placeholder, named "Call".
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function CallConversationLink() {
  return <ScreenPlaceholder name="Call" />;
}
