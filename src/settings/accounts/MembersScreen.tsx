/*
 * Shows only a placeholder page under the heading Members.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function MembersScreen() {
  return <ScreenPlaceholder name="Members" />;
}
