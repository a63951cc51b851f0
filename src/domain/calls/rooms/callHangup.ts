import { z } from 'zod';

import type { LiveCallRecord } from '../callRecord';
import { CallParticipation } from '../callRecordParts';
import { isTerminalCallStatus } from '../callStatuses';
import { roomRefusal } from './callRoom';

export type CallDeviceHangup = {
  action: 'end' | 'leave';
  /** The service acts before the device drops its own leg. */
  serverFirst: boolean;
};

/** A hang-up ends the call only for the person who has it; `requestId` is their invitation. */
export function planCallDeviceHangup(
  { assistance, mode, participation }: LiveCallRecord,
  requestId?: string,
): CallDeviceHangup {
  const hasCall = assistance
    ? assistance.requests.some(({ id, status }) => id === requestId && status === 'active')
    : mode === 'direct' || participation === 'owner_active';
  return {
    action: hasCall ? 'end' : 'leave',
    serverFirst: mode !== 'direct' || assistance !== undefined,
  };
}

/** What a request to end an assistant call saw of it. */
export const AssistantCallEndExpectation = z.object({
  mediaGeneration: z.int().min(1),
  expectedAssistant: z.object({
    joined: z.literal(true),
    status: z.literal('active'),
    participation: CallParticipation.nullable(),
  }),
});
export type AssistantCallEndExpectation = z.infer<typeof AssistantCallEndExpectation>;

/** Keeps a late "End" from cutting off somebody who has taken the call since. */
export function assertAssistantCallEnd(
  call: LiveCallRecord,
  { mediaGeneration, expectedAssistant }: AssistantCallEndExpectation,
): void {
  const unchanged =
    call.mediaGeneration === mediaGeneration &&
    call.assistantJoined === true &&
    call.assistantStatus === 'active' &&
    (call.participation ?? null) === expectedAssistant.participation &&
    !isTerminalCallStatus(call.status);
  if (!unchanged) {
    throw roomRefusal(
      'stale',
      409,
      'This assistant call changed. Check its current state before ending it.',
    );
  }
}
