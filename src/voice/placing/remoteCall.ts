import { askedAgainWhenLost } from '@/api';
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

/** Places one. It may be over by the time that the service can tell of it. */
export async function createRemoteCall(
  order: CallOrder,
  { accountId, pending, calls }: CallCommands,
  steps: { send: SendCall; readWorkspace(): Promise<Pick<WorkspaceSnapshot, 'calls'>> },
): Promise<SyncedCall> {
  const identity = { accountId, ...remoteCallCommand(order) };
  const open = pending.find(identity);
  if (open && !open.lost) completeEnded(open, calls);
  const { requestId } = pending.begin(identity);
  const call = await pending.carryOut(identity, {
    send: (_, lost) => askedAgainWhenLost(() => steps.send(callBody(order, requestId)), lost),
    find: async () => (await steps.readWorkspace()).calls.find(({ id }) => id === requestId),
  });
  // The service itself doesn't know yet, so a repeat must only ask it again.
  if (call.status === 'uncertain') pending.begin(identity, requestId);
  if (call.status === 'uncertain' || call.status === 'failed') throw notPlaced(call);
  return call;
}
