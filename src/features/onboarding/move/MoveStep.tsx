/*
 * Draws the move step of the setup: the facts of the move, a row that opens the transfer and, for
 * carriers that offer it, a switch to forward calls meanwhile. Cell and carrier come from the
 * recorded choices, while the switch lives in component state until Continue hands it to
 * afterMove, which picks the next step. Continue works whether or not a transfer has been started.
 */
import { Redirect, router } from 'expo-router';
import { useState } from 'react';
import { formatVizezNumber } from '@/domain';
import { OnboardingScaffold, prefillPortNumber, useOpenTransfer } from '@/features/numbers';
import { GroupedRow, GroupedSection } from '@/ui';
import { useVizezState } from '@/workspace';
import { afterMove, offersForwardWhileMoving, stepPath } from '../steps/stepOrder';
import { useOnboardingStep } from '../steps/useOnboardingStep';
import { MoveFacts } from './MoveFacts';
import { moveAction, portFor } from './moveWording';

export function MoveStep() {
  const { cell, carrier } = useOnboardingStep('move').choices;
  const [forwardWhileMoving, setForwardWhileMoving] = useState(true);
  // There is nothing to move without a recorded cell. The return has to stay below the hooks,
  // which must run on every render.
  if (!cell) return <Redirect href={stepPath('your-number')} />;
  return (
    <OnboardingScaffold
      compactHeading
      title="Moving your number"
      subtitle="Most mobile numbers move in a day; some take up to 3 business days."
      primary={{
        label: 'Continue',
        onPress: () => router.push(stepPath(afterMove(carrier, forwardWhileMoving))),
      }}
    >
      <MoveFacts cell={cell} carrier={carrier} />
      <TransferSection cell={cell} carrier={carrier} />
      {offersForwardWhileMoving(carrier) && (
        <GroupedSection title="Use it now">
          <GroupedRow
            first
            last
            title="Forward calls while it moves"
            detail="Forward setup comes next · 5 min"
            glyph={{ glyph: 'vizez_callback', tone: 'tint' }}
            toggle={{ value: forwardWhileMoving, onChange: setForwardWhileMoving }}
          />
        </GroupedSection>
      )}
    </OnboardingScaffold>
  );
}

function TransferSection({ cell, carrier }: { cell: string; carrier: string | undefined }) {
  // portFor skips released orders, so a cell whose line was removed again counts as not started
  // and the row offers a new transfer.
  const transferId = useVizezState(({ portOrders }) => portFor(portOrders, cell)?.id);
  const openTransfer = useOpenTransfer();
  const { footer, ...texts } = moveAction(transferId !== undefined, carrier);
  function open() {
    // A transfer that exists is opened by its id and needs no prefill. Otherwise the formatted
    // cell is handed over first, and openTransfer gets null.
    if (!transferId) prefillPortNumber(formatVizezNumber(cell));
    openTransfer(transferId ?? null);
  }
  return (
    <GroupedSection footer={footer}>
      <GroupedRow
        first
        last
        {...texts}
        glyph={{ glyph: 'swap_horiz', tone: 'tint' }}
        onPress={open}
      />
    </GroupedSection>
  );
}
