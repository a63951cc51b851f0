/*
 * Turns a stored order into what its owner sees: the current step, whether it is late, whether
 * they must act, and a timeline. The status, or readiness of the line, picks a place among the
 * stages; that place selects the wording and splits the timeline into complete, current and
 * upcoming. Stage times come from the history that observePortProgress carries from one report to
 * the next, so its result has to be kept and passed as the previous order next time.
 */
import { businessTimeBetween } from './businessTime';
import { parsedTime } from './dateText';
import { type PortOrder, portStageTime } from './portOrder';
import { currentPortStage, type PortStage, portStageIndex, portStages } from './portStages';

export type PortTimelineEntry = PortStage & {
  readonly state: 'complete' | 'current' | 'upcoming';
  /**
   * Left out when the history has no entry for the stage, as when a report skipped it.
   */
  readonly at?: number;
};

/** What the owner is told about how far a transfer is. */
export type PortProgress = Omit<PortStage, 'title'> & {
  /** The current step takes longer than usual. */
  readonly delayed: boolean;
  /** The owner has to act. */
  readonly attention: boolean;
  readonly updatedAt: number;
  /** What to do about a delay. */
  readonly delayAction: string;
  readonly timeline: readonly PortTimelineEntry[];
};

const minuteMs = 60_000;
const hourMs = 60 * minuteMs;
const twoDaysMs = 48 * hourMs;

/** `ready`: the line that the number became can be used. */
export function portProgress(order: PortOrder, now: number, ready: boolean): PortProgress {
  // Readiness outranks the status: a ported order sits at place 4 until the line works, then at 5,
  // the last.
  const index = ready ? portStages.length - 1 : portStageIndex[order.status];
  // The title is split off since PortProgress has none; it goes back in for the timeline's current
  // entry.
  const { title, ...current } = currentPortStage(order, index);
  const stopped = order.status === 'exception' || order.status === 'failed';
  const released = order.releasedAt !== undefined;
  return {
    ...current,
    delayed: !released && isDelayed(order, now, ready),
    attention: !released && stopped,
    updatedAt: parsedTime(order.providerUpdatedAt) || portStageTime(order),
    delayAction: delayAction(order),
    timeline: timeline(order, index, { title, ...current }),
  };
}

/** The order as reported, with when it came to each status. */
export function observePortProgress(
  previous: PortOrder,
  reported: PortOrder,
  at: number,
): PortOrder {
  // Taken from the previous order, so a fresh report without stage times does not reset them. A
  // draft created at 5 and seen again at 10 keeps 5.
  const stageChangedAt = portStageTime(previous);
  const history = previous.history ?? [{ status: previous.status, at: stageChangedAt }];
  return reported.status === previous.status
    ? { ...reported, stageChangedAt, history }
    : {
        ...reported,
        stageChangedAt: at,
        history: [...history, { status: reported.status, at }],
      };
}

function isDelayed(order: PortOrder, now: number, ready: boolean): boolean {
  const since = portStageTime(order);
  switch (order.status) {
    case 'in-process':
    case 'submitted':
      // A known transfer date ends this wait, however long ago the stage began.
      return order.focAt === undefined && businessTimeBetween(since, now) >= twoDaysMs;
    case 'ported':
      return !ready && now - since >= 30 * minuteMs;
    case 'foc-date-confirmed':
      // With no readable date the limit is Infinity, so the step never counts as late.
      return now > (parsedTime(order.focAt) ?? Infinity) + hourMs;
    default:
      return false;
  }
}

/**
 * The order of the checks matters: an in-process order gets the checking text even while a command
 * is pending.
 */
function delayAction({ status, pendingCommandId }: PortOrder): string {
  if (status === 'in-process') {
    return 'Zandle is still checking this request. Check document status or get help with this order attached.';
  }
  if (pendingCommandId !== undefined) {
    return 'Zandle is confirming your last request. Check its status before making another change.';
  }
  if (status === 'ported') {
    return 'Calling setup is taking longer. Check the status or get help with this transfer.';
  }
  if (status === 'foc-date-confirmed') {
    return 'The confirmed date has passed. Check the status or ask for help; keep your old service active.';
  }
  return 'Check your account number and fresh transfer PIN with your old carrier. Ask whether a transfer lock is holding the request. If a correction is requested, fix and resubmit it here. You can also get help with this order attached.';
}

function timeline(order: PortOrder, index: number, current: PortStage): PortTimelineEntry[] {
  const { status, releasedAt, history = [] } = order;
  // Comes first so that removal replaces every other entry, also for a failed order.
  if (releasedAt !== undefined) {
    const removed = { title: 'Line removed', waitingOn: 'No one', timing: 'Saved history' };
    return [{ ...removed, action: 'No active transfer.', state: 'complete', at: releasedAt }];
  }
  // The title is set here because the wording for these statuses has none; a failed order would
  // otherwise read "Prepare your request", the title of place 0.
  if (status === 'failed' || status === 'cancelled') {
    const title = status === 'failed' ? 'Transfer stopped' : 'Transfer canceled';
    return [{ ...current, title, state: 'current', at: portStageTime(order) }];
  }
  return portStages.map((stage, place) => {
    // The oldest match wins: "submitted" at 20 and "exception" at 30 share place 2, which then
    // shows 20.
    const reached = history.find((entry) => portStageIndex[entry.status] === place);
    return {
      ...(place === index ? current : stage),
      state: place < index ? 'complete' : place === index ? 'current' : 'upcoming',
      ...(reached && { at: reached.at }),
    };
  });
}
