/*
 * Runs single events through the call routing transition and compares the outcome as one line of
 * text. A small notation builds the starting record and prints the resulting phase, deadline and
 * commands, so each row reads as state, event, result. Further tests cover events based on an
 * outdated record, the choice of a rescue route and the recognition of phase names.
 */
import {
  type CallRouting,
  type CallRoutingPhase,
  isCallRoutingPhase,
  rescueRoute,
  type RoutingDeadlineKind,
  type RoutingEvent,
  type RoutingRoute,
} from './callRouting';
import { transitionCallRouting } from './transitionCallRouting';

/**
 * Any fixed time would do, since the rows show deadlines as seconds from it.
 */
const now = 1_000_000;

/** "phase" or "phase/kind", the deadline being due now. */
function routingAt(state: string, reasonAttempt?: number): CallRouting {
  // Without a slash the kind is undefined, and so is the deadline: "active" starts with none,
  // "active/triage" with one that is due.
  const [phase, kind] = state.split('/') as [CallRoutingPhase, RoutingDeadlineKind?];
  return { callId: 'c', phase, reasonAttempt, deadline: kind && { id: 'c', kind, at: now } };
}

/** "phase/kind+seconds: commands" */
function after(state: string, event: RoutingEvent): string {
  // The starting deadline is at now, so "+0" in a result means that it was left as it was, while
  // "+30" means that a new one was set.
  const { routing, commands } = transitionCallRouting(routingAt(state), event, now);
  const { phase, deadline } = routing;
  const due = deadline ? `/${deadline.kind}+${(deadline.at - now) / 1000}` : '';
  // A command becomes its values joined by "=", without undefined ones: type assess-reason, text
  // Hi and attempt 1 give "assess-reason=Hi=1".
  const told = commands.map((command) =>
    Object.values(command)
      .filter((v) => v !== undefined)
      .join('='),
  );
  // Trimming drops the space after the colon when there are no commands, so such a row ends in
  // "ended:".
  return `${phase}${due}: ${told.join(' ')}`.trim();
}

/**
 * Carries no basis, so the route is applied whatever the state.
 */
const routed = (route: RoutingRoute): RoutingEvent => ({ type: 'routed', route });
const ring: RoutingRoute = { action: 'ring_owner', assistantJoins: false };
const save: RoutingRoute = { action: 'save_message', reason: 'dnd' };
const passed: RoutingEvent = { type: 'deadline-passed' };
/**
 * The hang-up that does not reconcile. In results it prints as "end-call=false", the other one as
 * "end-call=true".
 */
const end = { type: 'end-call', reconcile: false } as const;
const speak = { type: 'speak', prompt: 'closing' } as const;

// prettier-ignore
test.each<[string, RoutingEvent, string]>([
  ['triage-completed', routed(ring), 'triage-completed/route+30: ring-owner'],
  ['ring-ended', routed({ action: 'maravel_answer', reason: 'owner_unavailable' }), 'taking-message/assistant-start+25: stop-ringback start-assistant'],
  ['ring-ended', routed({ action: 'maravel_answer', reason: 'triage' }), 'triaging/triage+45: stop-ringback start-assistant'],
  ['ring-ended', routed({ action: 'maravel_answer', reason: 'urgent' }), 'triaging/escalation+45: stop-ringback start-assistant'],
  ['ended', routed(save), 'saving-message/assistant-end+30: stop-ringback speak=message-saved'],
  ['ring-ended', routed({ action: 'close' }), 'closing/assistant-end+30: stop-ringback speak=closing'],
  ['ring-ended', routed({ action: 'collect_reason' }), 'collecting-reason/reason+45: stop-ringback start-reason-transcription speak=reason'],
  ['collecting-reason', { type: 'reason-heard', text: 'Hi' }, 'assessing-reason/assessment+20: assess-reason=Hi=1'],
  ['assessing-reason', { type: 'reason-heard', text: 'Hi' }, 'assessing-reason:'],
  ['declining', { type: 'speech-ended' }, 'declining: end-call=false'],
  ['collecting-reason', { type: 'speech-ended' }, 'collecting-reason:'],
  ['collecting-reason/reason', { type: 'command-succeeded', command: end }, 'reason-timeout:'],
  ['triaging/triage', { type: 'command-succeeded', command: end }, 'ended:'],
  ['assistant-failed', { type: 'command-succeeded', command: end }, 'assistant-failed:'],
  ['assistant-failed-ending', { type: 'command-succeeded', command: { type: 'end-after-step-in' } }, 'assistant-failed-ended:'],
  ['closing', { type: 'command-failed', command: speak, outcome: 'rejected' }, 'closing: end-call=false'],
  ['closing', { type: 'command-failed', command: speak, outcome: 'unknown' }, 'closing:'],
  ['collecting-reason', { type: 'command-failed', command: speak, outcome: '' }, 'collecting-reason/route+5:'],
  ['closing/assistant-end', { type: 'command-failed', command: end, outcome: '' }, 'closing/assistant-end+30:'],
  ['ring-ended/route', { type: 'command-failed', command: end, outcome: '' }, 'ring-ended/route+0:'],
  ['closing/assistant-end', passed, 'closing/assistant-end+0: end-call=true'],
  ['taking-message/assistant-start', passed, 'taking-message/assistant-start+0: expire-message-taker-start'],
  ['collecting-reason/route', passed, 'collecting-reason/route+0: rescue'],
  ['triaging/escalation', passed, 'triaging/escalation+0: expire-screening'],
  ['assessing-reason/assessment', passed, 'assessing-reason/assessment+0: decide=insufficient'],
  ['ring-ended', passed, 'ring-ended/route+30:'],
  ['active/triage', passed, 'active:'],
  ['triaging/triage', { type: 'screening-decided', route: save }, 'taking-message:'],
  ['triaging/triage', { type: 'screening-decided', route: ring, heldForMessage: true }, 'taking-message:'],
  ['triaging/triage', { type: 'screening-decided', route: ring, offerJoin: true, reason: 'Why' }, 'triage-completed: offer-join=Why'],
  ['active', { type: 'screening-decided', route: ring }, 'active:'],
  ['active', { type: 'step-in-failed' }, 'assistant-failed-ending/assistant-end+30: end-after-step-in'],
  ['assistant-failed-ending', { type: 'step-in-failed' }, 'assistant-failed-ending:'],
  ['triaging', { type: 'assistant-failed' }, 'assistant-fallback/route+30: apply-ring-rules'],
  ['triaging', { type: 'assistant-failed', messageHeard: true, role: 'message' }, 'saving-message/assistant-end+30: stop-ringback speak=message-saved'],
  ['active', { type: 'end-requested' }, 'active/assistant-end+30: end-call=true'],
  ['ringing-owner', { type: 'ring-ended' }, 'ring-ended/route+30: apply-ring-rules'],
  ['active', { type: 'ring-ended' }, 'active:'],
  ['taking-message', { type: 'deadline-missing' }, 'taking-message/route+30: rescue'],
  ['active', { type: 'deadline-missing' }, 'active:'],
])('in %s, %j', (state, event, expected) => {
  // The record parts of a step, such as summaries and failure texts, do not show in this line and
  // are not compared here.
  expect(after(state, event)).toBe(expected);
});

// An answer worked out for one state must not act on a later one, or a slow decision could undo
// what has happened since.
test('what was decided on an earlier state is dropped', () => {
  const routing = routingAt('assessing-reason/assessment', 2);
  // One millisecond off the current deadline, which is enough for the basis not to match.
  const deadline = { kind: 'assessment', at: now - 1 } as const;
  // Each event is outdated in a single respect: the deadline's time, a missing attempt number, or
  // an attempt of 1 where the record is at 2.
  const late: RoutingEvent[] = [
    { type: 'routed', route: save, basis: { ...routing, deadline } },
    { type: 'routed', route: save, basis: { ...routing, reasonAttempt: undefined } },
    { type: 'reason-assessed', attempt: 1, assessment: 'urgent' },
  ];
  for (const event of late) {
    // The record must come back with equal content and without commands.
    expect(transitionCallRouting(routing, event, now)).toEqual({ routing, commands: [] });
  }
  // The counterpart: the same route with a matching basis is applied, so the refusals above come
  // from the mismatch alone.
  const timely = transitionCallRouting(
    routing,
    { ...routed(save), basis: routing } as RoutingEvent,
    now,
  );
  // The attempt number survives the change of phase, so an assessment of an earlier attempt can
  // still be told apart.
  expect(timely.routing).toMatchObject({ phase: 'saving-message', reasonAttempt: 2 });
});

// The rows fix which fact wins. A ring route stands until the owner has missed the call; then a
// reason is collected after one prompt, and the call closes after two. A decline holds even when a
// message was heard.
test.each([
  [{ route: ring, reasonPrompts: 2 }, 'ring_owner'],
  [{ route: ring, ownerMissed: true, reasonPrompts: 1 }, 'collect_reason'],
  [{ route: ring, ownerMissed: true, reasonPrompts: 2 }, 'close'],
  [{ route: { action: 'decline' as const }, messageHeard: true, reasonPrompts: 0 }, 'decline'],
  [{ messageHeard: true, reasonPrompts: 0 }, 'save_message'],
])('the rescue of %j is %s', (facts, action) => {
  expect(rescueRoute(facts).action).toBe(action);
});

test('a phase is known by its exact name', () => {
  // Another case, a number and undefined are all refused, so the guard can take values of unknown
  // type.
  expect(['ended', 'Ended', 3, undefined].filter(isCallRoutingPhase)).toEqual(['ended']);
});
