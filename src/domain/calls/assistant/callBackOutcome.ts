import type { LiveCallRecord } from '../callRecord';
import type { AssistantZandleOutcome } from '../callRecordParts';
import { isTerminalCallStatus } from '../callStatuses';

/**
 * During an assistant call the owner can have the caller asked to call back later. These rules keep
 * the call's record of it: a later choice or the owner joining voids it, and a call that ends with
 * it standing and heard says so in its outcome and summary.
 */

/** What the owner's message asks the assistant to do. */
export type AssistantZandleChoice = 'call-back-later' | 'take-message' | 'wait' | 'say';

const callBackLine = 'Asked to call back later';

/** Voids the call-back outcome; a first voiding time is never moved. */
export function supersedeAssistantZandleOutcome(
  call: LiveCallRecord,
  time: number,
): LiveCallRecord {
  const outcome = call.assistantZandleOutcome;
  if (!outcome || outcome.supersededAt !== undefined) return call;
  return { ...call, assistantZandleOutcome: { ...outcome, supersededAt: time } };
}

export function applyAssistantZandleChoice(
  call: LiveCallRecord,
  messageId: string,
  choice: AssistantZandleChoice,
  time: number,
): LiveCallRecord {
  if (choice === 'say' || isTerminalCallStatus(call.status)) return call;
  if (choice !== 'call-back-later') return supersedeAssistantZandleOutcome(call, time);
  const current = call.assistantZandleOutcome;
  if (ownerJoined(call) || current?.zandleId === messageId) return call;
  return {
    ...call,
    assistantZandleOutcome: {
      zandleId: messageId,
      revision: (current?.revision ?? 0) + 1,
      outcome: 'asked_to_call_back_later',
    },
  };
}

/** Notes when the assistant's words for the owner's message reached the caller. */
export function recordAssistantZandleAudio(
  call: LiveCallRecord,
  message: { id: string; callId: string; status: string } | undefined,
  time: number,
): LiveCallRecord {
  const outcome = call.assistantZandleOutcome;
  if (!outcome || outcome.audioForwardedAt !== undefined || outcome.supersededAt !== undefined) {
    return call;
  }
  const isHeard =
    !isTerminalCallStatus(call.status) &&
    !ownerJoined(call) &&
    message?.status === 'accepted' &&
    message.callId === call.id &&
    message.id === outcome.zandleId;
  return isHeard
    ? { ...call, assistantZandleOutcome: { ...outcome, audioForwardedAt: time } }
    : call;
}

/** The summary of a call whose caller was asked to call back; nothing for any other call. */
export function ownerDirectedCallSummary(call: LiveCallRecord, summary = ''): string | undefined {
  if (call.assistantOutcome !== 'asked_to_call_back_later') return undefined;
  return withCallBackLine(summary) || callBackLine;
}

/** Whether `reconcileAssistantZandleOutcome` still has something to settle on the call. */
export function assistantZandleOutcomePending(call: LiveCallRecord): boolean {
  const outcome = call.assistantZandleOutcome;
  if (!outcome || outcome.supersededAt !== undefined || call.assistantOutcome) return false;
  return ownerJoined(call) || completed(call) !== call;
}

/** Joins the facts of another worker's copy of the call into the call being written. */
export function reconcileAssistantZandleOutcome(
  call: LiveCallRecord,
  other: LiveCallRecord | undefined,
  time: number,
): LiveCallRecord {
  let result = call;
  const outcome = mergedOutcome(call.assistantZandleOutcome, other?.assistantZandleOutcome);
  if (outcome !== call.assistantZandleOutcome) {
    result = { ...result, assistantZandleOutcome: outcome };
  }
  if (!result.assistantOutcome && other?.assistantOutcome === 'asked_to_call_back_later') {
    result = { ...result, assistantOutcome: other.assistantOutcome };
  }
  if (ownerJoined(result)) result = supersedeAssistantZandleOutcome(result, time);
  return completed(result);
}

function ownerJoined(call: LiveCallRecord): boolean {
  return call.participation === 'owner_active' || call.assistance?.phase === 'human';
}

/** An ended call whose outcome stands and was heard carries it in its outcome and summary. */
function completed(call: LiveCallRecord): LiveCallRecord {
  const outcome = call.assistantZandleOutcome;
  const assistantOutcome = 'asked_to_call_back_later';
  if (
    !isTerminalCallStatus(call.status) ||
    outcome?.audioForwardedAt === undefined ||
    outcome.supersededAt !== undefined ||
    (call.assistantOutcome && call.assistantOutcome !== assistantOutcome)
  ) {
    return call;
  }
  const summary = withCallBackLine(call.summary) || call.summary;
  if (call.assistantOutcome === assistantOutcome && call.summary === summary) return call;
  return { ...call, assistantOutcome, summary };
}

/** The trimmed summary ending with the call-back line; a blank summary gives empty text. */
function withCallBackLine(summary: string): string {
  const text = summary.trim();
  return !text || text.endsWith(callBackLine) ? text : `${text}\n\n${callBackLine}`;
}

function mergedOutcome(
  own: AssistantZandleOutcome | undefined,
  other: AssistantZandleOutcome | undefined,
): AssistantZandleOutcome | undefined {
  if (!own || !other) return own ?? other;
  if (own.revision !== other.revision) return own.revision > other.revision ? own : other;
  if (own.zandleId !== other.zandleId) return other;
  const audioForwardedAt = earliest(own.audioForwardedAt, other.audioForwardedAt);
  const supersededAt = earliest(own.supersededAt, other.supersededAt);
  if (audioForwardedAt === own.audioForwardedAt && supersededAt === own.supersededAt) return own;
  return {
    ...own,
    ...(audioForwardedAt !== undefined && { audioForwardedAt }),
    ...(supersededAt !== undefined && { supersededAt }),
  };
}

function earliest(one: number | undefined, other: number | undefined): number | undefined {
  if (one === undefined || other === undefined) return one ?? other;
  return Math.min(one, other);
}
