/*
 * Holds the state of the invitations into one call and the functions that derive the next state
 * from it. An offer appends a request, an intent or a transition replaces the request it names,
 * and the end of the call withdraws what is still pending. Offers are refused while a request is
 * pending, so these functions never add a second one beside it. A refusal is thrown, and a request
 * for what is already so returns the same state without a new revision.
 */
import { z } from 'zod';

import { taggedError } from '../../base/taggedError';
import { cutText } from '../../base/texts';
import type { CallCandidate } from './callCandidate';

/**
 * The invitation of one person into a call that the assistant carries: offered, listening,
 * introduced, and finally alone with the other party. Every change gives a new state with the
 * revision raised by one, or is refused.
 */

export const CallJoinRequestStatus = z.enum([
  'offered',
  'connecting',
  'listening',
  'introducing',
  'active',
  'declined',
  'withdrawn',
  'uncertain',
]);
/**
 * Shares its name with the schema, so one import serves both for parsing and as a type.
 */
export type CallJoinRequestStatus = z.infer<typeof CallJoinRequestStatus>;

export const CallJoinRequest = z.object({
  id: z.string(),
  /** "owner", or the membership id of a member of a shared account. */
  actor: z.string(),
  name: z.string(),
  reason: z.string(),
  createdAt: z.number(),
  /** From this time on the invitation cannot be answered. */
  until: z.number(),
  status: CallJoinRequestStatus,
  /** The person wants to talk as soon as connected, rather than listen first. */
  joinOnConnect: z.boolean().optional(),
});
export type CallJoinRequest = z.infer<typeof CallJoinRequest>;

export const CallAssistance = z.object({
  callId: z.string(),
  revision: z.number(),
  phase: z.enum(['assistant', 'inviting', 'listening', 'introducing', 'human', 'ended']),
  /** Oldest first. */
  requests: z.array(CallJoinRequest),
});
export type CallAssistance = z.infer<typeof CallAssistance>;

export class CallAssistanceRejected extends taggedError('CallAssistanceRejected')<{
  message: string;
}> {}

type Transition = {
  to: readonly CallJoinRequestStatus[];
  /** Where the call stands once its request has this status. */
  phase: CallAssistance['phase'];
};

/** The app reads requests as they come: a status from a newer service is not among these. */
const pendingStatuses: readonly string[] = [
  'offered',
  'connecting',
  'listening',
  'introducing',
  'active',
  'uncertain',
];

/**
 * The only way to "active" leads through "listening" and "introducing". "uncertain" can go back to
 * either "offered" or "listening", while "declined" and "withdrawn" lead nowhere, so a closed
 * request never reopens. The phase belongs to the status being entered: going from "introducing"
 * to "uncertain" puts the call back to "inviting".
 */
const transitions: Record<CallJoinRequestStatus, Transition> = {
  offered: { to: ['connecting', 'declined', 'withdrawn'], phase: 'inviting' },
  connecting: { to: ['offered', 'listening', 'uncertain', 'withdrawn'], phase: 'inviting' },
  uncertain: { to: ['offered', 'listening', 'withdrawn'], phase: 'inviting' },
  listening: { to: ['introducing', 'withdrawn'], phase: 'listening' },
  introducing: { to: ['active', 'uncertain', 'withdrawn'], phase: 'introducing' },
  active: { to: ['withdrawn'], phase: 'human' },
  declined: { to: [], phase: 'assistant' },
  withdrawn: { to: [], phase: 'assistant' },
};

/**
 * An active person has already joined, so there is no invitation left to answer.
 */
export function isOpenCallJoin(request: Pick<CallJoinRequest, 'status'>): boolean {
  return isPending(request) && request.status !== 'active';
}

/**
 * Unlike isOpenCallJoin this counts an active person too, but only before the request's until and
 * while the call has not ended.
 */
export function hasPendingCallJoin(state: CallAssistance | undefined, now: number): boolean {
  return (
    state !== undefined &&
    state.phase !== 'ended' &&
    state.requests.some((request) => isPending(request) && request.until > now)
  );
}

export function offerCallJoin(offer: {
  state: CallAssistance;
  candidate: CallCandidate;
  id: string;
  reason: string;
  now: number;
  until: number;
}): CallAssistance {
  const { state, candidate, id, reason, now, until } = offer;
  if (state.phase === 'ended' || state.phase === 'human') {
    refuse('The call cannot invite another person.');
  }
  // The time is not looked at here. A request past its until still blocks a new offer until it is
  // withdrawn.
  if (state.requests.some(isPending)) refuse('A person is already invited or participating.');
  if (!candidate.available || candidate.deviceIds.length === 0) {
    refuse('This person cannot currently join.');
  }
  // The until is excluded, so an offer made at exactly that time would already be over.
  if (now >= until) refuse("This call's participation window has ended.");
  const request: CallJoinRequest = {
    id,
    actor: candidate.actor,
    name: candidate.name,
    reason: cutText(reason, 500),
    createdAt: now,
    until,
    status: 'offered',
  };
  return {
    ...state,
    phase: 'inviting',
    revision: state.revision + 1,
    requests: [...state.requests, request],
  };
}

/** Whether the invited person will talk at once or listen first. */
export function setCallJoinIntent(intent: {
  state: CallAssistance;
  id: string;
  actor: string;
  speak: boolean;
  /** The revision the person's device was showing. */
  revision: number;
  now: number;
}): CallAssistance {
  const { state, id, actor, speak, revision, now } = intent;
  // Found by id and actor together, so an unknown id gets the same refusal as somebody else's
  // invitation.
  const request = invitationOf(state, id, actor);
  if (!request) refuse('This invitation belongs to another person.');
  if (!isPending(request) || state.phase === 'ended' || now >= request.until) {
    refuse('This invitation has ended.');
  }
  // Comes before the revision check so that repeating a choice succeeds even from a device that
  // shows an older state.
  if ((request.joinOnConnect ?? false) === speak) return state;
  // The person decided on what their device showed. If it showed revision 6 and the state is at 7,
  // something changed in between and they have to look again.
  if (revision !== state.revision) {
    refuse('The call context changed. Review it before joining.');
  }
  return withRequest(state, { ...request, joinOnConnect: speak });
}

/**
 * Moves one request along the table and sets the phase of the call to match. The checks run from
 * the broadest to the narrowest: whose invitation it is, whether the call goes on, whether the
 * window is open, and last whether the step is allowed.
 */
export function transitionCallJoin(transition: {
  state: CallAssistance;
  id: string;
  actor: string;
  status: CallJoinRequestStatus;
  now: number;
}): CallAssistance {
  const { state, id, actor, status, now } = transition;
  const request = invitationOf(state, id, actor);
  if (!request) refuse('This call invitation belongs to another person.');
  if (state.phase === 'ended') refuse('This call has ended.');
  // Withdrawing is exempt, as it is the one step that can still close a request whose window is
  // over.
  if (now >= request.until && status !== 'withdrawn') refuse('This invitation has ended.');
  // No status lists itself in the table, so without this line a repeated request would be refused
  // instead of ignored.
  if (status === request.status) return state;
  if (!transitions[request.status].to.includes(status)) {
    refuse('This call invitation changed. Refresh before continuing.');
  }
  // Going back to the offer clears the wish to talk, so that a new connection starts with
  // listening unless the person chooses again.
  const moved = {
    ...request,
    status,
    ...(status === 'offered' && { joinOnConnect: false }),
  };
  // The phase is set after the spread, so it replaces the one that withRequest carried over.
  return { ...withRequest(state, moved), phase: transitions[status].phase };
}

/**
 * Needs no table lookup, since every pending status may lead to "withdrawn". The revision rises
 * even when no request was pending.
 */
export function endCallAssistance(state: CallAssistance): CallAssistance {
  return {
    ...state,
    phase: 'ended',
    revision: state.revision + 1,
    requests: state.requests.map((request) =>
      isPending(request) ? { ...request, status: 'withdrawn' } : request,
    ),
  };
}

/**
 * Compares plain strings, so an unknown status gives false rather than an error.
 */
function isPending({ status }: Pick<CallJoinRequest, 'status'>): boolean {
  return pendingStatuses.includes(status);
}

function invitationOf(
  state: CallAssistance,
  id: string,
  actor: string,
): CallJoinRequest | undefined {
  return state.requests.find((request) => request.id === id && request.actor === actor);
}

/**
 * Swaps in the changed request at its old position and raises the revision. Both the intent and
 * the transition go through here, so neither raises it itself.
 */
function withRequest(state: CallAssistance, changed: CallJoinRequest): CallAssistance {
  return {
    ...state,
    revision: state.revision + 1,
    requests: state.requests.map((request) => (request.id === changed.id ? changed : request)),
  };
}

/**
 * The return type never tells TypeScript that nothing runs after a refusal, so the callers may use
 * a looked-up request without another check for undefined.
 */
function refuse(message: string): never {
  throw new CallAssistanceRejected({ message });
}
