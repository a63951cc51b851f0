/*
 * Renders a placeholder named "Possible matches", without props or state.
 */
import { ScreenPlaceholder } from '@/ui';

export function MatchesSheet() {
  return <ScreenPlaceholder name="Possible matches" />;
}
