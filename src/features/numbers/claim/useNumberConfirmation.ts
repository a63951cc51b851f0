/*
 * Works out from the quote, the clock and the known orders whether a number can be bought, and
 * offers `confirm` to buy it. The flags describe the last render, so `confirm` tests them again
 * together with the clock and the activations. It then takes a busy claim, builds the steps and
 * hands them to `runNumberConfirmation`, which releases the claim at the end.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import { isUnconfirmedNumberOrder } from '@/domain';
import { track } from '@/telemetry';
import {
  anyOrderInDoubt,
  quoteDeadline,
  useNumberActivation,
  type NumberConfirmationClaim,
} from '@/workspace';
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
  // The number last ordered from here. Its own order is then not told as an obstacle, though
  // `disabled` still counts it.
  const [orderedHere, setOrderedHere] = useState<string>();
  // Doubt can sit in an open purchase check or in a listed order that is unconfirmed; either one
  // blocks a different number.
  const otherInDoubt =
    anyOrderInDoubt(vizez.numberPurchaseChecks) ||
    vizez.numberAcquisitions.some(isUnconfirmedNumberOrder);
  const blocked = blockedReason(quote, {
    orderExists: orderExists && orderedHere !== quote.number,
    expired,
    connected: vizez.connected,
    ordering: ports.buyingNumber && orderedHere !== quote.number,
    otherInDoubt: !orderExists && otherInDoubt,
  });

  // A purchase that has been sent outlasts its screen, and another must not be sent beside it.
  const owner = useNumberActivation(vizez.workspaceIdentity, vizez.workspaceActivation);
  const held = useRef<NumberConfirmationClaim | null>(null);
  // Runs on unmount and when the owner changes. It calls `leave` and not `release`, which stays
  // with the run until the purchase has settled.
  useLayoutEffect(() => () => held.current?.leave(), [owner]);

  async function confirm() {
    // `expired` may lag behind the clock, for example after the phone has slept, so the time is
    // read again at the press.
    if (busy || orderExists || blocked || Date.now() >= deadline) return undefined;
    const activation = ports.captureNumberDiscoveryActivation();
    if (!activation?.isCurrent() || !owner.isCurrent()) return undefined;
    // Two presses from one render can both pass the checks above, since they see the same `busy`.
    // The one that gets no claim ends here.
    const claim = ports.beginNumberConfirmationBusy();
    if (!claim) return undefined;
    held.current = claim;
    setOrderedHere(quote.number);
    track('vizez_onboarding_step', {
      step: 'number_confirmation_started',
      search_mode: ports.numberDraft.mode,
    });
    const steps = confirmationSteps(inputs, {
      canContinue: () => activation.isCurrent() && owner.isCurrent() && claim.isCurrent(),
      release: claim.release,
      // Asks less than `canContinue`. An owner who has left the screen but not the workspace still
      // gets to hear how the order ended.
      inWorkspace: () => activation.isCurrent(),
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
    disabled: busy || orderExists || blocked !== undefined,
    confirm,
  };
}
