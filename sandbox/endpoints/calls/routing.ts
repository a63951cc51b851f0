/*
 * Drives an incoming call through a routing state machine. Events enter through feed, which stores
 * the new state, sets its deadline, updates the record and carries out the commands; many of these
 * feed further events, so one event can run through several steps before feed returns. Route
 * decisions come from the account's facts plus the progress kept in a router per call.
 * startRouting must come first, since a caller's reason and a request to take a message look that
 * router up. Talk and deadlines run on timers that may fire after the call has moved on, so
 * handlers check the state first.
 */
import type { CallerTrustDecision } from '@/domain/calls/caller/callerTrust';
import type { ReasonAssessment } from '@/domain/calls/incomingCallRoute';
import { refused } from '@/domain/calls/liveError';
import {
  rescueRoute,
  type RoutingCommand,
  type RoutingEvent,
  type RoutingRoute,
} from '@/domain/calls/ringing/callRouting';
import { transitionCallRouting } from '@/domain/calls/ringing/transitionCallRouting';
import { screenTriageReason } from '@/domain/calls/triageReason';
import { askForOwner } from './joins';
import { endByCarrier } from './live/ending';
import { after, at, change, hasEnded, type LiveCall } from './live/liveCall';
import { ringOwner } from './ownerRing';
import { decideRoute, devicesToRing, type Progress, ringTimeMs } from './routingFacts';
import {
  assistantAnswers,
  assistantCarriesOn,
  assistantOpens,
  storyOf,
} from './talk/conversations';

/** Feeds the routing of an incoming call its events, and carries out its commands. */

const promptMs = 2000;
/** How long a caller takes to say why they call. */
const reasonMs = 5000;

type Router = Omit<Progress, 'availability'> & {
  live: LiveCall;
  trust: CallerTrustDecision;
  route?: RoutingRoute;
  reasonPrompts: number;
};

/**
 * Keyed weakly by the live call, so a router lasts no longer than its call. A call that never went
 * through startRouting has no entry.
 */
const routers = new WeakMap<LiveCall, Router>();

export function startRouting(
  live: LiveCall,
  trust: CallerTrustDecision,
  toAssistant: boolean,
): void {
  const router: Router = { live, trust, stage: 'incoming', reasonPrompts: 0 };
  routers.set(live, router);
  live.routing = { callId: live.id };
  // Bypasses the decision altogether: a plan that asks for the owner starts as triage, any other
  // as if the owner were unavailable.
  if (toAssistant) {
    const reason = live.plan.ask ? 'triage' : 'owner_unavailable';
    return apply(router, { action: 'maravel_answer', reason });
  }
  const route = decide(router);
  // Decides a second time as if a device were available. When that would ring the owner but the
  // real decision does not, the lack of a reachable device is what made the difference, and the
  // record says so.
  const wouldRing = decide(router, 'available').action === 'ring_owner';
  if (wouldRing && route.action !== 'ring_owner') change(live, { devicesUnreachable: true });
  apply(router, route);
}

/** The caller says why they call, which ends a screening or a reason prompt. */
export function hearReason(live: LiveCall, reason: string, assessment: ReasonAssessment): void {
  const router = routers.get(live);
  const phase = live.routing?.phase;
  if (!router || hasEnded(live) || (phase !== 'triaging' && phase !== 'collecting-reason')) {
    throw refused(409, 'Nobody is asking this caller for a reason.');
  }
  // Stops the pending talk or the timer that would supply the planned reason, so the caller is not
  // heard twice.
  live.stopTalk?.();
  router.reasonAssessment = assessment;
  if (phase === 'collecting-reason') return feed(router, { type: 'reason-heard', text: reason });
  // The caller has now said why they call, and the screening ends here without the assistant's
  // opening running to its close.
  live.introduced = true;
  endScreening(router, reason, screenTriageReason(reason) === 'eligible');
}

/**
 * The owner won't come: what rings for them ends as if they had let it pass, and nothing else will
 * ring. Says whether the assistant has begun to take the message.
 */
export function takeMessage(live: LiveCall): boolean {
  const router = routers.get(live);
  // Set before the bells are declined, so that any decision a decline leads to already finds the
  // owner missed and rings nothing further.
  if (router) router.ownerMissed = true;
  let rang = false;
  for (const bell of live.bells.values()) {
    if (!bell.ringing) continue;
    bell.decline();
    rang = true;
  }
  return rang && !live.plan.silent;
}

function endScreening(router: Router, reason: string | undefined, putThrough: boolean): void {
  const { live } = router;
  router.stage = 'triage_completed';
  // An assessment that came with the caller's words stands. Otherwise silence counts as
  // 'insufficient' and a reason as 'routine'.
  router.reasonAssessment ??= reason === undefined ? 'insufficient' : 'routine';
  const route = decide(router);
  const offerJoin = live.plan.ask;
  feed(router, {
    type: 'screening-decided',
    route,
    heldForMessage: !putThrough,
    offerJoin,
    reason,
  });
  // Read after the feed, which has by then replaced live.routing with the phase that the decision
  // led to.
  if (live.routing?.phase === 'taking-message') assistantCarriesOn(live);
}

function decide(router: Router, assumed?: Progress['availability']) {
  const { live, trust, stage, reasonAssessment, ownerMissed } = router;
  // Whoever has let one ring pass is not rung again.
  const reachable = !ownerMissed && devicesToRing(live, trust).initial.length > 0;
  // An assumed availability wins even over a missed ring, although ownerMissed itself is still
  // passed on to the decision.
  const availability = assumed ?? (reachable ? 'available' : 'unavailable');
  return decideRoute(live, trust, { stage, reasonAssessment, availability, ownerMissed });
}

function apply(router: Router, route: RoutingRoute): void {
  router.route = route;
  feed(router, { type: 'routed', route });
}

function feed(router: Router, event: RoutingEvent): void {
  const { live } = router;
  // Late timers and callbacks end up here as well, and an event for a call that has ended is
  // dropped without a trace.
  if (!live.routing || hasEnded(live)) return;
  const before = live.routing.deadline;
  const { routing, commands, record } = transitionCallRouting(live.routing, event, Date.now());
  const { deadline } = routing;
  // Stored before the commands run, because several of them call feed again and would otherwise
  // start from the old state.
  live.routing = routing;
  if (deadline && deadline !== before) {
    at(live, deadline.at, () => {
      // Old timers are left to run, so the deadline is compared by identity. If the phase has
      // changed and carries a new deadline or none, the old timer finds a different value and does
      // nothing.
      if (live.routing?.deadline === deadline) feed(router, { type: 'deadline-passed' });
    });
  }
  if (record && 'summary' in record) change(live, record);
  if (record && 'callerReason' in record) change(live, { summary: record.callerReason });
  for (const command of commands) carryOut(router, command);
}

function carryOut(router: Router, command: RoutingCommand): void {
  const { live, trust } = router;
  switch (command.type) {
    case 'ring-owner':
      enter(live, 'ringing-owner');
      return ringOwner(live, devicesToRing(live, trust), ringTimeMs(live), () => {
        router.ownerMissed = true;
        // An owner who answered but never connected has left the phase at 'active'. Going back to
        // 'ringing-owner' lets 'ring-ended' arrive in the phase it belongs to.
        enter(live, 'ringing-owner');
        feed(router, { type: 'ring-ended' });
      });
    case 'start-assistant':
      return startAssistant(router);
    case 'offer-join':
      enter(live, 'coordinating');
      return askForOwner(live, command.reason);
    case 'speak':
      live.stopTalk?.();
      if (command.prompt === 'reason') return promptForReason(router);
      // A spoken prompt is just a wait of 2,000 ms. Its canceller is kept in stopTalk, so a later
      // prompt or a reason from the caller can cut it short.
      live.stopTalk = after(live, promptMs, () => feed(router, { type: 'speech-ended' }));
      return;
    case 'assess-reason': {
      const assessment = router.reasonAssessment ?? 'routine';
      return feed(router, { type: 'reason-assessed', attempt: command.attempt, assessment });
    }
    case 'decide':
      // The stage and the assessment are updated before decide runs, as it reads both from the
      // router.
      router.stage = 'reason_collected';
      router.reasonAssessment = command.assessment;
      return apply(router, decide(router));
    case 'apply-ring-rules':
      return apply(router, decide(router));
    case 'expire-screening':
      return endScreening(router, undefined, false);
    case 'rescue':
      return apply(router, rescueRoute(router));
    case 'end-call':
      return endByCarrier(live, 'no_answer');
    default:
      // The rest is about sound, or about an assistant that fails, and the sandbox has neither.
      return;
  }
}

/** The phases that the service enters by itself; none of them has a deadline. */
function enter(live: LiveCall, phase: 'ringing-owner' | 'coordinating' | 'taking-message'): void {
  // Builds the state anew and keeps nothing but the reason attempt. Dropping the deadline this way
  // also disarms its timer, whose identity check in feed no longer matches.
  live.routing = { callId: live.id, phase, reasonAttempt: live.routing?.reasonAttempt };
}

function startAssistant(router: Router): void {
  const { live, trust } = router;
  assistantAnswers(live);
  // Here the assistant was started to take a message, so there is no screening to open and it
  // carries straight on.
  if (live.routing?.phase === 'taking-message') {
    enter(live, 'taking-message');
    return assistantCarriesOn(live);
  }
  if (live.plan.silent) return;
  // The scripted screening puts a caller through if the plan asks for the owner or the trust rule
  // knows the caller; otherwise the call is held for a message.
  const putThrough = live.plan.ask === true || trust.appliedRule.caller === 'known';
  assistantOpens(live, () => endScreening(router, storyOf(live).reason, putThrough));
}

function promptForReason(router: Router): void {
  const { live } = router;
  router.reasonPrompts += 1;
  // A silent caller gives no reason, so no timer is set and it is left to a switch or the phase's
  // deadline to move the call on.
  if (live.plan.silent) return;
  live.stopTalk = after(live, reasonMs, () => hearReason(live, storyOf(live).reason, 'routine'));
}
