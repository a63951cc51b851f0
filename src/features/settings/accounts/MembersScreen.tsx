/*
 * Shows just the shared placeholder, under the name "Members".
 */
import { ScreenPlaceholder } from '@/ui';

export function MembersScreen() {
  return <ScreenPlaceholder name="Members" />;
}
