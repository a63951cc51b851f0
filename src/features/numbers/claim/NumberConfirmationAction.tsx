// No screen places this; the kit shows it.

import { Button } from '@/ui';
import type { ConfirmationInputs } from './confirmationSteps';
import { useNumberConfirmation } from './useNumberConfirmation';

/** A confirmation as one button, for a page that names no line. */
export function NumberConfirmationAction(inputs: ConfirmationInputs) {
  const { expired, busy, disabled, confirm } = useNumberConfirmation(inputs);
  const label = expired ? 'Quote expired · Search again' : busy ? 'Confirming…' : 'Confirm number';
  return <Button onceSeen label={label} disabled={disabled} onPress={confirm} />;
}
