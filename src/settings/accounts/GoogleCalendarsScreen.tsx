/*
 * Shows only a placeholder page under the heading Google calendars.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function GoogleCalendarsScreen() {
  return <ScreenPlaceholder name="Google calendars" />;
}
