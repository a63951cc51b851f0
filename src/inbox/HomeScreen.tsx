/*
 * Shows a placeholder screen with the name "Home", and holds no state.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function HomeScreen() {
  return <ScreenPlaceholder name="Home" />;
}
