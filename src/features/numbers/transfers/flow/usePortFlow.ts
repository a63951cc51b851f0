/*
 * Joins the held state, the carrier choice, the single-action runner and the document upload into
 * the one object that the transfer screens work with. A command runs through run, which allows one
 * at a time, and a changing command that succeeds hands the returned order to adopt, which sets
 * the sheet's transfer and the next step. A failure goes to recordFailure, which decides whether
 * the outcome is uncertain. From then on the synced order can override the held step, so a step
 * set here is a wish and not a guarantee.
 */
import {
  canMoveNumber,
  formatVizezNumber,
  normalizeDestination,
  plainError,
  type PortOrder,
} from '@/domain';
import { useErrorReport, useVizezActions, useWorkspaceActions } from '@/workspace';
import { openPortAuthorization } from '../documents/portDocuments';
import { usePortDocumentUpload } from '../documents/usePortDocumentUpload';
import { defaultPortDetails, detailsReady, type PortDetailKey } from './portDetails';
import { isUncertainFailure } from './portFailures';
import { resumeStep, type PortStep } from './portSteps';
import { usePortCarrier } from './usePortCarrier';
import { usePortFlowState } from './usePortFlowState';
import { usePortRun } from './usePortRun';

/**
 * Inferred from the hook, so whatever the hook returns is what the step components can use.
 */
export type PortFlow = ReturnType<typeof usePortFlow>;

/**
 * The callback tells the phone's action whether the flow and its account are still the ones that
 * asked.
 */
type Command = (stillCurrent: () => boolean) => Promise<PortOrder>;

const NOT_UPDATED = "Your transfer couldn't be updated. Check its status before trying again.";
const NOT_PORTABLE =
  "This number can't move to Zandle right now. Check with your current carrier or contact support.";

/** Takes one number from the check that it can move to the line it becomes. */
export function usePortFlow() {
  // hold, holdDetails and portOrderId are taken out here so that the state spread into the result
  // doesn't hand them to the screens.
  const { hold, holdDetails, portOrderId, ...state } = usePortFlowState();
  const { vizez, order, step, number, label, details } = state;
  const phone = useVizezActions();
  const { captureNumberDiscoveryActivation, close, setPortOrderId } = useWorkspaceActions();
  const { receiveCarrier, ...carrier } = usePortCarrier(order);
  const { carrierService } = carrier;

  const setError = (error: string | null) => hold({ error });
  const reportError = useErrorReport((error) => setError(error ?? null));
  function recordFailure(failure: unknown, changing: boolean) {
    reportError(plainError(failure, NOT_UPDATED), "Your number transfer couldn't be updated.");
    // A failed check or download can't have changed the transfer, and a refusal such as 409 is a
    // known outcome. A 503 or a missing status on a changing command is neither.
    if (!changing || !isUncertainFailure(failure)) return;
    // Without an order there is nothing to track, so a lost start keeps its step and only becomes
    // uncertain.
    hold({ uncertain: true, ...(order && { step: 'tracking' }) });
  }
  const { busy: running, run } = usePortRun({ setError, recordFailure });

  /** With another id than the sheet's, a fresh flow takes the place of this one. */
  function adopt(adopted: PortOrder, at = resumeStep(adopted)) {
    setPortOrderId(adopted.id);
    hold({
      adopted,
      number: adopted.number,
      label: adopted.label,
      step: adopted.pendingCommandId ? 'tracking' : at,
      uncertain: false,
    });
  }
  // Replaces the typed details with defaults, which drops the account number and the PIN once they
  // are saved or another transfer is chosen. Plain adopt leaves them alone, so a refresh doesn't
  // empty a half-filled form.
  function adoptAfresh(adopted: PortOrder, at?: PortStep) {
    hold({ details: defaultPortDetails(vizez.account.name, adopted.number), error: null });
    adopt(adopted, at);
  }
  // The given step holds only if no command is pending; otherwise adopt goes to tracking.
  const changeTo = (at: PortStep, command: Command) =>
    run(command, (changed) => adopt(changed, at), true);

  // This hook is given the runner's busy state, and its own busy is the one the screens get and
  // select obeys.
  const { upload, busy } = usePortDocumentUpload({
    scope: {
      ownerAccountId: vizez.account.id,
      workspaceIdentity: vizez.workspaceIdentity,
      orderId: order?.id === portOrderId ? order.id : undefined,
    },
    busy: running,
    connected: vizez.connected,
    isAuthorized: () => captureNumberDiscoveryActivation() !== null,
    send: (id, document) =>
      changeTo('authorization', (current) => phone.uploadPortDocument(id, document, current)),
    setError,
  });

  const commands = {
    upload,
    // The number is held in its normalized form only after a positive answer, so a refusal leaves
    // the field as it was typed.
    async check() {
      const american = americanNumber(number);
      if (!american) return setError('Enter an existing US phone number.');
      return run(
        () => phone.portability(american),
        (answer) => {
          if (!answer.portable) return setError(NOT_PORTABLE);
          receiveCarrier(answer.carrier);
          hold({ number: american, step: 'number' });
        },
      );
    },
    // On success adoptAfresh gets no step, so the transfer opens wherever it stands: "details" for
    // a new draft, later for one that was already open.
    start: () =>
      run((current) => phone.startPort(number, label, current, carrierService), adoptAfresh, true),
    saveDetails: () =>
      order &&
      run(
        (current) => {
          // Not as it is typed: some keyboards lose their place when a field is rewritten.
          const state = details.state.toUpperCase();
          // The capitalized state comes after the spread so that it wins over the typed one: "tx"
          // is sent as "TX".
          return phone.savePortDetails(order.id, { ...details, state, carrierService }, current);
        },
        (saved) => adoptAfresh(saved, 'authorization'),
        true,
      ),
    download: () =>
      order &&
      run(async (current) => {
        const form = await phone.portAuthorization(order.id, current);
        // Asked again after the wait, so the form doesn't open over another screen once this flow
        // or its account is gone.
        if (current()) await openPortAuthorization(form);
      }),
    /** A start is safe to repeat: the service answers with the number's open transfer. */
    refresh: () =>
      run(
        (current) =>
          order ? phone.refreshPort(order.id, current) : phone.startPort(number, label, current),
        adopt,
      ),
    // Does nothing without an order. The same holds for saving, downloading and cancelling.
    submit: () => order && changeTo('tracking', (current) => phone.submitPort(order.id, current)),
    cancel: () => order && changeTo('tracking', (current) => phone.cancelPort(order.id, current)),
  };

  return {
    ...state,
    ...carrier,
    ...commands,
    busy,
    detailsReady: detailsReady(details),
    formattedNumber: formatVizezNumber(order?.number ?? number),
    setStep: (next: PortStep) => hold({ step: next }),
    setNumber: (typed: string) => hold({ number: typed }),
    setLabel: (typed: string) => hold({ label: typed }),
    change: (key: PortDetailKey, value: string) => holdDetails({ [key]: value }),
    select(chosen: PortOrder) {
      // A choice made during a command is ignored, since that command would adopt its own transfer
      // on finishing and undo the choice.
      if (!busy) adoptAfresh(chosen);
    },
    // Clears both the sheet's id and the adopted copy, as either one would bring the old order
    // back. The label and the details stay as they are.
    another() {
      setPortOrderId(null);
      hold({ adopted: undefined, number: '', step: 'check', uncertain: false, error: null });
    },
    // Remembers the step that is really shown, after reachedStep, and not the one last held.
    requestCancel: () => hold({ returnStep: step, step: 'cancel' }),
    keepTransfer: () => hold({ step: state.returnStep }),
    close,
  };
}

/**
 * Gives the normalized number, or undefined both for text that can't be read as a number and for a
 * number that can't be moved, so check needs one message only. "(415) 555-0101" becomes
 * "+14155550101", while "+44 20 7946 0321" gives undefined.
 */
function americanNumber(typed: string): string | undefined {
  try {
    const { number } = normalizeDestination(typed, 'US');
    return canMoveNumber(number) ? number : undefined;
  } catch {
    return undefined;
  }
}
