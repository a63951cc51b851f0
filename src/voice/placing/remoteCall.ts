import { askedAgainWhenLost } from '@/api';
import type { PendingCommand } from '@/data';
import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import {
  type CallCommands,
  type CallOrder,
  callBody,
  completeEnded,
  notPlaced,
  type SendCall,
} from './callOrder';

/**
 * A call that needs nothing of this phone, the assistant's or one through the cell, is known by its
 * line and number while it is open: with another brief it would ring the same person twice.
 */
export const remoteCallCommand = ({
  lineId,
  destination,
}: Pick<CallOrder, 'lineId' | 'destination'>) =>
  ({ kind: 'call', fingerprint: JSON.stringify([lineId, destination]) }) as const;

/** The tasks of calls that the owner was told had never been sent. They may have come late. */
const toldUnsent = new WeakMap<PendingCommand, Pick<CallOrder, 'objective'>>();

/** Places one. It may be over by the time that the service can tell of it. */
export async function createRemoteCall(
  order: CallOrder,
  { accountId, pending, calls }: CallCommands,
  steps: { send: SendCall; readWorkspace(): Promise<Pick<WorkspaceSnapshot, 'calls'>> },
): Promise<SyncedCall> {
  const identity = { accountId, ...remoteCallCommand(order) };
  const open = pending.find(identity);
  const unsent = open && toldUnsent.get(open);
  // Once such a call is over, only the same task is still the one that was to be tried again.
  const isAnother = unsent && unsent.objective !== order.objective;
  if (open && (isAnother || !open.lost)) completeEnded(open, calls);
  const command = pending.begin(identity);
  const { requestId } = command;
  toldUnsent.delete(command);
  const placing = pending.carryOut(identity, {
    send: (_, lost) => askedAgainWhenLost(() => steps.send(callBody(order, requestId)), lost),
    find: async () => (await steps.readWorkspace()).calls.find(({ id }) => id === requestId),
  });
  const call = await placing.catch((failure: unknown) => {
    toldUnsent.set(command, order);
    throw failure;
  });
  // The service itself doesn't know yet, so a repeat must only ask it again.
  if (call.status === 'uncertain') pending.begin(identity, requestId);
  if (call.status === 'uncertain' || call.status === 'failed') throw notPlaced(call);
  return call;
}
