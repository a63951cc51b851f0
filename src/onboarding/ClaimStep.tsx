/*
 * Shows the shared placeholder under the name "Claim"; it takes no props.
 */
import { ScreenPlaceholder } from '@/shell/ScreenPlaceholder';

export function ClaimStep() {
  return <ScreenPlaceholder name="Claim" />;
}
