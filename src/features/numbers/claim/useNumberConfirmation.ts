import { useLayoutEffect, useRef } from 'react';
import { track } from '@/telemetry';
import { quoteDeadline, useNumberActivation, type NumberConfirmationClaim } from '@/workspace';
import { orderStates } from '../search/orderStates';
import { confirmationSteps, type ConfirmationInputs } from './confirmationSteps';
import { blockedReason, canOrderNumberQuote } from './orderObstacles';
import { runNumberConfirmation } from './runNumberConfirmation';
import { useDeadlinePassed } from './useDeadlinePassed';

export type NumberConfirmation = ReturnType<typeof useNumberConfirmation>;

/** Whether a quote can be ordered, and the one way to order it. */
export function useNumberConfirmation(inputs: ConfirmationInputs) {
  const { quote, ports } = inputs;
  const { vizez, busy } = ports;
  const deadline = quoteDeadline(quote);
  const expired = useDeadlinePassed(deadline);
  const orders = orderStates(vizez.numberAcquisitions, vizez.numberPurchaseChecks);
  const orderExists = orders.has(quote.number);
  const blocked = blockedReason(quote, { orderExists, expired, connected: vizez.connected });

  // A confirmation ends with its screen and its workspace, and leaves neither busy.
  const owner = useNumberActivation(vizez.workspaceIdentity, vizez.workspaceActivation);
  const held = useRef<NumberConfirmationClaim | null>(null);
  useLayoutEffect(() => () => held.current?.release(), [owner]);

  async function confirm() {
    if (busy || orderExists || Date.now() >= deadline) return undefined;
    const activation = ports.captureNumberDiscoveryActivation();
    if (!activation?.isCurrent() || !owner.isCurrent()) return undefined;
    const claim = ports.beginNumberConfirmationBusy();
    if (!claim) return undefined;
    held.current = claim;
    track('vizez_onboarding_step', {
      step: 'number_confirmation_started',
      search_mode: ports.numberDraft.mode,
    });
    const steps = confirmationSteps(inputs, {
      canContinue: () => activation.isCurrent() && owner.isCurrent() && claim.isCurrent(),
      release: claim.release,
    });
    // The steps have told the owner of a failure.
    return runNumberConfirmation(steps).catch(() => undefined);
  }

  return {
    deadline,
    expired,
    orderExists,
    busy,
    unorderable: !canOrderNumberQuote(quote),
    blocked,
    disabled: busy || blocked !== undefined,
    confirm,
  };
}
