/*
 * Shows the shared placeholder screen under the name Recording.
 */
import { ScreenPlaceholder } from '@/ui';

export function RecordingScreen() {
  return <ScreenPlaceholder name="Recording" />;
}
