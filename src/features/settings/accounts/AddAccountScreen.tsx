/*
 * Shows just the shared placeholder, under the name "New account".
 */
import { ScreenPlaceholder } from '@/ui';

export function AddAccountScreen() {
  return <ScreenPlaceholder name="New account" />;
}
