/*
 * Shows a small spinner with its text; it takes no props, so the caller decides when a check is
 * under way.
 */
import { LoadingIndicator, T } from '@/ui';
import { Row } from '../kit';

export function CheckingCarrier() {
  return (
    <Row style={{ gap: 16 }}>
      <LoadingIndicator size="small" label="Checking your carrier" />
      <T variant="bodyMedium" color="labelSecondary">
        Checking your carrier…
      </T>
    </Row>
  );
}
