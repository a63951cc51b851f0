/*
 * Joins a quote under review, the draft's name for it and its purchase into the one claim object
 * that the pages render. The name isn't kept here: `setLabel` writes it to the workspace's draft,
 * and the next render reads it back from there. An effect makes the quote's number the selected
 * one while the claim is in front. `useConfirmationPorts` gathers what the confirmation needs of
 * the workspace.
 */
import { useEffect, useEffectEvent } from 'react';
import {
  cutText,
  formatVizezNumber,
  numberDiscoveryLabel,
  type NumberDiscoveryDraft,
  type NumberDiscoveryResult,
  type NumberOrder,
} from '@/domain';
import { haptics } from '@/platform/haptics';
import {
  useVizezActions,
  useVizezShallow,
  useWorkspaceActions,
  useWorkspaceSelector,
  useWorkspaceShallow,
} from '@/workspace';
import { orderNeedsReview } from '../search/orderStates';
import type { ConfirmationPorts } from './confirmationSteps';
import { lineNameLimit, symbolFor } from './lineName';
import { useNumberConfirmation } from './useNumberConfirmation';

export type NumberClaim = ReturnType<typeof useNumberClaim>;

type ClaimOptions = {
  /** The order has left the device. It may still fail, or its outcome may be unknown. */
  onConfirmed?: () => void;
  /** While another page lies over it, the choices are that page's. */
  inFront?: boolean;
};

/** A quoted number under review: the name its line is to get, and its purchase. */
export function useNumberClaim(
  quote: NumberDiscoveryResult,
  { onConfirmed, inFront = true }: ClaimOptions = {},
) {
  const { number } = quote;
  const ports = useConfirmationPorts();
  const { setFormError, updateNumberDraft } = useWorkspaceActions();
  const hasLine = useWorkspaceSelector(({ vizez }) => vizez.lines.length > 0);
  const error = useWorkspaceSelector(({ formError }) => formError);
  const label = numberDiscoveryLabel(ports.numberDraft, number);

  function setLabel(text: string) {
    // Number and name are written together, so that a name can't end up with another number's
    // selection.
    updateNumberDraft({ selectedNumber: number, label: cutText(text, lineNameLimit) });
  }

  // An effect event, so that it reads the latest draft and lines without a change in them running
  // the effect again.
  const select = useEffectEvent((shown: string) => {
    // Keeps the name that was already chosen for this number when the claim is mounted again or
    // comes back to the front.
    if (ports.numberDraft.selectedNumber === shown) return;
    setFormError(null);
    // A first line starts out as 'Personal'. An owner who has a line already starts with an empty
    // name.
    setLabel(hasLine ? '' : 'Personal');
  });
  useEffect(() => {
    if (inFront) select(number);
  }, [number, inFront]);

  // Passed on only if the caller gave `onConfirmed`. Otherwise the steps get undefined and fall
  // back to opening the numbers page. An order that needs review skips the haptic but still moves
  // the flow on.
  function celebrate({ status }: NumberOrder) {
    if (!orderNeedsReview(status)) haptics.confirm();
    onConfirmed?.();
  }

  return {
    quote,
    label,
    symbol: symbolFor(label, number),
    setLabel,
    chooseLabel(text: string) {
      // Another press on the chosen preset gives no haptic and writes nothing.
      if (text === label) return;
      haptics.select();
      setLabel(text);
    },
    confirmation: useNumberConfirmation({
      quote,
      ports,
      onConfirmed: onConfirmed && celebrate,
      onUnconfirmed: onConfirmed,
    }),
    error,
    shortlistNote: shortlistNote(ports.numberDraft, number),
  };
}

function shortlistNote({ shortlist }: NumberDiscoveryDraft, claimed: string): string | undefined {
  // The claimed number isn't counted. With two others, `more` holds one and the text says "2 other
  // numbers stay"; a single other is named by its number.
  const [other, ...more] = shortlist.filter(({ number }) => number !== claimed);
  if (!other) return undefined;
  const [subject, object] =
    more.length === 0
      ? [`${formatVizezNumber(other.number)} stays`, 'it']
      : [`${more.length + 1} other numbers stay`, 'them'];
  return `${subject} on your shortlist — add ${object} as another line any time.`;
}

function useConfirmationPorts(): ConfirmationPorts {
  const actions = useWorkspaceActions();
  const { purchaseNumber } = useVizezActions();
  // `busy` takes in a purchase under way, so that it disables the button too. `buyingNumber` is
  // also kept apart, because the obstacle text needs to know that it is an order that is running.
  const state = useWorkspaceShallow(({ numberDraft, busy, buyingNumber }) => ({
    numberDraft,
    busy: busy || buyingNumber,
    buyingNumber,
  }));
  const phone = useVizezShallow((vizez) => ({
    connected: vizez.connected,
    numberAcquisitions: vizez.numberAcquisitions,
    numberPurchaseChecks: vizez.numberPurchaseChecks,
    workspaceActivation: vizez.workspaceActivation,
    workspaceIdentity: vizez.workspaceIdentity,
  }));
  return {
    ...state,
    vizez: { ...phone, purchaseNumber },
    persistNumberDraft: actions.persistNumberDraft,
    captureNumberDiscoveryActivation: actions.captureNumberDiscoveryActivation,
    beginNumberConfirmationBusy: actions.beginNumberConfirmationBusy,
    setNumberResults: actions.setNumberResults,
    close: actions.close,
    navigate: actions.navigate,
    setFormError: actions.setFormError,
    setNotice: actions.setNotice,
  };
}
