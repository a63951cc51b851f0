import { askedAgainWhenLost } from '@/api';
import type { PendingCommand, PendingCommands } from '@/data';
import {
  assistantTaskMinutes,
  isTerminalCallStatus,
  normalizeDestination,
  type SyncedCall,
  type WorkspaceSnapshot,
} from '@/domain';
import type { DirectDial } from './dialDirect';

/** Whether a call's transcript is kept, when whoever places it doesn't say. */
export const DEFAULT_CALL_CAPTURE = true;

export type CallOrder = {
  lineId: string;
  /** E.164. */
  destination: string;
  /** The brief for the assistant, which then places the call. */
  objective?: string;
  capture: boolean;
  recordAudio?: boolean;
  ownerDelivery?: 'cellular';
};

/** What was typed, as E.164; throws the sentence of the rule that refuses it. */
export function canonicalDestination(typed: string, country?: string): string {
  return normalizeDestination(typed, country).number;
}

/** The assistant makes it, or it reaches the owner through the cell. */
export const needsNoPhone = ({ objective, ownerDelivery }: CallOrder): boolean =>
  Boolean(objective) || ownerDelivery === 'cellular';

/** `over`: it has ended before its placing could be told. */
export type PlacedCall = { callId: string; over?: boolean };

export function placedCall({ id, status }: SyncedCall): PlacedCall {
  return { callId: id, ...(isTerminalCallStatus(status) && { over: true }) };
}

type KnownCall = Pick<SyncedCall, 'id' | 'status'>;

export type CallCommands = {
  accountId: string;
  pending: Pick<PendingCommands, 'begin' | 'find' | 'carryOut'>;
  calls: readonly KnownCall[];
};

type Send = (body: object) => Promise<SyncedCall>;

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
  steps: { send: Send; readWorkspace(): Promise<Pick<WorkspaceSnapshot, 'calls'>> },
): Promise<SyncedCall> {
  const identity = { accountId, ...remoteCallCommand(order) };
  const open = pending.find(identity);
  if (open && !open.lost) completeEnded(open, calls);
  const { requestId } = pending.begin(identity);
  const call = await pending.carryOut(identity, {
    send: () => askedAgainWhenLost(() => steps.send(callBody(order, requestId))),
    find: async () => (await steps.readWorkspace()).calls.find(({ id }) => id === requestId),
  });
  // The service itself doesn't know yet, so a repeat must only ask it again.
  if (call.status === 'uncertain') pending.begin(identity, requestId);
  if (call.status === 'uncertain' || call.status === 'failed') throw notPlaced(call);
  return call;
}

function completeEnded(command: PendingCommand, calls: readonly KnownCall[]): void {
  const call = calls.find(({ id }) => id === command.requestId);
  if (call && isTerminalCallStatus(call.status)) command.complete();
}

function fingerprintOf({ lineId, destination, capture, recordAudio }: CallOrder): string {
  return JSON.stringify([lineId, destination, null, capture, recordAudio]);
}

/**
 * A call that this phone joins once the service has created it. The same order keeps its request id
 * while its outcome is open. The call bears that id, and once it is seen to have ended, the order means
 * another call: nobody was rung before this phone had joined.
 */
export function directCall(
  order: CallOrder,
  { accountId, pending, calls }: CallCommands,
  send: Send,
): Pick<DirectDial, 'create' | 'giveUp'> {
  const identity = { accountId, kind: 'call', fingerprint: fingerprintOf(order) } as const;
  const open = pending.find(identity);
  if (open) completeEnded(open, calls);
  const command = pending.begin(identity);
  return {
    giveUp: command.complete,
    async create() {
      const call = await askedAgainWhenLost(() => send(callBody(order, command.requestId)));
      // A repeat is answered with the first call. When that is over, nobody is being called, and the
      // order means another call only once the owner can see how it ended.
      const stands = call.status !== 'uncertain' && !isTerminalCallStatus(call.status);
      if (stands || call.status === 'failed') command.complete();
      if (!stands) throw notPlaced(call);
      return call;
    },
  };
}

const notPlaced = (call: SyncedCall) =>
  new Error(call.error || 'Check call activity before retrying.');

function callBody({ objective, recordAudio, ...order }: CallOrder, requestId: string): object {
  return {
    requestId,
    ...order,
    ...(objective && { objective, maxDurationMinutes: assistantTaskMinutes }),
    ...(recordAudio !== undefined && { recordAudio, recordingPolicy: 1 }),
  };
}
