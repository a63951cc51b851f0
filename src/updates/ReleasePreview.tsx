/*
 * Shows the shared placeholder screen under the name of the release preview.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ReleasePreview() {
  return <ScreenPlaceholder name="Release preview" />;
}
