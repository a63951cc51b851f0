/*
 * Shows a placeholder screen named "Release preview" and nothing else.
 */
import { ScreenPlaceholder } from '@/ui';

export function ReleasePreview() {
  return <ScreenPlaceholder name="Release preview" />;
}
