/*
 * Shows the shared placeholder screen under the name Availability.
 */
import { ScreenPlaceholder } from '@/ui';

export function AvailabilityScreen() {
  return <ScreenPlaceholder name="Availability" />;
}
