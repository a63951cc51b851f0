import type { NumberRedirectReason } from '../../calls/numberRedirect';
import type { RedirectTestPlan } from './redirectTestPlan';
import type { RedirectTestCondition } from './redirectTestView';

/** Reads what became of a test call: whether it came back to the line, and what that shows. */

/** A person can't pick up sooner than this after dialing. */
const fastestAnswerMs = 4000;
/** Carriers forward a little before the full ring time. */
const ringMarginMs = 3000;
/** A forwarded call that comes late is still no real call for the owner, though it proves nothing. */
const lateInviteMs = 60_000;

type RouteBinding = {
  readonly ownerAccountId: string;
  readonly lineId: string;
  readonly bindingId: string;
  readonly routeRef: string;
};

/** What is known of an incoming call when it arrives. */
export type RedirectTestInvite = RouteBinding & {
  /** Marks a leg of the owner's own bridged call. */
  readonly ownerBridgeAttemptId?: string;
  readonly testId?: string;
  readonly caller: string;
  readonly called: string;
  readonly receivedAt: number;
  readonly loopDetected: boolean;
  /** The numbers that the call was forwarded through. */
  readonly hops: readonly string[];
};

/** "candidate": it fits the test, but carries no word of its forwarding. */
export function classifyRedirectTestInvite(
  plan: RedirectTestPlan,
  binding: RouteBinding,
  invite: RedirectTestInvite,
): 'none' | 'loop' | 'redirect' | 'candidate' {
  if (!arrivedOnLine(plan, binding, invite) || !fitsTest(plan, invite)) return 'none';
  const { hops } = invite;
  if (invite.loopDetected || hops.includes(plan.lineNumber)) return 'loop';
  if (hops.length === 0) return 'candidate';
  return hops.includes(plan.sourceNumber) ? 'redirect' : 'none';
}

function arrivedOnLine(plan: RedirectTestPlan, binding: RouteBinding, invite: RedirectTestInvite) {
  return (
    binding.ownerAccountId === plan.ownerAccountId &&
    binding.lineId === plan.lineId &&
    invite.ownerAccountId === binding.ownerAccountId &&
    invite.lineId === binding.lineId &&
    invite.bindingId === binding.bindingId &&
    invite.routeRef === binding.routeRef &&
    invite.ownerBridgeAttemptId === undefined
  );
}

function fitsTest(plan: RedirectTestPlan, invite: RedirectTestInvite) {
  const { testId, caller, called, receivedAt } = invite;
  return (
    (testId === undefined || testId === plan.id) &&
    caller === plan.lineNumber &&
    called === plan.lineNumber &&
    receivedAt >= plan.startedAt &&
    (testId === plan.id || receivedAt <= plan.deadlineAt + lateInviteMs)
  );
}

/** Who took a test call that wasn't forwarded. */
export function redirectTestAnswerer(answer: {
  readonly condition?: RedirectTestCondition;
  readonly answeredAt: number;
  readonly dialedAt: number;
  readonly ringSeconds: number;
}): 'voicemail' | 'picked-up' {
  const { condition = 'no-answer', answeredAt, dialedAt, ringSeconds } = answer;
  const rangFor = answeredAt - dialedAt;
  const byPerson =
    condition === 'no-answer' && rangFor >= fastestAnswerMs && rangFor < fullRingMs(ringSeconds);
  return byPerson ? 'picked-up' : 'voicemail';
}

/** Whether a forwarded call shows that the tested condition forwards, not just some other one. */
export function redirectTestProof(forwarded: {
  readonly condition?: RedirectTestCondition;
  /** The kinds of forwarding that the call itself names. */
  readonly headerTypes: readonly NumberRedirectReason[];
  readonly forwardedAt: number;
  readonly dialedAt: number;
  readonly ringSeconds: number;
}): { proven: boolean; forwardTypes: readonly NumberRedirectReason[] } {
  const { condition = 'no-answer', headerTypes, forwardedAt, dialedAt, ringSeconds } = forwarded;
  if (condition === 'no-answer') return { proven: true, forwardTypes: headerTypes };
  const expected = condition === 'busy' ? 'busy' : 'unavailable';
  if (headerTypes.length > 0) {
    return { proven: headerTypes.includes(expected), forwardTypes: headerTypes };
  }
  const beforeRingTime = forwardedAt - dialedAt < fullRingMs(ringSeconds);
  return { proven: beforeRingTime, forwardTypes: [beforeRingTime ? expected : 'no-answer'] };
}

/** From when on a call counts as having rung for its whole ring time. */
function fullRingMs(ringSeconds: number): number {
  return ringSeconds * 1000 - ringMarginMs;
}
