// Only a service runs this, never the app.

import { decode, decodeExact } from '../../../base/record';
import { thirtyDaysMs } from '../periods';
import {
  BridgeConnectionError,
  type BridgeRuntimeErasure,
  type HostedBridgeCommand,
  HostedBridgeConnection,
  HostedBridgeRequest,
} from './connection';
import { bridgeLeaseMs } from './lease';
import { type ChannelSyncScope, defaultChannelSyncScope } from './syncScope';

type Connection = HostedBridgeConnection;
type Action = HostedBridgeCommand['action'];

function refuse(reason: BridgeConnectionError['reason']): never {
  throw new BridgeConnectionError({ reason });
}

/**
 * Puts a built connection through the schema, so that an unfit owner id or time ends as "invalid"
 * instead of being returned.
 */
const checked = (built: unknown) => decode(HostedBridgeConnection, built) ?? refuse('invalid');

/**
 * The connection starts active but without a lease, so a runtime must first obtain one through a
 * "lease" action. The owner is a separate argument and isn't read from the request.
 */
export function createHostedBridge(
  ownerId: string,
  request: unknown,
  acceptedAt: number,
): Connection {
  // `accepted` has served its purpose once the request decodes, and is left out. The disclosure
  // version moves under `consent`, beside the time of acceptance.
  const { accepted, disclosureVersion, ...asked } =
    decodeExact(HostedBridgeRequest, request) ?? refuse('invalid');
  return checked({
    ...asked,
    version: 1,
    ownerId,
    revision: 1,
    sessionEpoch: 1,
    scopeRevision: 1,
    state: 'active',
    consent: { disclosureVersion, acceptedAt },
    scopePurgePending: false,
  });
}

/** An action that isn't here may start from every state but "revoked". */
const allowedFrom: Partial<Record<Action['kind'], Connection['state'][]>> = {
  pause: ['active', 'needs-attention'],
  resume: ['paused'],
  retry: ['needs-attention'],
  restart: ['active'],
  'needs-attention': ['active'],
  lease: ['active'],
};

/**
 * Leaves the given connection as it is and returns the next one, with the revision raised by one
 * for a lease grant too.
 */
export function transitionHostedBridge(
  connection: Connection,
  { expectedRevision, action }: HostedBridgeCommand,
  at: number,
): Connection {
  // Comes first because it holds for every action, including those that `allowedFrom` leaves out.
  if (connection.state === 'revoked') refuse('revoked');
  if (connection.revision !== expectedRevision) refuse('conflict');
  // The comparison with false matters: an action without an entry yields undefined and goes on, as
  // "scope" does from "paused".
  if (allowedFrom[action.kind]?.includes(connection.state) === false) refuse('conflict');

  // Taking the lease out here means that every action but a grant ends with none, so the runtime
  // has to ask again.
  const { lease, ...next } = { ...connection, revision: connection.revision + 1 };
  if (action.kind !== 'lease') {
    return { ...next, sessionEpoch: next.sessionEpoch + 1, ...changesOf(connection, action, at) };
  }
  const { leaseId: id, runtimeId } = action;
  // The holder may renew early, and others must wait: a lease that expires at 60,000 stops them at
  // 59,999 but not at 60,000. A renewal counts its full term from `at` and doesn't add the time
  // left.
  if (lease && lease.expiresAt > at && lease.runtimeId !== runtimeId) refuse('lease-held');
  return { ...next, lease: { id, runtimeId, issuedAt: at, expiresAt: at + bridgeLeaseMs } };
}

function changesOf(
  connection: Connection,
  action: Exclude<Action, { kind: 'lease' }>,
  at: number,
): Partial<Connection> {
  // Raises the scope revision even when the new scope equals the old one.
  const newScope = (scope: ChannelSyncScope) => ({
    scope,
    scopeRevision: connection.scopeRevision + 1,
    scopePurgePending: true,
  });
  switch (action.kind) {
    case 'pause':
      return { state: 'paused' };
    case 'resume':
      // The history is part of the scope, so a resume also raises the scope revision and leaves a
      // purge pending.
      return { state: 'active', ...newScope({ ...connection.scope, history: action.history }) };
    case 'retry':
    case 'restart':
      return { state: 'active' };
    case 'needs-attention':
    case 'needs-relink':
      return { state: action.kind };
    case 'scope':
      return newScope(action.scope);
    case 'revoke':
      // Falls back to the default scope, whose empty allowlist admits no chat. The deletion record
      // begins here, and recordBridgeRuntimeErasure can't work without it.
      return {
        state: 'revoked',
        scope: defaultChannelSyncScope,
        scopePurgePending: false,
        consent: { ...connection.consent, revokedAt: at },
        deletion: {
          consentRevokedAt: at,
          ingressFencedAt: at,
          providerRevocation: 'pending',
          pendingDeviceIds: [],
        },
      };
  }
}

export function recordBridgeRuntimeErasure(
  connection: Connection,
  { runtimeStoppedAt, liveStateDeletedAt, backupExpiryAt }: BridgeRuntimeErasure,
): Connection {
  const { state, deletion } = connection;
  const { revokedAt } = connection.consent;
  // A revocation sets all three together. Testing each one also narrows the types for the
  // comparisons below.
  if (state !== 'revoked' || revokedAt === undefined || !deletion) refuse('conflict');
  // The order must be revocation, stop, deletion, where equal times pass, and backups must last at
  // least thirty days after the deletion.
  if (
    runtimeStoppedAt < revokedAt ||
    liveStateDeletedAt < runtimeStoppedAt ||
    backupExpiryAt - liveStateDeletedAt < thirtyDaysMs
  ) {
    refuse('invalid');
  }
  // A further report can put the backup expiry off but not bring it forward: after day 40, a
  // report of day 35 leaves 40. Access to the key counts as revoked from the revocation itself,
  // not from the report.
  return checked({
    ...connection,
    revision: connection.revision + 1,
    deletion: {
      ...deletion,
      runtimeStoppedAt,
      keyAccessRevokedAt: revokedAt,
      backupExpiryAt: Math.max(deletion.backupExpiryAt ?? 0, backupExpiryAt),
    },
  });
}
