/*
 * Shows the Contacts section in the screen that the sections share.
 */
import { NativeScreen } from '@/shell/NativeScreen';

export default function Contacts() {
  return <NativeScreen section="Contacts" />;
}
