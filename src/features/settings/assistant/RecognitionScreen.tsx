/*
 * Shows the shared placeholder screen under the name Recognition.
 */
import { ScreenPlaceholder } from '@/ui';

export function RecognitionScreen() {
  return <ScreenPlaceholder name="Recognition" />;
}
