/*
 * Shows the Inbox section in the screen that the sections share.
 */
import { NativeScreen } from '@/shell/NativeScreen';

export default function Home() {
  return <NativeScreen section="Inbox" />;
}
