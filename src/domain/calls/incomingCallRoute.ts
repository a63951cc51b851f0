import { z } from 'zod';

import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import { GroupIncomingBehavior } from '../contacts/contactGroups';
import { CallRoutingSettings } from './callRoutingSettings';

const OwnerReach = z.enum(['available', 'unavailable', 'unknown']);
const DoNotDisturb = z.enum(['inactive', 'active', 'unknown']);

/** What a device last reported about its owner. */
export const DeviceRoutingState = z.object({
  availability: OwnerReach,
  doNotDisturb: DoNotDisturb,
  observedAt: z.int().min(0),
});
export type DeviceRoutingState = z.infer<typeof DeviceRoutingState>;

/** How pressing the reason is that the caller gave. */
export const ReasonAssessment = z.enum(['urgent', 'routine', 'insufficient']);
export type ReasonAssessment = z.infer<typeof ReasonAssessment>;

/** The verified facts on which the route of an incoming call rests. */
export const IncomingRoutingContext = z.object({
  contact: z.enum(['known', 'unknown']),
  /** Whether the owner's devices can be rung. */
  availability: OwnerReach,
  /** The call can be put through to the owner's cell phone. */
  cellularForwardingAvailable: z.boolean().optional(),
  doNotDisturb: DoNotDisturb,
  ...CallRoutingSettings.shape,
  stage: z.enum(['incoming', 'reason_collected', 'triage_completed', 'connecting', 'active']),
  reasonAssessment: ReasonAssessment.optional(),
  assistantFailed: z.boolean().optional(),
  callerBlocked: z.boolean().optional(),
  /** Absent when the caller is in no contact group. */
  groupBehavior: GroupIncomingBehavior.optional(),
  /** The caller's group rings through Do Not Disturb and through the owner's busy or away state. */
  ringThroughDnd: z.boolean().optional(),
  ownerAway: z.boolean().optional(),
  /** The owner's own phone already rang unanswered, or was busy. */
  forwardedAfterRing: z.boolean().optional(),
});
export type IncomingRoutingContext = z.infer<typeof IncomingRoutingContext>;

export const IncomingCallRoute = z.discriminatedUnion('action', [
  z.object({ action: z.literal('decline') }),
  z.object({ action: z.literal('ring_owner'), assistantJoins: z.boolean() }),
  z.object({
    action: z.literal('maravel_answer'),
    reason: z.enum(['triage', 'owner_unavailable', 'needs_context', 'urgent']),
  }),
  /** The caller is asked for the reason of the call. */
  z.object({ action: z.literal('collect_reason') }),
  z.object({ action: z.literal('save_message'), reason: z.enum(['dnd', 'owner_unavailable']) }),
]);
export type IncomingCallRoute = z.infer<typeof IncomingCallRoute>;

/** The facts do not allow a decision. */
export class InvalidRoutingContext extends taggedError('InvalidRoutingContext')<{
  message: string;
}> {}

/** The decision needs the assistant, which cannot answer. */
export class AssistantUnavailable extends taggedError('AssistantUnavailable')<{
  message: string;
}> {}

/**
 * Decides what happens to a call that reached one of the owner's lines. It is asked again when the
 * caller has given a reason and when the assistant has finished screening.
 */
export function routeIncomingCall(value: unknown): IncomingCallRoute {
  const context = decode(IncomingRoutingContext, value);
  if (!context) {
    throw new InvalidRoutingContext({
      message: 'The incoming call does not have enough verified routing context.',
    });
  }
  if (context.stage === 'connecting' || context.stage === 'active') {
    throw new InvalidRoutingContext({
      message: 'Use the assistant join policy after a call has started.',
    });
  }
  if (context.callerBlocked || context.groupBehavior === 'blocked') return { action: 'decline' };
  if (context.forwardedAfterRing && assistantUsable(context)) {
    return assistantAnswers(context, 'owner_unavailable');
  }
  if (context.assistantFailed) return routeWithoutAssistant(context);

  const arriving = context.stage === 'incoming';
  if (arriving && awayHolds(context) && assistantUsable(context)) {
    return assistantAnswers(context, 'owner_unavailable');
  }
  if (arriving && screensCaller(context)) return assistantAnswers(context, 'triage');
  if (context.contact === 'known' && !ownerReachable(context)) {
    return assistantAnswers(context, 'owner_unavailable');
  }
  return arriving ? routeUnscreenedCall(context) : routeAssessedCall(context);
}

/** As `routeIncomingCall`, but a call that needs the assistant goes on without it where it is off. */
export function routeWithOrWithoutAssistant(context: IncomingRoutingContext): IncomingCallRoute {
  try {
    return routeIncomingCall(context);
  } catch (refusal) {
    if (!(refusal instanceof AssistantUnavailable)) throw refusal;
    return routeIncomingCall({ ...context, assistantFailed: true });
  }
}

/** The owner's away state is left aside here: without the assistant, ringing beats losing the call. */
function routeWithoutAssistant(context: IncomingRoutingContext): IncomingCallRoute {
  const dnd = doNotDisturbHolds(context);
  if (!dnd && devicesReachable(context)) {
    return { action: 'ring_owner', assistantJoins: false };
  }
  if (context.contact === 'unknown' && context.stage === 'incoming') {
    return { action: 'collect_reason' };
  }
  return { action: 'save_message', reason: dnd ? 'dnd' : 'owner_unavailable' };
}

function routeUnscreenedCall(context: IncomingRoutingContext): IncomingCallRoute {
  if (doNotDisturbHolds(context)) {
    return context.contact === 'known'
      ? assistantAnswers(context, 'owner_unavailable')
      : { action: 'collect_reason' };
  }
  return ownerReachable(context) ? ringOwner(context) : { action: 'collect_reason' };
}

function routeAssessedCall(context: IncomingRoutingContext): IncomingCallRoute {
  const { reasonAssessment, stage } = context;
  if (!reasonAssessment) {
    throw new InvalidRoutingContext({
      message: 'A completed reason prompt requires an urgency assessment.',
    });
  }
  if (reasonAssessment === 'insufficient') return assistantAnswers(context, 'needs_context');
  if (stage === 'reason_collected') {
    if (reasonAssessment === 'urgent') return assistantAnswers(context, 'urgent');
    if (context.contact === 'unknown') {
      return { action: 'save_message', reason: 'owner_unavailable' };
    }
  }
  if (doNotDisturbHolds(context)) return { action: 'save_message', reason: 'dnd' };
  if (!ownerReachable(context)) return { action: 'save_message', reason: 'owner_unavailable' };
  return ringOwner(context);
}

function ringOwner(context: IncomingRoutingContext): IncomingCallRoute {
  return context.groupBehavior === 'assistant_only'
    ? assistantAnswers(context, 'owner_unavailable')
    : { action: 'ring_owner', assistantJoins: false };
}

type AnswerReason = Extract<IncomingCallRoute, { action: 'maravel_answer' }>['reason'];

function assistantAnswers(
  context: IncomingRoutingContext,
  reason: AnswerReason,
): IncomingCallRoute {
  if (!assistantUsable(context)) {
    throw new AssistantUnavailable({
      message: 'Maravel is required for this route but is not enabled for the line.',
    });
  }
  return { action: 'maravel_answer', reason };
}

function screensCaller(context: IncomingRoutingContext): boolean {
  if (context.assistantFirst && assistantUsable(context)) return true;
  if (context.groupBehavior === 'screen') return assistantUsable(context);
  return !context.groupBehavior && context.contact === 'unknown' && context.triageEnabled;
}

function assistantUsable(context: IncomingRoutingContext): boolean {
  return context.assistantEnabled && !context.assistantFailed;
}

function awayHolds(context: IncomingRoutingContext): boolean {
  return context.ownerAway === true && !context.ringThroughDnd;
}

function ownerReachable(context: IncomingRoutingContext): boolean {
  return !awayHolds(context) && devicesReachable(context);
}

function devicesReachable(context: IncomingRoutingContext): boolean {
  return context.cellularForwardingAvailable === true || context.availability === 'available';
}

/** Do Not Disturb is on, and this caller does not ring through it. */
function doNotDisturbHolds(context: IncomingRoutingContext): boolean {
  return context.doNotDisturb === 'active' && !context.ringThroughDnd;
}
