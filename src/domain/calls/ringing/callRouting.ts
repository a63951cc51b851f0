/*
 * Defines the phases, events, commands and deadlines with which an incoming call is routed, and
 * computes its deadlines, its final phase and its rescue route. `routingPhaseHolder` is the table
 * the rest leans on: `phaseAfterHangup` reads from it which phases are over, and
 * `defaultRoutingDeadline` which ones need a deadline. An event describes what happened, and a
 * `RoutingStep` holds the resulting state with the commands to carry out. The functions keep no
 * state and read no clock; the time is passed in.
 */
import type { IncomingCallRoute, ReasonAssessment } from '../incomingCallRoute';

/** What the service keeps of an incoming call while it routes it, and what moves that record. */

export const callRoutingPhases = [
  'ringing-owner',
  'active',
  'coordinating',
  'triaging',
  'triage-completed',
  'taking-message',
  'collecting-reason',
  'assessing-reason',
  'saving-message',
  'declining',
  'closing',
  'ring-ended',
  'assistant-fallback',
  'assistant-failed',
  'assistant-failed-ending',
  'reason-timeout',
  'assistant-failed-ended',
  'bridge-uncertain-ended',
  'ended',
] as const;
/**
 * Derived from the list, so a phase added there does not compile until `routingPhaseHolder` says
 * what holds it.
 */
export type CallRoutingPhase = (typeof callRoutingPhases)[number];

/** What keeps a call in each phase. */
export const routingPhaseHolder: Readonly<
  Record<CallRoutingPhase, 'ring' | 'person' | 'join' | 'assistant' | 'deadline' | 'ended'>
> = {
  'ringing-owner': 'ring',
  active: 'person',
  coordinating: 'join',
  triaging: 'deadline',
  'triage-completed': 'assistant',
  'taking-message': 'assistant',
  'collecting-reason': 'deadline',
  'assessing-reason': 'deadline',
  'saving-message': 'deadline',
  declining: 'deadline',
  closing: 'deadline',
  'ring-ended': 'deadline',
  'assistant-fallback': 'deadline',
  'assistant-failed': 'ended',
  'assistant-failed-ending': 'deadline',
  'reason-timeout': 'ended',
  'assistant-failed-ended': 'ended',
  'bridge-uncertain-ended': 'ended',
  ended: 'ended',
};

export const routingDeadlineKinds = [
  'reason',
  'assessment',
  'triage',
  'escalation',
  'assistant-start',
  'assistant-end',
  'route',
] as const;
export type RoutingDeadlineKind = (typeof routingDeadlineKinds)[number];

/**
 * All in milliseconds. A screening has two windows: 45 seconds for its deadline and 90 seconds as
 * the outer bound in `absoluteAt`. `retry` belongs to no deadline kind.
 */
export const routingWindowsMs = {
  reason: 45_000,
  assessment: 20_000,
  screening: 45_000,
  screeningAbsolute: 90_000,
  messageTakerStart: 25_000,
  goodbye: 30_000,
  route: 30_000,
  /** After a command that failed. */
  retry: 5000,
} as const;

export type RoutingDeadline = {
  /** The call's id. */
  id: string;
  kind: RoutingDeadlineKind;
  /**
   * In milliseconds, on the same clock as the `now` given to `routingDeadline`.
   */
  at: number;
  /** Bounds a screening, however long the caller talks. */
  absoluteAt?: number;
};

export type CallRouting = {
  callId: string;
  /**
   * Without a phase a call gets no default deadline, and `phaseAfterHangup` leaves it without one.
   */
  phase?: CallRoutingPhase;
  deadline?: RoutingDeadline;
  /** How many reasons the caller has given. */
  reasonAttempt?: number;
};

/** Only a rescue closes a call; the routing decision never does. */
export type RoutingRoute = IncomingCallRoute | { action: 'close' };

/**
 * `assess-reason` carries the number of the attempt, and so does the event `reason-assessed`. An
 * assessment can thus be matched to the reason it belongs to.
 */
export type RoutingCommand =
  | { type: 'ring-owner' }
  | { type: 'stop-ringback' }
  | { type: 'start-assistant' }
  | { type: 'speak'; prompt: 'message-saved' | 'declined' | 'closing' | 'reason' }
  | { type: 'start-reason-transcription' }
  | { type: 'assess-reason'; text: string; attempt: number }
  | { type: 'decide'; assessment: ReasonAssessment }
  | { type: 'end-call'; reconcile: boolean }
  | { type: 'expire-message-taker-start' }
  | { type: 'rescue' }
  | { type: 'expire-screening' }
  | { type: 'offer-join'; reason?: string }
  | { type: 'apply-ring-rules' }
  | { type: 'end-after-step-in' };

/** The state on which a route was decided. */
export type RoutingBasis = Pick<CallRouting, 'phase' | 'reasonAttempt'> & {
  /**
   * Together with the phase and the count of reasons, this is enough to tell whether the state has
   * moved on since the route was decided.
   */
  deadline?: Pick<RoutingDeadline, 'kind' | 'at'>;
};

/**
 * The two command results carry the whole command, so they can be handled without remembering what
 * was sent.
 */
export type RoutingEvent =
  | { type: 'routed'; route: RoutingRoute; basis?: RoutingBasis }
  | { type: 'reason-heard'; text: string }
  | { type: 'reason-assessed'; attempt: number; assessment: ReasonAssessment }
  | { type: 'speech-ended' }
  | { type: 'command-succeeded'; command: RoutingCommand }
  | { type: 'command-failed'; command: RoutingCommand; outcome: string }
  | { type: 'deadline-passed' }
  | {
      type: 'screening-decided';
      route: RoutingRoute;
      summary?: string;
      heldForMessage?: boolean;
      offerJoin?: boolean;
      reason?: string;
    }
  | { type: 'join-offered' }
  | { type: 'step-in-failed' }
  | { type: 'assistant-failed'; messageHeard?: boolean; role?: string }
  | { type: 'end-requested' }
  | { type: 'ring-ended' }
  | { type: 'deadline-missing' };

export type RoutingStep = {
  routing: CallRouting;
  /** To be carried out in this order. */
  commands: RoutingCommand[];
  /** A change to the call's stored record. */
  record?:
    | { summary: string }
    | { callerReason: string }
    | { reasonCollected: ReasonAssessment }
    | { screeningReason: string }
    | { failed: string };
};

/**
 * Compares with `some`, because `includes` on this typed list would not take an `unknown` value.
 */
export function isCallRoutingPhase(value: unknown): value is CallRoutingPhase {
  return callRoutingPhases.some((phase) => phase === value);
}

/** The phase that a call reaches when its end is confirmed. */
export function phaseAfterHangup(phase?: CallRoutingPhase): CallRoutingPhase | undefined {
  // A phase that is already over stays as it is. Otherwise `assistant-failed` would be overwritten
  // with `ended`, and a second confirmation could change the result.
  if (phase === undefined || routingPhaseHolder[phase] === 'ended') return phase;
  // A caller who hangs up in `collecting-reason` ends in `reason-timeout`; one who does so in
  // `triaging` ends in `ended`.
  return phase === 'collecting-reason' ? 'reason-timeout' : 'ended';
}

/**
 * Both kinds of screening share one window. The full `Record` makes a new kind fail to compile
 * until it has a window here.
 */
const windowOfKind: Record<RoutingDeadlineKind, number> = {
  reason: routingWindowsMs.reason,
  assessment: routingWindowsMs.assessment,
  triage: routingWindowsMs.screening,
  escalation: routingWindowsMs.screening,
  'assistant-start': routingWindowsMs.messageTakerStart,
  'assistant-end': routingWindowsMs.goodbye,
  route: routingWindowsMs.route,
};

/**
 * A `triage` deadline set at 0 falls due at 45,000 with an `absoluteAt` of 90,000. A `goodbye` is
 * reached through the kind `assistant-end` and falls due at 30,000, without an outer bound.
 */
export function routingDeadline(
  callId: string,
  kind: RoutingDeadlineKind,
  now: number,
): RoutingDeadline {
  const screening = kind === 'triage' || kind === 'escalation';
  // Spreading `false` adds nothing, so for other kinds `absoluteAt` is absent rather than
  // `undefined`.
  return {
    id: callId,
    kind,
    at: now + windowOfKind[kind],
    ...(screening && { absoluteAt: now + routingWindowsMs.screeningAbsolute }),
  };
}

/** The other phases that last until a deadline are goodbyes. */
const deadlineKindOfPhase: Partial<Record<CallRoutingPhase, RoutingDeadlineKind>> = {
  'collecting-reason': 'reason',
  'assessing-reason': 'assessment',
  triaging: 'triage',
  'ring-ended': 'route',
  'assistant-fallback': 'route',
};

/**
 * Derives a deadline from the phase alone. `triaging` gets 45 seconds, while `declining` is not in
 * the table above and falls back to `assistant-end` with 30. The kinds `escalation` and
 * `assistant-start` never result from this.
 */
export function defaultRoutingDeadline(
  callId: string,
  phase: CallRoutingPhase | undefined,
  now: number,
): RoutingDeadline | undefined {
  // A phase held by a ring, a person, a join or the assistant gets no deadline here, nor does one
  // that is over.
  if (phase === undefined || routingPhaseHolder[phase] !== 'deadline') return undefined;
  return routingDeadline(callId, deadlineKindOfPhase[phase] ?? 'assistant-end', now);
}

/** The route of a call whose phase has stalled. */
export function rescueRoute(facts: {
  /** The route last applied. */
  route?: RoutingRoute;
  ownerMissed?: boolean;
  messageHeard?: boolean;
  reasonPrompts: number;
}): RoutingRoute {
  // The order of these checks decides. A ring or a decline that still holds is repeated as it was,
  // so a declined call is not turned into a message even if the caller has left one.
  const { route } = facts;
  if (route?.action === 'ring_owner' && !facts.ownerMissed) return route;
  if (route?.action === 'decline') return route;
  if (facts.messageHeard) return { action: 'save_message', reason: 'owner_unavailable' };
  // With 0 or 1 prompts so far the caller is asked for a reason; from 2 on the call is closed,
  // which keeps a rescue from asking forever.
  return { action: facts.reasonPrompts < 2 ? 'collect_reason' : 'close' };
}
