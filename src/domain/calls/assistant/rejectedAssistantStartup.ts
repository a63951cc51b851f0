// Only a service runs this, never the app.

import type { LiveCallRecord } from '../callRecord';
import { isTerminalCallStatus } from '../callStatuses';
import { LiveError } from '../liveError';

/** The usage reserved for a call is given back only on complete proof that none of it was used. */

export type AssistantUsageHold = {
  /**
   * The lower bound for the evidence: neither the first bridge nor the sent session start may be
   * earlier than this.
   */
  at: number;
  /** The voice provider's sessions opened under it. */
  providers: readonly { id: string; closed?: boolean }[];
  /**
   * Must be a finite time no earlier than the rejection; without it nothing can be proven.
   */
  stopRequestedAt?: number;
  startedAt?: number;
  completedAt?: number;
  /**
   * Even 0 counts as use, because the proof needs this to be absent.
   */
  chargedMs?: number;
};

/**
 * What is known of the startup. Gaps count against the proof: a lost event, a worker still running
 * or an unsent session start each keeps the reservation.
 */
export type AssistantStartupEvidence = {
  /** How many events were lost. */
  ledgerDropped: number;
  /**
   * Order matters, as the first entry has to be the bridge start.
   */
  events: readonly {
    type: string;
    at: number;
    generation?: number;
    resumed?: boolean;
    code?: unknown;
    providerId?: string;
  }[];
  everJoined?: boolean;
  sessionStartSentAt?: number;
  sessionStartedAt?: number;
  workerStopped: boolean;
};

export type RejectedAssistantStartup = { providerId: string; code: string; rejectedAt: number };

/**
 * Any of these after the first event shows that the session got further than a refused start, so
 * the proof fails.
 */
const progressEvents = [
  'live_start_confirmed',
  'live_started',
  'rollover',
  'rollover_retry',
  'interruption',
];

export function assistantCreditRejection(code: string): boolean {
  return code === 'credit_balance_exhausted' || code === 'insufficient_quota';
}

/**
 * Returns the rejection only when four findings agree: a credit refusal, a stopped worker on an
 * ended call, a single fresh bridge and no sign of use. Otherwise it throws, so a caller cannot
 * mistake doubt for permission to release the hold.
 */
export function reconcileRejectedAssistantStartup(input: {
  hold: AssistantUsageHold;
  evidence: AssistantStartupEvidence;
  call: Pick<LiveCallRecord, 'status'>;
}): RejectedAssistantStartup {
  const { hold, evidence, call } = input;
  const rejection = creditRejection(hold, evidence);
  const stopped = evidence.workerStopped && isTerminalCallStatus(call.status);
  if (rejection && stopped && isCleanFirstBridge(hold, evidence) && isUnused(hold, evidence)) {
    return rejection;
  }
  throw new LiveError({
    status: 409,
    code: 'ASSISTANT_STARTUP_UNPROVEN',
    message:
      'This reservation has no complete proof of a rejected, unused assistant startup. It was retained.',
  });
}

/**
 * The defaults make a missing time fail its comparison: no finite time is at or before -Infinity,
 * or at or after Infinity. With a start sent at 20 and a stop at 30, a rejection at 30 fits and
 * one at 31 does not.
 */
function creditRejection(
  { providers: [provider, another], stopRequestedAt = -Infinity }: AssistantUsageHold,
  { events, sessionStartSentAt = Infinity }: AssistantStartupEvidence,
): RejectedAssistantStartup | undefined {
  // Exactly one provider session, not marked closed, may exist; a second could have used some of
  // the hold.
  if (!provider || provider.closed || another) return undefined;
  const event = events.find(
    ({ type, code, providerId, generation, at }) =>
      type === 'live_start_rejected' &&
      assistantCreditRejection(String(code)) &&
      providerId === provider.id &&
      generation === 1 &&
      sessionStartSentAt <= at &&
      at <= stopRequestedAt,
  );
  return event && { providerId: provider.id, code: String(event.code), rejectedAt: event.at };
}

/**
 * A lost event could have been a sign of progress, so even one spoils the proof. A resumed or
 * second bridge does too, since earlier use could lie behind it.
 */
function isCleanFirstBridge(hold: AssistantUsageHold, evidence: AssistantStartupEvidence): boolean {
  const [first, ...later] = evidence.events;
  return (
    evidence.ledgerDropped === 0 &&
    first?.type === 'bridge_start' &&
    first.generation === 1 &&
    first.resumed === false &&
    first.at >= hold.at &&
    !later.some(({ type }) => type === 'bridge_start' || progressEvents.includes(type))
  );
}

function isUnused(hold: AssistantUsageHold, evidence: AssistantStartupEvidence): boolean {
  // NaN stands in for a missing time and fails the finite check below.
  const { sessionStartSentAt = NaN } = evidence;
  // These are compared with undefined rather than tested for truth, so a time or charge of 0 is
  // still a sign of use.
  const signsOfUse = [hold.completedAt, hold.startedAt, hold.chargedMs, evidence.sessionStartedAt];
  return (
    signsOfUse.every((sign) => sign === undefined) &&
    !evidence.everJoined &&
    Number.isFinite(hold.stopRequestedAt) &&
    Number.isFinite(sessionStartSentAt) &&
    sessionStartSentAt >= hold.at
  );
}
