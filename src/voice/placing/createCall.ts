import { assistantTaskMinutes, normalizeDestination, type SyncedCall } from '@/domain';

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

/** The same order gives the same text, and so keeps its request id while its outcome is open. */
export function callOrderFingerprint(order: CallOrder): string {
  const { lineId, destination, objective, capture, recordAudio, ownerDelivery } = order;
  const delivery = ownerDelivery ? [ownerDelivery] : [];
  return JSON.stringify([lineId, destination, objective, capture, recordAudio, ...delivery]);
}

/** Has the service create the call. An uncertain answer leaves the command open for a repeat. */
export async function createCall(
  { objective, recordAudio, ...order }: CallOrder,
  command: { requestId: string; complete(): void },
  send: (body: object) => Promise<SyncedCall>,
): Promise<SyncedCall> {
  const call = await send({
    requestId: command.requestId,
    ...order,
    ...(objective && { objective, maxDurationMinutes: assistantTaskMinutes }),
    ...(recordAudio !== undefined && { recordAudio, recordingPolicy: 1 }),
  });
  if (call.status !== 'uncertain') command.complete();
  if (call.status === 'failed' || call.status === 'uncertain')
    throw new Error(call.error || 'Check call activity before retrying.');
  return call;
}
