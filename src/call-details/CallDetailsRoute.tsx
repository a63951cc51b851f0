/*
 * Renders nothing but the shared placeholder screen, named "Call details".
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function CallDetailsRoute() {
  return <ScreenPlaceholder name="Call details" />;
}
