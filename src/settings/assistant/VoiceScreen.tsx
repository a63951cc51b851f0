/*
 * Shows only a placeholder page under the heading Voice.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function VoiceScreen() {
  return <ScreenPlaceholder name="Voice" />;
}
