/*
 * Finds out why a call was forwarded to the owner's line and, from that, how long it may still
 * ring. The result of `forwardsEveryCall` serves as `everyCall`, which settles what
 * `forwardReason` assumes when the redirect does not tell. `incomingRoomRingExpiresAt` turns the
 * reason into a point in time.
 */
import type { RedirectedNumber } from '../../numbers/lines/redirectedNumber';
import type { LiveCallRecord } from '../callRecord';
import type { CallNumberRedirect } from '../numberRedirect';

/** A caller who was forwarded has listened to the owner's own phone ring, and won't wait twice. */

export const unreachableForwardRingMs = 15_000;

export type ForwardReason = 'no-answer' | 'busy' | 'unreachable' | 'unconditional';

export function forwardsEveryCall(
  redirectedNumbers: readonly Pick<RedirectedNumber, 'lineId' | 'number' | 'scope'>[],
  lineId: string,
  redirect?: CallNumberRedirect,
): boolean {
  if (!redirect) return false;
  // The number may stand at any point of the redirect: as its origin or as one of the hops.
  const passed = [redirect.from, ...redirect.hops.map(({ number }) => number)];
  return redirectedNumbers.some(
    (entry) => entry.lineId === lineId && entry.scope === 'every' && passed.includes(entry.number),
  );
}

export function forwardReason(
  redirect?: CallNumberRedirect,
  everyCall = false,
): ForwardReason | undefined {
  if (!redirect) return undefined;
  // The set drops the order of the hops, so the checks below alone decide which reason prevails.
  const reasons = new Set([redirect.reason, ...redirect.hops.map(({ reason }) => reason)]);
  const assumed = everyCall ? 'unconditional' : 'no-answer';
  if (reasons.has('no-answer')) return 'no-answer';
  // An unknown reason outweighs a busy one: `busy` with `unknown` gives `no-answer`, or
  // `unconditional` when every call is forwarded.
  if (reasons.has('unknown')) return assumed;
  if (reasons.has('busy')) return 'busy';
  if (reasons.has('unavailable')) return 'unreachable';
  return reasons.has('unconditional') ? 'unconditional' : assumed;
}

/** Whether the owner's own phone had its chance to ring first. */
export function forwardedAfterRing(redirect?: CallNumberRedirect, everyCall = false): boolean {
  const reason = forwardReason(redirect, everyCall);
  return reason === 'no-answer' || reason === 'busy';
}

/** When the ring of an incoming room call ends; `now` means that nothing rings. */
export function incomingRoomRingExpiresAt(input: {
  now: number;
  ringWindowMs: number;
  call: Pick<LiveCallRecord, 'createdAt' | 'numberRedirect'>;
  everyCall?: boolean;
  assistantAnswers?: boolean;
}): number {
  const { now, ringWindowMs, call } = input;
  const reason = forwardReason(call.numberRedirect, input.everyCall);
  // No phone has rung yet, so the full window starts now.
  if (!reason || reason === 'unconditional') return now + ringWindowMs;
  if (reason === 'unreachable') return now + Math.min(ringWindowMs, unreachableForwardRingMs);
  // The wait so far counts: a call created 20 seconds ago with a window of 30 rings for 10 more.
  // `Math.min` keeps a creation time ahead of `now` from lengthening the ring.
  return input.assistantAnswers ? now : Math.min(now, call.createdAt) + ringWindowMs;
}
