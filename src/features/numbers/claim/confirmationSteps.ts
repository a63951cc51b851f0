/*
 * Supplies the workspace's side of a confirmation, as the steps that `runNumberConfirmation` calls
 * in turn. The draft is saved, the purchase is sent, and the run ends in success, doubt or
 * refusal. While the owner is still on the screen, the result closes the review or puts an error
 * on it. Once they have left, it becomes a snackbar or a notice, and only if the same workspace is
 * still shown.
 */
import {
  failureMessage,
  formatVizezNumber,
  numberDiscoveryLabel,
  type NumberDiscoveryResult,
  type NumberOrder,
} from '@/domain';
import { showSnackbar } from '@/ui';
import {
  NumberPurchaseNotSubmitted,
  orderInDoubtNotice,
  outcomeUnknown,
  type VizezModel,
  type WorkspaceViewModel,
} from '@/workspace';
import { orderNeedsReview } from '../search/orderStates';
import type { ConfirmationSteps } from './runNumberConfirmation';

const NOT_PLACED = 'The order was not placed.';

/** What a confirmation needs of the workspace. */
export type ConfirmationPorts = Pick<
  WorkspaceViewModel,
  | 'numberDraft'
  | 'busy'
  | 'buyingNumber'
  | 'persistNumberDraft'
  | 'captureNumberDiscoveryActivation'
  | 'beginNumberConfirmationBusy'
  | 'setNumberResults'
  | 'close'
  | 'navigate'
  | 'setFormError'
  | 'setNotice'
> & {
  vizez: Pick<
    VizezModel,
    | 'connected'
    | 'numberAcquisitions'
    | 'numberPurchaseChecks'
    | 'purchaseNumber'
    | 'workspaceActivation'
    | 'workspaceIdentity'
  >;
};

export type ConfirmationInputs = {
  quote: NumberDiscoveryResult;
  ports: ConfirmationPorts;
  /** Told when the review is over. */
  selection?: { setSelectedQuote(quote: null): void };
  /** Each takes the place of closing the sheet and opening the numbers page. */
  onConfirmed?: (receipt: NumberOrder) => void;
  onUnconfirmed?: () => void;
};

type Run = Pick<ConfirmationSteps<NumberOrder>, 'canContinue' | 'release'> & {
  /** Whether the workspace is still the one shown, on whatever screen. */
  inWorkspace(): boolean;
};

/** What each step of buying this quote does in the workspace. */
export function confirmationSteps(
  { quote, ports, selection, onConfirmed, onUnconfirmed }: ConfirmationInputs,
  { inWorkspace, ...run }: Run,
): ConfirmationSteps<NumberOrder> {
  // Fixed for the whole run, so that the saved draft and the order carry the same name.
  const label = numberDiscoveryLabel(ports.numberDraft, quote.number);

  function showNumbers() {
    ports.close();
    ports.navigate('Numbers');
  }

  function moveOnUnconfirmed() {
    selection?.setSelectedQuote(null);
    (onUnconfirmed ?? showNumbers)();
    // Last, because navigating clears the notice.
    ports.setNotice(orderInDoubtNotice);
  }

  return {
    ...run,
    persist: () =>
      ports.persistNumberDraft({ ...ports.numberDraft, selectedNumber: quote.number, label }),
    purchase: () => ports.vizez.purchaseNumber(quote, label, run.canContinue),
    // A receipt of any status ends the review here, a refused order's included. The status is left
    // for `onConfirmed` to look at.
    finish(receipt) {
      selection?.setSelectedQuote(null);
      ports.setNumberResults([]);
      (onConfirmed ?? showNumbers)(receipt);
    },
    saveFailed: () =>
      ports.setFormError(
        'Could not save your number choices on this device. No order was submitted. Try again.',
      ),
    // With the outcome unknown, the order may exist, so the owner is taken away from the quote
    // instead of being invited to try again. A plain refusal keeps them on it, with the reason.
    purchaseFailed(failure) {
      if (outcomeUnknown(failure)) moveOnUnconfirmed();
      else ports.setFormError(refusalText(failure));
    },
    // A receipt doesn't mean success. 'owned' reads "is yours", another status that needs no
    // review reads "is being set up", and the rest give a notice: the doubt for 'uncertain', else
    // the order's own error or the general sentence.
    finishElsewhere({ number, status, error }) {
      if (!inWorkspace()) return;
      if (!orderNeedsReview(status)) {
        const standing = status === 'owned' ? 'is yours' : 'is being set up';
        showSnackbar({ message: `${formatVizezNumber(number)} ${standing}` });
      } else {
        ports.setNotice(status === 'uncertain' ? orderInDoubtNotice : (error ?? NOT_PLACED));
      }
    },
    purchaseFailedElsewhere(failure) {
      if (!inWorkspace()) return;
      ports.setNotice(outcomeUnknown(failure) ? orderInDoubtNotice : refusalText(failure));
    },
  };
}

/**
 * Tells a purchase that never left the device apart from one that was turned down, since the first
 * can be tried again after reconnecting.
 */
function refusalText(failure: unknown): string {
  return failure instanceof NumberPurchaseNotSubmitted
    ? 'No order was submitted. Reconnect and review this number before trying again.'
    : failureMessage(failure, NOT_PLACED);
}
