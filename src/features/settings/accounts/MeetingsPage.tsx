/*
 * Shows just the shared placeholder, under the name "Meetings".
 */
import { ScreenPlaceholder } from '@/ui';

export function MeetingsPage() {
  return <ScreenPlaceholder name="Meetings" />;
}
