/*
 * Shows only a placeholder page under the heading Recognition.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function RecognitionScreen() {
  return <ScreenPlaceholder name="Recognition" />;
}
