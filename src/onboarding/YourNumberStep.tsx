/*
 * Shows the shared placeholder, named "Your number"; it reads no number.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function YourNumberStep() {
  return <ScreenPlaceholder name="Your number" />;
}
