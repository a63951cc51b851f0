/*
 * Shows only a placeholder page under the heading Recording.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function RecordingScreen() {
  return <ScreenPlaceholder name="Recording" />;
}
