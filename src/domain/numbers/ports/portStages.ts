/*
 * Supplies the wording for a transfer's current step by laying partial texts over one another. A
 * status first maps to a place in the ordered list of stages; currentPortStage then starts from
 * the stage at that place and adds what the status, a pending command and a removed line change.
 * Later layers win field by field, and a field that a layer leaves out keeps the text beneath it.
 */
import type { PortOrder, PortStatus } from './portOrder';

/** The stages of a transfer as the owner is told of them, and what its state changes about them. */

export type PortStage = {
  readonly title: string;
  /**
   * Who has to act next; "No one" means that nothing is awaited.
   */
  readonly waitingOn: string;
  readonly timing: string;
  readonly action: string;
};

/**
 * The order is the meaning: portStageIndex and the timeline refer to stages by position, so
 * inserting or moving one requires new numbers there. The tuple type guarantees a first element,
 * which lets currentPortStage fall back to it.
 */
export const portStages: readonly [PortStage, ...PortStage[]] = [
  {
    title: 'Prepare your request',
    waitingOn: 'You',
    timing: "Whenever you're ready",
    action: 'Add your carrier details and signed authorization.',
  },
  {
    title: 'Zandle checks your request',
    waitingOn: 'Zandle',
    timing: 'Usually 1 business day',
    action: 'Nothing to do. Keep your old service active.',
  },
  {
    title: 'Your carrier reviews it',
    waitingOn: 'Your current carrier',
    timing: 'Usually 1–3 business days for an update',
    action: 'Nothing to do unless your carrier asks for a correction.',
  },
  {
    title: 'Transfer date',
    waitingOn: 'Your current carrier',
    timing: 'On the confirmed transfer date',
    action: 'Keep your old service active until the move completes.',
  },
  {
    title: 'Set up calling on Zandle',
    waitingOn: 'Zandle',
    timing: 'Usually a few minutes',
    action: 'Nothing to do. Calling and texting readiness are confirmed separately.',
  },
  {
    title: 'Ready to use',
    waitingOn: 'No one',
    timing: 'Complete',
    action: 'Use your line. Check its separate texting status.',
  },
];

/** The stage of a status, by its place. The last one is reached when the line can be used. */
export const portStageIndex: Readonly<Record<PortStatus, number>> = {
  creating: 0,
  draft: 0,
  'in-process': 1,
  submitted: 2,
  exception: 2,
  'foc-date-confirmed': 3,
  ported: 4,
  'cancel-pending': 2,
  cancelled: 2,
  failed: 0,
};

/**
 * Only the differences from the stage are listed. "cancel-pending" has no waitingOn, so it keeps
 * "Your current carrier" from place 2.
 */
const statusWording: Partial<Record<PortStatus, Partial<PortStage>>> = {
  creating: {
    title: 'Zandle prepares your request',
    waitingOn: 'Zandle',
    timing: 'Usually a few minutes',
    action: 'Nothing. Zandle is preparing this request. Check its status if it does not finish.',
  },
  exception: {
    title: 'Fix your transfer',
    waitingOn: 'You',
    timing: 'Waiting for your correction',
    action: "Review the carrier's reason, fix the details or authorization, and resubmit.",
  },
  'cancel-pending': {
    title: 'Canceling your transfer',
    timing: 'Waiting for cancellation confirmation',
    action: 'Keep your old service active until cancellation is confirmed.',
  },
  cancelled: {
    waitingOn: 'No one',
    timing: 'No active transfer',
    action: 'Nothing. This transfer is canceled.',
  },
  failed: {
    waitingOn: 'You',
    timing: 'No active transfer',
    action: 'Get help with this order, or start a new transfer after checking the failure.',
  },
};

/**
 * A complete stage rather than a partial one, so it replaces all the wording of the status, except
 * the action during "creating".
 */
const pendingWording: PortStage = {
  title: 'Confirming your last request',
  waitingOn: 'Zandle',
  timing: 'Waiting for request confirmation',
  action:
    'Check the status while Zandle confirms your last request. Do not submit another request.',
};

/**
 * Has no title, so the one from the layers below stays.
 */
const releasedWording: Partial<PortStage> = {
  waitingOn: 'No one',
  timing: 'Saved history',
  action: 'Nothing. This transfer is saved in your history.',
};

/**
 * The index is passed in rather than read from the status, because a usable line moves a ported
 * order from place 4 to 5. An index outside the list gives the first stage.
 */
export function currentPortStage(order: PortOrder, index: number): PortStage {
  const { status } = order;
  const stage = { ...(portStages[index] ?? portStages[0]), ...statusWording[status] };
  // When nothing is pending this is false, and spreading false adds no fields. A pending
  // "exception" order therefore changes from "Fix your transfer" to "Confirming your last
  // request", while one without a command keeps its correction text.
  const pending = order.pendingCommandId !== undefined && {
    ...pendingWording,
    // The owner of a transfer that is still being made has sent nothing to wait for.
    ...(status === 'creating' && { action: stage.action }),
  };
  // Removal is spread last, so its waitingOn, timing and action win even over a pending command.
  return { ...stage, ...pending, ...(order.releasedAt !== undefined && releasedWording) };
}
