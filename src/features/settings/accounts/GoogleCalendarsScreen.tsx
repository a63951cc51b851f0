/*
 * Shows just the shared placeholder, under the name "Google calendars".
 */
import { ScreenPlaceholder } from '@/ui';

export function GoogleCalendarsScreen() {
  return <ScreenPlaceholder name="Google calendars" />;
}
