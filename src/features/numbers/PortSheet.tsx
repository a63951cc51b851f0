/*
 * Shows a placeholder under the name "Number transfer".
 */
import { ScreenPlaceholder } from '@/ui';

export function PortSheet() {
  return <ScreenPlaceholder name="Number transfer" />;
}
