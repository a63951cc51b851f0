/*
 * Computes the next failure state from the previous one and the current time; storing it is left
 * to the caller. The two counts differ: the cell's has no time window and starts over after a
 * lockout, while the other phones' covers the past day and ends in a lasting shutout.
 */
import { dayMs } from '../../base/days';

/** Wrong PINs: the owner's cell is locked out for a while, other phones until the owner lets them in again. */

export const ownerHotlinePinAttemptLimit = 3;
export const ownerHotlineLockoutMs = 15 * 60_000;
const otherPhoneWindowMs = dayMs;
const otherPhoneLimit = 10;

export type OwnerHotlinePinFailures = {
  readonly failedAttempts: number;
  readonly lockedUntil?: number;
};

export type OtherVizezPinFailures = {
  readonly failedAt: readonly number[];
  readonly disabled: boolean;
  readonly attemptSequence: number;
};

export function recordOwnerHotlinePinFailure(
  state: OwnerHotlinePinFailures | undefined,
  now: number,
): OwnerHotlinePinFailures {
  const lockedUntil = state?.lockedUntil;
  if (state && lockedUntil !== undefined && lockedUntil > now) return state;
  // A `lockedUntil` that gets this far has passed, so its three failures no longer count.
  const earlier = lockedUntil === undefined ? (state?.failedAttempts ?? 0) : 0;
  const failedAttempts = earlier + 1;
  return failedAttempts >= ownerHotlinePinAttemptLimit
    ? { failedAttempts: ownerHotlinePinAttemptLimit, lockedUntil: now + ownerHotlineLockoutMs }
    : { failedAttempts };
}

export function recordOtherVizezPinFailure(
  state: OtherVizezPinFailures | undefined,
  now: number,
): OtherVizezPinFailures {
  const recent = (state?.failedAt ?? []).filter((time) => time > now - otherPhoneWindowMs);
  const failedAt = [...recent, now];
  // Once true, `disabled` is carried along even when the old failures have dropped out.
  return {
    failedAt,
    disabled: state?.disabled === true || failedAt.length >= otherPhoneLimit,
    attemptSequence: state?.attemptSequence ?? 0,
  };
}
