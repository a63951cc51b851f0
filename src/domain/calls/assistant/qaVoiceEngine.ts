// Only a service runs this, never the app.

import { z } from 'zod';
import { textLimit } from '../../base/textLimit';

import { taggedError } from '../../base/taggedError';
import type { LiveCallRecord } from '../callRecord';
import { AssistantVoiceSelection } from './assistantVoiceSelection';

/** Asks that the next call of one designated caller to one line runs on a chosen voice engine. */
export const QaVoiceEngineRequest = z.object({
  requestId: z.string().min(1).check(textLimit(100)),
  lineId: z.string(),
  callerNumber: z.string(),
  selection: AssistantVoiceSelection,
});
export type QaVoiceEngineRequest = z.infer<typeof QaVoiceEngineRequest>;

export class QaVoiceEngineRejected extends taggedError('QaVoiceEngineRejected')<{
  message: string;
}> {}

/** A caller and receiving line that an account has set aside for such trials. */
export type QaDesignation = { ownerAccountId: string; lineId: string; callerNumber: string };

export function authorizeQaVoiceEngine(
  ownerAccountId: string,
  designations: readonly QaDesignation[],
  request: QaVoiceEngineRequest,
): QaVoiceEngineRequest {
  const designated = designations.some(
    (designation) =>
      designation.ownerAccountId === ownerAccountId &&
      designation.lineId === request.lineId &&
      designation.callerNumber === request.callerNumber,
  );
  if (!designated) {
    throw new QaVoiceEngineRejected({ message: 'Choose the designated QA caller and receiver.' });
  }
  return request;
}

export type QaVoiceEngineIntent = {
  lineId: string;
  callerNumber: string;
  createdAt: number;
  expiresAt: number;
  /** The call that used the trial up. */
  consumedBy?: string;
};

/** The trial, marked as used by this call, or nothing when it is not meant for it. */
export function consumeQaVoiceEngine<Intent extends QaVoiceEngineIntent>(
  intent: Intent | undefined,
  call: Pick<LiveCallRecord, 'id' | 'createdAt' | 'direction' | 'lineId' | 'destination'>,
  now: number,
): (Intent & { consumedBy: string }) | undefined {
  const meant =
    intent !== undefined &&
    intent.consumedBy === undefined &&
    now < intent.expiresAt &&
    call.createdAt >= intent.createdAt &&
    call.direction === 'incoming' &&
    call.lineId === intent.lineId &&
    call.destination === intent.callerNumber;
  return meant ? { ...intent, consumedBy: call.id } : undefined;
}
