/*
 * Shows the Inbox section with its `search` prop set.
 */
import { NativeScreen } from '@/shell/NativeScreen';

export default function Search() {
  return <NativeScreen section="Inbox" search />;
}
