/*
 * Gathers what routing needs to know about an incoming call and hands it to the domain rules.
 * Settings, call record and devices are read again on each request and nothing is cached, so a
 * change made while a call is being routed counts at its next decision. Trust and progress come
 * from the caller, since they belong to the call's routing and not to the account.
 */
import type { CallerTrustDecision } from '@/domain/calls/caller/callerTrust';
import {
  type IncomingCallRoute,
  type IncomingRoutingContext,
  routeWithOrWithoutAssistant,
} from '@/domain/calls/incomingCallRoute';
import {
  forwardedAfterRing,
  forwardsEveryCall,
  incomingRoomRingExpiresAt,
} from '@/domain/calls/ringing/forwardedRing';
import { callerIsBlocked } from '@/domain/contacts/callerBlockList';
import { forwardedNumbersOf } from '../numbers/forwardingTests';
import { settingsOf } from '../settings';
import { candidatesFor, type Tiers, tiersOf } from './live/audience';
import { type LiveCall, recordOf } from './live/liveCall';

/** What the account's settings and devices say about an incoming call, at the moment of asking. */

const ringWindowMs = 30_000;

export type Progress = Pick<
  IncomingRoutingContext,
  'stage' | 'reasonAssessment' | 'availability'
> & {
  /** The owner's devices have rung for this call, and nobody came. */
  ownerMissed?: boolean;
};

export function decideRoute(
  live: LiveCall,
  trust: CallerTrustDecision,
  { ownerMissed = false, ...progress }: Progress,
): IncomingCallRoute {
  const { routingSettings, doNotDisturb, callerBlockList: blockList } = settingsOf(live.account);
  const { destination: callerNumber, numberRedirect } = recordOf(live);
  // The spreads come first, so the facts worked out below win over a setting of the same name.
  const context: IncomingRoutingContext = {
    ...routingSettings,
    ...progress,
    contact: trust.appliedRule.caller,
    doNotDisturb: doNotDisturb ? 'active' : 'inactive',
    callerBlocked: callerIsBlocked({ trust, callerNumber, blockList }),
    groupBehavior: trust.incoming,
    ringThroughDnd: trust.ringThroughDnd,
    ownerAway: trust.ownerState !== 'available',
    forwardedAfterRing: ownerMissed || forwardedAfterRing(numberRedirect, everyCall(live)),
  };
  return routeWithOrWithoutAssistant(context);
}

export function devicesToRing(live: LiveCall, { ringThroughDnd }: CallerTrustDecision): Tiers {
  // Candidates that are not available drop out here. An empty first tier therefore means that
  // nobody can be rung now, which the router reads as 'unavailable'.
  const people = candidatesFor(live).flatMap(({ available, person }) => (available ? person : []));
  return tiersOf(people, ringThroughDnd);
}

export function ringTimeMs(live: LiveCall): number {
  const now = Date.now();
  const expiresAt = incomingRoomRingExpiresAt({
    now,
    ringWindowMs,
    call: recordOf(live),
    everyCall: everyCall(live),
    assistantAnswers: settingsOf(live.account).routingSettings.assistantEnabled,
  });
  // An expiry that has already passed gives 0, not a negative time: 12,000 ms ahead gives 12,000,
  // and 500 ms ago gives 0.
  return Math.max(0, expiresAt - now);
}

function everyCall(live: LiveCall): boolean {
  const { lineId, numberRedirect } = recordOf(live);
  return forwardsEveryCall(forwardedNumbersOf(live.account), lineId, numberRedirect);
}
