// Only a service runs this, never the app.

import { taggedError } from '../../base/taggedError';

/** How long a caller has to enter the PIN. */
export const ownerHotlineChallengeMs = 60_000;
/** How much calling the hotline allows in a day. */
export const ownerHotlineDailySeconds = 3600;

/** One call in which the owner reaches the assistant, as far as these rules read it. */
export type OwnerHotlineSession = {
  readonly status: string;
  readonly ingressConfirmed?: boolean;
  readonly expiresAt: number;
  readonly entry?: string;
  readonly pinAttempted?: boolean;
  readonly challengeExpiresAt?: number;
};

export class OwnerHotlineAccessRejected extends taggedError('OwnerHotlineAccessRejected')<{
  reason: 'unverified' | 'expired';
}> {}

/** The session, when it may act for the owner; throws `OwnerHotlineAccessRejected`. */
export function requireOwnerHotlineAuthority<Session extends OwnerHotlineSession>(
  session: Session | undefined,
  now: number,
): Session {
  if (session?.status !== 'authenticated' || session.ingressConfirmed !== true) {
    throw new OwnerHotlineAccessRejected({ reason: 'unverified' });
  }
  if (session.expiresAt <= now) throw new OwnerHotlineAccessRejected({ reason: 'expired' });
  return session;
}

/** How many seconds a call placed through the hotline may last; throws `OwnerHotlineAccessRejected`. */
export function ownerHotlineDialAllowance(use: {
  readonly spentSeconds: number;
  /** Held back for calls under way. */
  readonly reservedSeconds: number;
  readonly sessionExpiresAt: number;
  readonly now: number;
}): number {
  const leftToday = ownerHotlineDailySeconds - use.spentSeconds - use.reservedSeconds;
  const leftInSession = Math.floor((use.sessionExpiresAt - use.now) / 1000);
  const allowed = Math.min(leftToday, leftInSession);
  if (allowed <= 0) throw new OwnerHotlineAccessRejected({ reason: 'expired' });
  return allowed;
}

/** Whether a PIN challenge from another phone still gives way, nobody having tried a PIN. */
export function ownerHotlineChallengeYields(session: OwnerHotlineSession, now: number): boolean {
  return (
    session.entry === 'other-phone' &&
    session.status === 'challenge' &&
    session.pinAttempted !== true &&
    (session.challengeExpiresAt ?? 0) > now
  );
}
