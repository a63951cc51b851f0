/*
 * Shows only a placeholder page under the heading New account.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AddAccountScreen() {
  return <ScreenPlaceholder name="New account" />;
}
