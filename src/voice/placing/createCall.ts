import { askedAgainWhenLost } from '@/api';
import type { PendingCommand, PendingCommands } from '@/data';
import {
  assistantTaskMinutes,
  isTerminalCallStatus,
  normalizeDestination,
  type SyncedCall,
} from '@/domain';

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

type KnownCall = Pick<SyncedCall, 'id' | 'status'>;

/**
 * The same order keeps its request id while its outcome is open. The call bears that id, and once it
 * is seen to have ended, the order means another call.
 */
export function beginCall(
  accountId: string,
  order: CallOrder,
  { pending, calls }: { pending: Pick<PendingCommands, 'begin'>; calls: readonly KnownCall[] },
): PendingCommand {
  const identity = { accountId, kind: 'call', fingerprint: fingerprintOf(order) } as const;
  const command = pending.begin(identity);
  const call = calls.find(({ id }) => id === command.requestId);
  if (!call || !isTerminalCallStatus(call.status)) return command;
  command.complete();
  return pending.begin(identity);
}

function fingerprintOf(order: CallOrder): string {
  const { lineId, destination, objective, capture, recordAudio, ownerDelivery } = order;
  const delivery = ownerDelivery ? [ownerDelivery] : [];
  return JSON.stringify([lineId, destination, objective, capture, recordAudio, ...delivery]);
}

/** Has the service create the call. An uncertain answer leaves the command open for a repeat. */
export async function createCall(
  { objective, recordAudio, ...order }: CallOrder,
  command: PendingCommand,
  send: (body: object) => Promise<SyncedCall>,
): Promise<SyncedCall> {
  const body = {
    requestId: command.requestId,
    ...order,
    ...(objective && { objective, maxDurationMinutes: assistantTaskMinutes }),
    ...(recordAudio !== undefined && { recordAudio, recordingPolicy: 1 }),
  };
  const call = await askedAgainWhenLost(() => send(body));
  // A repeat is answered with the first call. When that is over, nobody is being called, and the
  // order means another call only once the owner can see how it ended.
  const stands = call.status !== 'uncertain' && !isTerminalCallStatus(call.status);
  if (stands || call.status === 'failed') command.complete();
  if (!stands) throw new Error(call.error || 'Check call activity before retrying.');
  return call;
}
