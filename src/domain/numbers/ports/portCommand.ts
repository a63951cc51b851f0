import { taggedError } from '../../base/taggedError';
import { type LiveError, refused } from '../../calls/liveError';
import { parsedTime } from './dateText';
import type { PortOrder, PortStatus } from './portOrder';

export type PortAction = 'create' | 'details' | 'loa' | 'invoice' | 'submit' | 'cancel';

/** What a client asks of a transfer, under the id of its request. */
export type PortCommand = {
  readonly id: string;
  readonly action: PortAction;
  readonly payload?: unknown;
};

export type PortCommandRecord = PortCommand & {
  readonly orderId: string;
  /** "uncertain": it was sent, and nobody knows whether the carrier took it. */
  readonly state: 'dispatching' | 'confirmed' | 'rejected' | 'uncertain';
  readonly error?: string;
};

/** The carrier refused a command; the message is its sentence for people. */
export class PortMutationRejected extends taggedError('PortMutationRejected')<{
  message: string;
}> {}

/** One transfer with its commands, and the way to the carrier. */
export type PortCommandStore = {
  /** Reading and saving happen at once, so that nothing comes between a look and its claim. */
  readonly load: () => PortOrder;
  readonly save: (order: PortOrder) => void;
  readonly command: (requestId: string) => PortCommandRecord | undefined;
  readonly saveCommand: (command: PortCommandRecord) => void;
  /** Any failure but `PortMutationRejected` leaves open what became of the command. */
  readonly dispatch: (command: PortCommandRecord) => Promise<void>;
  /** Whether the carrier shows the command applied. */
  readonly reconcile: (command: PortCommandRecord) => Promise<boolean>;
};

const unconfirmed = 'The carrier outcome is unconfirmed. Refresh this transfer before continuing.';
const lastCancellationMs = 48 * 3_600_000;

/**
 * Takes a command to the carrier, at most once. A repeated request id never sends again: it asks
 * what became of the first sending. Gives the transfer as it then stands, or throws `LiveError`.
 */
export async function runPortCommand(
  store: PortCommandStore,
  command: PortCommand,
  now = Date.now(),
): Promise<PortOrder> {
  const order = store.load();
  const known = store.command(command.id);
  if (known && (known.orderId !== order.id || known.action !== command.action)) {
    throw refused(409, 'This request identifier belongs to another transfer action.');
  }
  if (known?.state === 'confirmed') return order;
  if (known?.state === 'rejected') {
    throw refused(422, known.error ?? 'The carrier rejected this action.');
  }
  const canceling = order.status === 'cancel-pending' || order.status === 'cancelled';
  if (command.action === 'cancel' && canceling) return order;
  if (order.pendingCommandId !== undefined && order.pendingCommandId !== command.id) {
    throw refused(409, unconfirmed);
  }
  if (known) return reconcileCommand(store, known);

  authorizeAction(order, command.action, now);
  const record: PortCommandRecord = { ...command, orderId: order.id, state: 'dispatching' };
  store.saveCommand(record);
  store.save({ ...order, pendingCommandId: command.id });
  return dispatchCommand(store, record);
}

function authorizeAction(order: PortOrder, action: PortAction, now: number): void {
  const needsProvider = action === 'cancel' && order.providerId === undefined;
  if (!allowedActions[order.status].includes(action) || needsProvider) {
    throw refused(
      409,
      'This transfer cannot take that action in its current state. Refresh its status.',
    );
  }
  const complete = order.detailsSaved && order.documents.loa && order.requirementsMet;
  if (action === 'submit' && !complete) {
    throw refused(
      409,
      'Complete the account details, signed authorization and carrier requirements first.',
    );
  }
  const movesAt = parsedTime(order.focAt) ?? Infinity;
  if (action === 'cancel' && movesAt - now <= lastCancellationMs) {
    throw refused(
      409,
      'The transfer is within 48 hours of its confirmed date. Contact support to cancel.',
    );
  }
}

const preparation = ['details', 'loa', 'invoice', 'submit', 'cancel'] as const;
const allowedActions: Record<PortStatus, readonly PortAction[]> = {
  creating: ['create'],
  draft: preparation,
  'in-process': ['cancel'],
  submitted: ['cancel'],
  exception: preparation,
  'foc-date-confirmed': ['cancel'],
  ported: [],
  'cancel-pending': [],
  cancelled: [],
  failed: [],
};

async function dispatchCommand(
  store: PortCommandStore,
  command: PortCommandRecord,
): Promise<PortOrder> {
  let taken = false;
  let failure: unknown;
  try {
    await store.dispatch(command);
    taken = true;
  } catch (error) {
    failure = error;
  }
  if (isSettled(store, command)) return store.load();
  if (failure instanceof PortMutationRejected) throw reject(store, command, failure.message);
  return taken ? confirm(store, command) : reconcileCommand(store, command);
}

async function reconcileCommand(
  store: PortCommandStore,
  command: PortCommandRecord,
): Promise<PortOrder> {
  let applied = false;
  let rejection: PortMutationRejected | undefined;
  try {
    applied = await store.reconcile(command);
  } catch (error) {
    if (error instanceof PortMutationRejected) rejection = error;
  }
  if (isSettled(store, command)) return store.load();
  if (rejection) throw reject(store, command, rejection.message);
  if (applied) return confirm(store, command);
  store.saveCommand({ ...command, state: 'uncertain' });
  store.save({ ...store.load(), error: unconfirmed });
  return store.load();
}

/** Whether another path learned the outcome while this one waited for the carrier. */
function isSettled(store: PortCommandStore, { id }: PortCommandRecord): boolean {
  const state = store.command(id)?.state;
  return state === 'confirmed' || state === 'rejected';
}

function confirm(store: PortCommandStore, command: PortCommandRecord): PortOrder {
  const { payload, ...settled } = command;
  store.saveCommand({ ...settled, state: 'confirmed' });
  const { pendingCommandId, error, ...order } = store.load();
  store.save(order);
  return store.load();
}

function reject(store: PortCommandStore, command: PortCommandRecord, error: string): LiveError {
  const { payload, ...settled } = command;
  store.saveCommand({ ...settled, state: 'rejected', error });
  const { pendingCommandId, ...order } = store.load();
  const failed = command.action === 'create' && { status: 'failed' as const };
  store.save({ ...order, error, ...failed });
  return refused(422, error);
}
