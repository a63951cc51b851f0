import type { LiveCallRecord } from '@/domain';
import {
  callHasEnded,
  isOutgoingOrAnswered,
  ownerJoinPending,
  ownerParticipations,
} from './callStatus';

/** These fields stay as they were when a call ends; `assistantOnCall` knows better. */
export function assistantIsActive(
  call: Pick<LiveCallRecord, 'assistantJoined' | 'assistantStatus'>,
): boolean {
  return call.assistantJoined === true && call.assistantStatus === 'active';
}

export function assistantOnCall(call: LiveCallRecord): boolean {
  return !callHasEnded(call.status) && assistantIsActive(call);
}

/** The assistant had the call, and the owner never picked up. */
export function assistantHandled(call: LiveCallRecord): boolean {
  return (
    isOutgoingOrAnswered(call) &&
    (call.mode === 'delegate' || call.participation === 'assistant_active') &&
    !ownerParticipations.has(call.participation)
  );
}

export function tookMessage(call: LiveCallRecord): boolean {
  return (
    call.direction === 'incoming' &&
    assistantHandled(call) &&
    (call.intake?.status === 'submitted' || call.messageOutcome === 'left')
  );
}

/** Why the owner didn't get an incoming call, where the phone is to blame. */
export function whyOwnerMissed(call: LiveCallRecord): 'tried-to-answer' | 'not-rung' | undefined {
  if (call.direction !== 'incoming') return undefined;
  const attempt = call.ownerAnswerAttempt;
  if (attempt) return attempt.connectedAt === undefined ? 'tried-to-answer' : undefined;
  return call.devicesUnreachable ? 'not-rung' : undefined;
}

/** Whether the owner may step in unasked. While somebody is invited, the call is joined by invitation. */
export function canJoinAssistant(call: LiveCallRecord): boolean {
  const incomingRoomCall = call.transport === 'room' && call.direction === 'incoming';
  const { phase = 'assistant' } = call.assistance ?? {};
  return (
    (phase === 'assistant' || phase === 'ended') &&
    !call.clientSid &&
    (call.mode === 'delegate' || incomingRoomCall) &&
    call.participation !== 'owner_active' &&
    (ownerJoinPending(call) || assistantIsActive(call))
  );
}
