/*
 * Moves the routing of one call from phase to phase: it takes the current record, an event and the
 * time, and returns a new record with the commands to carry out. Nothing is performed here. The
 * caller runs the commands and reports their outcome as further events, and a deadline kept in the
 * record covers the case that no answer comes. Routes are applied in one place, whether they
 * arrive decided or follow from a failed assistant. Changes of phase or deadline go through one
 * helper, which drops the old deadline unless a new one is given.
 */
import {
  type CallRouting,
  type CallRoutingPhase,
  defaultRoutingDeadline,
  phaseAfterHangup,
  type RoutingBasis,
  type RoutingCommand,
  type RoutingDeadline,
  routingDeadline,
  type RoutingEvent,
  routingPhaseHolder,
  type RoutingRoute,
  type RoutingStep,
  routingWindowsMs,
} from './callRouting';

/**
 * Picks the one member of the event union with this type, so a helper can read its fields without
 * checks.
 */
type Event<Type> = Extract<RoutingEvent, { type: Type }>;

/**
 * Follows a finished or refused goodbye, or a caller who gave no reason in time. The reconciling
 * form serves a requested end and an overdue one.
 */
const hangUp: RoutingCommand = { type: 'end-call', reconcile: false };
const hangUpAndReconcile: RoutingCommand = { type: 'end-call', reconcile: true };
const stopRingback: RoutingCommand = { type: 'stop-ringback' };

/**
 * Applies one event to the routing of a call. An event that does not apply gives the same record
 * and no commands. Some events act in ended phases too, so a call that has ended gets none.
 */
export function transitionCallRouting(
  routing: CallRouting,
  event: RoutingEvent,
  now: number,
): RoutingStep {
  const { phase } = routing;
  switch (event.type) {
    case 'routed':
      // A route that names its basis counts only while the record still matches it. Without a
      // basis it is applied unconditionally.
      return event.basis && !standsOn(routing, event.basis)
        ? step(routing)
        : applyRoute(routing, event.route, now);
    case 'reason-heard':
      return phase === 'collecting-reason' ? reasonHeard(routing, event.text, now) : step(routing);
    case 'reason-assessed': {
      const { attempt, assessment } = event;
      // The attempt number ties an assessment to the words it was made from; one for an earlier
      // attempt is dropped.
      if (phase !== 'assessing-reason' || attempt !== routing.reasonAttempt) return step(routing);
      // Phase and deadline stay, so the assessment deadline still covers the wait for the
      // decision.
      return step(routing, [{ type: 'decide', assessment }], { reasonCollected: assessment });
    }
    case 'speech-ended':
      // The end of speech hangs up only after a goodbye. After the prompt for a reason, the caller
      // is still to speak.
      return step(routing, saysGoodbye(phase) ? [hangUp] : []);
    case 'command-succeeded':
      return commandSucceeded(routing, event.command);
    case 'command-failed':
      return commandFailed(routing, event, now);
    case 'deadline-passed':
      return deadlinePassed(routing, now);
    case 'screening-decided':
      return phase === 'triaging' ? screeningDecided(routing, event) : step(routing);
    case 'join-offered':
      return step(routing);
    case 'step-in-failed':
      // A repeated report must neither send the command again nor push the deadline back.
      return phase === 'assistant-failed-ending' || phase === 'assistant-failed-ended'
        ? step(routing)
        : step(enter(routing, 'assistant-failed-ending', now), [{ type: 'end-after-step-in' }]);
    case 'assistant-failed':
      return assistantFailed(routing, event, now);
    case 'end-requested':
      // The phase stays. The new deadline makes the hang-up be tried again if no success is
      // reported.
      return step(rearmed(routing, 'assistant-end', now), [hangUpAndReconcile]);
    case 'ring-ended':
      return phase === 'ringing-owner'
        ? step(enter(routing, 'ring-ended', now), [{ type: 'apply-ring-rules' }])
        : step(routing);
    case 'deadline-missing':
      // A call without a phase, or one held by a person or already ended, needs no deadline to
      // move it on. Others get a route deadline and a rescue at once.
      return !phase || ['person', 'ended'].includes(routingPhaseHolder[phase])
        ? step(routing)
        : step(rearmed(routing, 'route', now), [{ type: 'rescue' }]);
  }
}

/**
 * Compares the deadline by kind and time, so even the same phase with a renewed deadline counts as
 * a different state. Two missing deadlines match.
 */
function standsOn({ phase, deadline, reasonAttempt }: CallRouting, basis: RoutingBasis): boolean {
  return (
    basis.phase === phase &&
    basis.deadline?.kind === deadline?.kind &&
    basis.deadline?.at === deadline?.at &&
    basis.reasonAttempt === reasonAttempt
  );
}

function applyRoute(routing: CallRouting, route: RoutingRoute, now: number): RoutingStep {
  switch (route.action) {
    case 'ring_owner':
      // The phase does not change yet; the route deadline covers the time until the ring takes
      // effect.
      return step(rearmed(routing, 'route', now), [{ type: 'ring-owner' }]);
    case 'maravel_answer': {
      const takesMessage = route.reason === 'owner_unavailable';
      const screening = route.reason === 'triage' ? 'triage' : 'escalation';
      // Reason owner_unavailable waits for the assistant to start, triage gets the triage window,
      // and any other reason, such as urgent, the escalation window.
      const kind = takesMessage ? 'assistant-start' : screening;
      const deadline = routingDeadline(routing.callId, kind, now);
      const answered = moved(routing, takesMessage ? 'taking-message' : 'triaging', deadline);
      return step(answered, [stopRingback, { type: 'start-assistant' }]);
    }
    case 'save_message':
      return step(enter(routing, 'saving-message', now), [
        stopRingback,
        { type: 'speak', prompt: 'message-saved' },
      ]);
    case 'decline':
      return step(
        enter(routing, 'declining', now),
        [stopRingback, { type: 'speak', prompt: 'declined' }],
        { summary: 'Declined: this caller is in a blocked group.' },
      );
    case 'close':
      return step(enter(routing, 'closing', now), [
        stopRingback,
        { type: 'speak', prompt: 'closing' },
      ]);
    case 'collect_reason':
      return step(enter(routing, 'collecting-reason', now), [
        stopRingback,
        { type: 'start-reason-transcription' },
        { type: 'speak', prompt: 'reason' },
      ]);
  }
}

function reasonHeard(routing: CallRouting, text: string, now: number): RoutingStep {
  // The first reason is attempt 1. The number goes into both the record and the command, so that
  // the answer can be matched.
  const attempt = (routing.reasonAttempt ?? 0) + 1;
  return step(
    enter({ ...routing, reasonAttempt: attempt }, 'assessing-reason', now),
    [{ type: 'assess-reason', text, attempt }],
    { callerReason: text },
  );
}

function commandSucceeded(routing: CallRouting, { type }: RoutingCommand): RoutingStep {
  // The phase after a hang-up depends on the one before: triaging becomes ended, collecting-reason
  // becomes reason-timeout. No deadline is passed on, so the old one is cleared.
  if (type === 'end-call') return step(moved(routing, phaseAfterHangup(routing.phase)));
  if (type !== 'end-after-step-in') return step(routing);
  return step(moved(routing, 'assistant-failed-ended'), [], {
    failed: 'The voice assistant stopped before the owner answered.',
  });
}

function commandFailed(
  routing: CallRouting,
  { command: { type }, outcome }: Event<'command-failed'>,
  now: number,
): RoutingStep {
  const { callId, phase, deadline } = routing;
  // A rejected goodbye will never report its end, so the call is ended now. With another outcome
  // it may still be playing, and its end or the deadline hangs up.
  if (type === 'speak' && saysGoodbye(phase)) {
    return step(routing, outcome === 'rejected' ? [hangUp] : []);
  }
  const promptFailed =
    phase === 'collecting-reason' && (type === 'start-reason-transcription' || type === 'speak');
  if (type === 'decide' || type === 'apply-ring-rules' || promptFailed) {
    // The short route deadline replaces the current one, so a failed decision or prompt leads to a
    // rescue soon instead of after the full window.
    const at = now + routingWindowsMs.retry;
    return step(moved(routing, phase, { id: callId, kind: 'route', at }));
  }
  // Only a hang-up already watched by an assistant-end deadline gets a new one. In ring-ended with
  // a route deadline, the record stays as it is.
  const endFailed = type === 'end-call' && deadline?.kind === 'assistant-end';
  return step(endFailed ? rearmed(routing, 'assistant-end', now) : routing);
}

/** Where this gives a command, the passed deadline stays in the record: report each only once. */
function deadlinePassed(routing: CallRouting, now: number): RoutingStep {
  const { callId, phase } = routing;
  const kind = routing.deadline?.kind;
  // These three kinds mean the same in every phase, so they are handled before the phase is looked
  // at.
  if (kind === 'assistant-end') return step(routing, [hangUpAndReconcile]);
  if (kind === 'assistant-start') return step(routing, [{ type: 'expire-message-taker-start' }]);
  if (kind === 'route') return step(routing, [{ type: 'rescue' }]);
  // A missing kind counts as the phase's own deadline here and for collecting-reason;
  // assessing-reason below requires it to be named.
  if (phase === 'triaging' && (!kind || kind === 'triage' || kind === 'escalation')) {
    return step(routing, [{ type: 'expire-screening' }]);
  }
  if (phase === 'collecting-reason' && (!kind || kind === 'reason')) {
    return step(routing, [hangUp], { summary: 'The caller did not leave a reason.' });
  }
  if (phase === 'assessing-reason' && kind === 'assessment') {
    return step(routing, [{ type: 'decide', assessment: 'insufficient' }]);
  }
  // The deadline does not belong to this phase. It is replaced by the phase's default, if there is
  // one: ring-ended gets a route deadline, while active with a leftover triage deadline ends up
  // with none.
  return step(moved(routing, phase, defaultRoutingDeadline(callId, phase, now)));
}

function screeningDecided(routing: CallRouting, event: Event<'screening-decided'>): RoutingStep {
  const { route, summary, reason } = event;
  const record = summary === undefined ? undefined : { screeningReason: summary };
  // A call held for a message goes to message taking even when the route says to ring the owner.
  if (event.heldForMessage || route.action !== 'ring_owner') {
    return step(moved(routing, 'taking-message'), [], record);
  }
  const command: RoutingCommand = event.offerJoin
    ? { type: 'offer-join', reason }
    : { type: 'ring-owner' };
  // No deadline is given, which ends the screening deadline; otherwise it could still pass during
  // the ring.
  return step(moved(routing, 'triage-completed'), [command], record);
}

function assistantFailed(
  routing: CallRouting,
  { messageHeard, role }: Event<'assistant-failed'>,
  now: number,
): RoutingStep {
  // Words already left are saved first, whatever the assistant's role was. Only without them does
  // a failed message taker lead to asking for a reason, and any other role to the ring rules.
  if (messageHeard) {
    return applyRoute(routing, { action: 'save_message', reason: 'owner_unavailable' }, now);
  }
  if (role === 'message') return applyRoute(routing, { action: 'collect_reason' }, now);
  return step(enter(routing, 'assistant-fallback', now), [{ type: 'apply-ring-rules' }]);
}

/**
 * The phases in which a last sentence is spoken and the call is to end after it.
 */
function saysGoodbye(phase: CallRoutingPhase | undefined): boolean {
  return phase === 'saving-message' || phase === 'declining' || phase === 'closing';
}

/**
 * Enters a phase with its default deadline, counted from now.
 */
function enter(routing: CallRouting, phase: CallRoutingPhase, now: number): CallRouting {
  return moved(routing, phase, defaultRoutingDeadline(routing.callId, phase, now));
}

/**
 * Sets a deadline of the given kind, counted afresh from now, without leaving the phase.
 */
function rearmed(routing: CallRouting, kind: RoutingDeadline['kind'], now: number): CallRouting {
  return moved(routing, routing.phase, routingDeadline(routing.callId, kind, now));
}

/**
 * Builds the record anew from the fields named here, so a field added to CallRouting is lost on
 * each move unless it is carried over too. Leaving out the deadline clears it.
 */
function moved(
  { callId, reasonAttempt }: CallRouting,
  phase: CallRoutingPhase | undefined,
  deadline?: RoutingDeadline,
): CallRouting {
  // Absent values are omitted, not stored as undefined. The attempt is tested against undefined so
  // that a 0 would be kept.
  return {
    callId,
    ...(phase && { phase }),
    ...(deadline && { deadline }),
    ...(reasonAttempt !== undefined && { reasonAttempt }),
  };
}

/**
 * With the routing alone, this is the answer to an event that does not apply: the same object and
 * no commands.
 */
function step(
  routing: CallRouting,
  commands: RoutingCommand[] = [],
  record?: RoutingStep['record'],
): RoutingStep {
  return { routing, commands, ...(record && { record }) };
}
