/*
 * Keeps a numbered list of updates on a number transfer and works out which are unread and which
 * one still holds. `observePortUpdates` compares a reported order with the previous one, carries
 * the list and the read mark over, and appends at most one entry. The unread filter and the
 * acknowledgement both go by those numbers. No function changes the order it is given, so a caller
 * has to keep the result and pass it as `previous` the next time.
 */
import { taggedError } from '../../base/taggedError';
import { parsedTime } from './dateText';
import type { PortOrder, PortUpdate } from './portOrder';

export class PortUpdateSelectionInvalid extends taggedError('PortUpdateSelectionInvalid')<{
  message: string;
}> {}

/** The order as reported, with an update added for a change that the owner must hear of. */
export function observePortUpdates(
  previous: PortOrder | undefined,
  reported: PortOrder,
  at: number,
): PortOrder {
  // The previous order's list wins over the reported one; without this, a report that lacks the
  // list would lose the history and restart the numbering.
  const updates = previous?.updates ?? reported.updates;
  const seenUpdate = previous?.seenUpdate ?? reported.seenUpdate;
  const order = {
    ...reported,
    ...(updates && { updates }),
    ...(seenUpdate !== undefined && { seenUpdate }),
  };
  // A released order keeps its old updates but gains no new ones.
  const kind = order.releasedAt === undefined ? raisedKind(previous, order) : undefined;
  if (!kind) return order;
  // Numbers run on from the last entry: after 3 comes 4, and an empty list starts at 1.
  const update: PortUpdate = {
    sequence: (updates?.at(-1)?.sequence ?? 0) + 1,
    kind,
    at,
    ...(kind === 'foc-confirmed' && { focAt: order.focAt }),
  };
  return { ...order, updates: [...(updates ?? []), update] };
}

function raisedKind(
  previous: PortOrder | undefined,
  order: PortOrder,
): PortUpdate['kind'] | undefined {
  // Without a previous order this is true, so an order first seen as `ported` raises its update at
  // once.
  const changed = previous?.status !== order.status;
  switch (order.status) {
    case 'exception':
      return changed || reasonCodes(previous) !== reasonCodes(order)
        ? 'needs-attention'
        : undefined;
    case 'foc-date-confirmed': {
      const date = parsedTime(order.focAt);
      // A date that can't be parsed raises nothing. When it can be parsed later under the same
      // status, it differs from the earlier undefined and raises the update then.
      const moved = changed || parsedTime(previous?.focAt) !== date;
      return date !== undefined && moved ? 'foc-confirmed' : undefined;
    }
    case 'ported':
      return changed ? 'completed' : undefined;
    case 'failed':
      return changed ? 'failed' : undefined;
    default:
      return undefined;
  }
}

/** The carrier may name the same reasons in another order. */
function reasonCodes(order: PortOrder | undefined): string {
  // `map` makes a new array, so sorting leaves the order's own reasons as they were. Codes b, a
  // and a, b give the same text.
  return JSON.stringify(order?.reasons.map(({ code }) => code).sort());
}

export function unreadPortUpdates(order: PortOrder): readonly PortUpdate[] {
  const { updates = [], seenUpdate = 0, releasedAt } = order;
  // Sequences start at 1, so the default mark of 0 leaves every update unread.
  return releasedAt === undefined ? updates.filter(({ sequence }) => sequence > seenUpdate) : [];
}

const standingWhile: Record<PortUpdate['kind'], PortOrder['status']> = {
  'needs-attention': 'exception',
  'foc-confirmed': 'foc-date-confirmed',
  completed: 'ported',
  failed: 'failed',
};

/** The latest update, while it still holds: a correction that was sent is needed no longer. */
export function currentPortUpdate(order: PortOrder): PortUpdate | undefined {
  const latest = order.updates?.at(-1);
  if (!latest || order.releasedAt !== undefined) return undefined;
  const corrected = latest.kind === 'needs-attention' && order.pendingCommandId !== undefined;
  return order.status === standingWhile[latest.kind] && !corrected ? latest : undefined;
}

/** The order with this update read, and all before it; throws `PortUpdateSelectionInvalid`. */
export function acknowledgePortUpdates(order: PortOrder, sequence: number): PortOrder {
  if (!order.updates?.some((update) => update.sequence === sequence)) {
    throw new PortUpdateSelectionInvalid({ message: 'This transfer update is not available.' });
  }
  const { seenUpdate = 0 } = order;
  // The mark never moves back: with 5 seen, acknowledging 3 returns the same object.
  return sequence > seenUpdate ? { ...order, seenUpdate: sequence } : order;
}

export function portUpdateText({ kind }: Pick<PortUpdate, 'kind'>): {
  title: string;
  body: string;
} {
  return updateTexts[kind];
}

const updateTexts: Record<PortUpdate['kind'], { title: string; body: string }> = {
  'needs-attention': {
    title: 'Your transfer needs attention',
    body: 'Your current carrier needs a correction. Open your transfer to see what to fix.',
  },
  'foc-confirmed': {
    title: 'Your transfer date is confirmed',
    body: 'Open your transfer to see the date. Keep your current service active until the move completes.',
  },
  completed: {
    title: 'Your number transfer is complete',
    body: 'Open your transfer to check calling and texting readiness on Zandle.',
  },
  failed: {
    title: 'Your number transfer stopped',
    body: 'Open your transfer for the next step or get help with this order.',
  },
};
