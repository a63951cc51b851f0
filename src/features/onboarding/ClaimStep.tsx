/*
 * Shows the shared placeholder screen under the name Claim.
 */
import { ScreenPlaceholder } from '@/ui';

export function ClaimStep() {
  return <ScreenPlaceholder name="Claim" />;
}
