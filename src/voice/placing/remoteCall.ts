import { askedAgainWhenLost } from '@/api';
import { accountWorkspaceIdentity, sentCalls, type PendingCommand, type SentCall } from '@/data';
import type { SyncedCall, WorkspaceSnapshot } from '@/domain';
import { ignoreFailure } from '../settlement';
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

/** An owner who comes back later than this has long heard of it. */
const KEPT_MS = 30 * 24 * 3_600_000;

type ReadCalls = () => Promise<Pick<WorkspaceSnapshot, 'calls'>>;

/** Places one. It may be over by the time that the service can tell of it. */
export async function createRemoteCall(
  order: CallOrder,
  commands: CallCommands,
  steps: { send: SendCall; readWorkspace: ReadCalls; refresh: () => Promise<unknown> },
): Promise<SyncedCall> {
  const { accountId, pending, calls } = commands;
  const identity = { accountId, ...remoteCallCommand(order) };
  const open = pending.find(identity);
  const unsent = open && toldUnsent.get(open);
  // Once such a call is over, only the same task is still the one that was to be tried again.
  const isAnother = unsent && unsent.objective !== order.objective;
  if (open && (isAnother || !open.lost)) completeEnded(open, calls);
  const command = pending.begin(identity);
  const call = await follow(order, command, commands, {
    ...steps,
    async send(lost) {
      const placed = await askedAgainWhenLost(
        () => steps.send(callBody(order, command.requestId)),
        lost,
      );
      // Only its record tells of it. Until that is there, who presses again still means this call.
      await steps.refresh().catch(ignoreFailure);
      return placed;
    },
  });
  if (call.status === 'uncertain' || call.status === 'failed') throw notPlaced(call);
  return call;
}

/** Has a command take effect, and sees to it that the app knows of it again if it is closed before. */
async function follow(
  order: Pick<CallOrder, 'lineId' | 'destination' | 'objective'>,
  command: PendingCommand,
  { accountId, ownerId, pending }: CallCommands,
  steps: { send(lost: () => void): Promise<SyncedCall>; readWorkspace: ReadCalls },
): Promise<SyncedCall> {
  const { lineId, destination, objective } = order;
  const { requestId } = command;
  const identity = { accountId, ...remoteCallCommand(order) };
  const until = Date.now() + KEPT_MS;
  const sent = objective && { accountId, lineId, destination, objective, requestId, until };
  async function onDevice(change: 'keep' | 'drop'): Promise<void> {
    if (sent) await sentCalls[change](await accountWorkspaceIdentity({ accountId: ownerId }), sent);
  }
  let inDoubt = false;
  toldUnsent.delete(command);
  try {
    const call = await pending.carryOut(identity, {
      async send(_, lost) {
        await onDevice('keep').catch(() => {});
        return steps.send(lost);
      },
      async find() {
        inDoubt = true;
        const { calls } = await steps.readWorkspace();
        inDoubt = false;
        return calls.find(({ id }) => id === requestId);
      },
    });
    // The service itself doesn't know yet, so a repeat must only ask it again.
    if (call.status === 'uncertain') pending.begin(identity, requestId);
    return call;
  } catch (failure) {
    toldUnsent.set(command, order);
    throw failure;
  } finally {
    if (!inDoubt && !command.left) await onDevice('drop').catch(() => {});
  }
}

/**
 * Finds out what became of the assistant's calls that the app was closed upon, and tells each: with
 * its record, or without one if it was never placed. Sends nothing. One that `tell` found no room for
 * is kept for the next start.
 */
export async function settleSentCalls(
  commands: CallCommands,
  readWorkspace: ReadCalls,
  tell: (sent: SentCall, call?: SyncedCall) => boolean,
): Promise<void> {
  const { accountId, ownerId, pending } = commands;
  const device = await accountWorkspaceIdentity({ accountId: ownerId });
  for (const sent of await sentCalls.read(device).catch(() => [])) {
    const identity = { accountId, ...remoteCallCommand(sent) };
    // One that is under way has somebody who waits for it.
    if (sent.accountId !== accountId || pending.find(identity)) continue;
    const command = pending.begin(identity, sent.requestId);
    command.lost = true;
    const closed = new Error('The app was closed.');
    follow(sent, command, commands, { send: () => Promise.reject(closed), readWorkspace })
      .then(
        (call) => tell(sent, call.status === 'failed' ? undefined : call),
        // Otherwise nobody could be asked, and the next start tries again.
        (failure: unknown) => failure === closed || tell(sent),
      )
      .then((told) => (told || command.left ? undefined : sentCalls.keep(device, sent)))
      .catch(() => {});
  }
}
