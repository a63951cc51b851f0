/*
 * Shows only a placeholder page under the heading Availability.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AvailabilityScreen() {
  return <ScreenPlaceholder name="Availability" />;
}
