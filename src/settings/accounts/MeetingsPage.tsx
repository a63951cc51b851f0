/*
 * Shows only a placeholder page under the heading Meetings.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function MeetingsPage() {
  return <ScreenPlaceholder name="Meetings" />;
}
