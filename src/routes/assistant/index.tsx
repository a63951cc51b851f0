/*
 * Shows the Assistant section in the screen that the sections share.
 */
import { NativeScreen } from '@/shell/NativeScreen';

export default function Assistant() {
  return <NativeScreen section="Assistant" />;
}
