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
  /** Who is signed in: with them the device keeps what was sent. */
  ownerId: string;
  pending: Pick<PendingCommands, 'begin' | 'find' | 'carryOut'>;
  calls: readonly KnownCall[];
};

export type SendCall = (body: object) => Promise<SyncedCall>;

export function completeEnded(command: PendingCommand, calls: readonly KnownCall[]): void {
  const call = calls.find(({ id }) => id === command.requestId);
  if (call && isTerminalCallStatus(call.status)) command.complete();
}

export const notPlaced = (call: SyncedCall) =>
  new Error(call.error || 'Check call activity before retrying.');

export function callBody(
  { objective, recordAudio, ...order }: CallOrder,
  requestId: string,
): object {
  return {
    requestId,
    ...order,
    ...(objective && { objective, maxDurationMinutes: assistantTaskMinutes }),
    ...(recordAudio !== undefined && { recordAudio, recordingPolicy: 1 }),
  };
}
