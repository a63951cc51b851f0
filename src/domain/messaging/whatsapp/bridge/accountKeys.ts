// Only a service runs this, never the app.

import { taggedError } from '../../../base/taggedError';
import type { HostedBridgeConnection } from './connection';
import { bridgeLeaseUsable } from './lease';
import {
  type AccountDataKeyBinding,
  type ProtocolSnapshotLease,
  sameAccountDataKey,
} from './protocolSnapshot';
import { worksFor } from './runtimeClaims';

export class AccountKeyError extends taggedError('AccountKeyError')<{
  reason: 'key' | 'missing' | 'corrupt' | 'fenced' | 'conflict' | 'storage' | 'unknown-commit';
}> {}

/**
 * Names the key by reference and version and carries no key material. It is built anew from the
 * connection for each check, so a binding is compared with the key that the connection names now.
 */
export function accountKeyBinding(connection: HostedBridgeConnection): AccountDataKeyBinding {
  const { ownerId, accountId, connectionId, contentKey } = connection;
  return {
    ownerId,
    accountId,
    connectionId,
    keyReference: contentKey.reference,
    keyVersion: contentKey.version,
  };
}

/** Content stays readable while a connection is paused, up to its revocation. */
export function authorizeAccountContentKey(
  ownerId: string,
  connection: HostedBridgeConnection,
  binding: AccountDataKeyBinding,
): void {
  // A paused state is not tested here, which is what keeps content readable. Every mismatch gives
  // the same reason, 'fenced'.
  if (
    connection.ownerId !== ownerId ||
    connection.state === 'revoked' ||
    connection.consent.revokedAt !== undefined ||
    !sameAccountDataKey(accountKeyBinding(connection), binding)
  ) {
    throw new AccountKeyError({ reason: 'fenced' });
  }
}

/** The protocol's state is only for the runtime that holds the connection's lease. */
export function authorizeAccountProtocolKey(
  ownerId: string,
  connection: HostedBridgeConnection,
  lease: ProtocolSnapshotLease,
  now: number,
): void {
  // The lease also carries the binding's fields, so it can stand in for one; owner, revocation and
  // key are settled before the lease itself is looked at.
  authorizeAccountContentKey(ownerId, connection, lease);
  const { leaseId: id, runtimeId, issuedAt, expiresAt } = lease;
  // worksFor takes the lease as a nested object, while a snapshot lease holds these fields flat,
  // with its id under leaseId.
  const runtime = { ...lease, lease: { id, runtimeId, issuedAt, expiresAt } };
  // A lease that is still usable is not enough: worksFor must also accept its runtime for the
  // connection as it stands now.
  if (!bridgeLeaseUsable(lease, now) || !worksFor(runtime, connection)) {
    throw new AccountKeyError({ reason: 'fenced' });
  }
}
