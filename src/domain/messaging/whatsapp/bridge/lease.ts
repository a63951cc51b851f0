// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelTimestamp } from '../../channelEvent';
import { LeaseId } from '../../channelIds';

export const bridgeColdStartTimeoutMs = 20_000;
export const bridgeColdStartLeaseMinimumMs = 55_000;
export const bridgeLeaseMs = 60_000;

/** Work begun with less left could end after another runtime has taken over. */
const EXPIRY_MARGIN_MS = 5000;

/** The right of one runtime at a time to work for a connection. */
export const BridgeLease = z.object({
  id: LeaseId,
  runtimeId: z.string().min(1),
  issuedAt: ChannelTimestamp,
  expiresAt: ChannelTimestamp,
});
export type BridgeLease = z.infer<typeof BridgeLease>;

export type LeaseTimes = Pick<BridgeLease, 'issuedAt' | 'expiresAt'>;

export function bridgeLeaseUsable({ issuedAt, expiresAt }: LeaseTimes, now: number): boolean {
  return (
    [now, issuedAt, expiresAt].every(Number.isSafeInteger) &&
    issuedAt <= now &&
    expiresAt - issuedAt <= bridgeLeaseMs &&
    expiresAt - now > EXPIRY_MARGIN_MS
  );
}
