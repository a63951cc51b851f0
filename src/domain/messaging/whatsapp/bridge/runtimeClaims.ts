// Only a service runs this, never the app.

import { z } from 'zod';
import { sameData } from '../../../base/sameData';
import { taggedError } from '../../../base/taggedError';
import { HostedBridgeConnection } from './connection';
import { BridgeLease, bridgeLeaseUsable, type LeaseTimes } from './lease';

const { ownerId, connectionId, accountId, sessionEpoch, scopeRevision } =
  HostedBridgeConnection.shape;

/** What a runtime presents to the service's ingress. */
export const BridgeRuntimeClaims = z.object({
  version: z.literal(1),
  audience: z.literal('zerozozadir-whatsapp-ingress'),
  ownerId,
  connectionId,
  accountId,
  sessionEpoch,
  scopeRevision,
  lease: BridgeLease,
});
export type BridgeRuntimeClaims = z.infer<typeof BridgeRuntimeClaims>;

export class BridgeRuntimeUnauthorized extends taggedError('BridgeRuntimeUnauthorized')<object> {}

export function validateBridgeLease(lease: LeaseTimes, now: number): void {
  if (!bridgeLeaseUsable(lease, now)) throw new BridgeRuntimeUnauthorized({});
}

export function validateBridgeRuntimeLease(claims: BridgeRuntimeClaims, now: number) {
  validateBridgeLease(claims.lease, now);
  return claims;
}

/** Refuses the claims of a runtime whose lease was renewed, taken over or dropped since. */
export function authorizeBridgeRuntime(
  claims: BridgeRuntimeClaims,
  connection: HostedBridgeConnection,
  now: number,
) {
  validateBridgeRuntimeLease(claims, now);
  if (!worksFor(claims, connection)) throw new BridgeRuntimeUnauthorized({});
  return claims;
}

const compared = [
  'ownerId',
  'connectionId',
  'accountId',
  'sessionEpoch',
  'scopeRevision',
  'lease',
] as const;

/** Whether the connection runs, under this very lease. */
export function worksFor(
  runtime: Pick<BridgeRuntimeClaims, (typeof compared)[number]>,
  connection: HostedBridgeConnection,
): boolean {
  return (
    connection.state === 'active' &&
    connection.consent.revokedAt === undefined &&
    compared.every((name) => sameData(runtime[name], connection[name]))
  );
}
