/*
 * Only renders the shared placeholder, named "Possible matches"; it takes no matches.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function MatchesSheet() {
  return <ScreenPlaceholder name="Possible matches" />;
}
