/*
 * Shows the shared placeholder screen under the name Voice.
 */
import { ScreenPlaceholder } from '@/ui';

export function VoiceScreen() {
  return <ScreenPlaceholder name="Voice" />;
}
