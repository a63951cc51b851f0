/*
 * The texts for the last look before a transfer is requested and for cancelling one. Neither step
 * sends anything itself: the one button here moves the flow back to 'authorization' so the
 * documents can be read again, and it is locked while the flow is busy. The cancel step needs no
 * flow, as its words don't depend on the order.
 */
import { T } from '@/ui';
import type { PortFlow } from '../flow/usePortFlow';
import { InlineButton } from './InlineButton';
import { PortHero } from './PortHero';
import { KeepService, Secondary, Title } from './portTexts';

export function PortConfirmStep({ flow }: { flow: PortFlow }) {
  return (
    <>
      <PortHero flow={flow} />
      <Title>Ready to request the move?</Title>
      <T>
        Your account details and signed authorization are attached. Check that the signed form
        matches the details you provided.
      </T>
      <Secondary>
        Submitting sends your request to your current carrier. We'll show the confirmed transfer
        date here.
      </Secondary>
      <KeepService />
      <InlineButton
        label="Review documents"
        disabled={flow.busy}
        onPress={() => flow.setStep('authorization')}
      />
    </>
  );
}

export function PortCancelStep() {
  return (
    <>
      <Title>Cancel this transfer?</Title>
      <T>
        We'll ask your carrier to stop this transfer. Keep your current plan active until
        cancellation is confirmed.
      </T>
      <Secondary>Close to the confirmed transfer date, support may need to help.</Secondary>
    </>
  );
}
