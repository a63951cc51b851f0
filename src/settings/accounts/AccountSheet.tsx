/*
 * Shows only a placeholder page, under the heading My Card.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function AccountSheet() {
  return <ScreenPlaceholder name="My Card" />;
}
