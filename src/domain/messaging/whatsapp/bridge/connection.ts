// Only a service runs this, never the app.

import { z } from 'zod';
import { taggedError } from '../../../base/taggedError';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ChannelId, ConnectedAccountId, ConnectionId, DeviceId, LeaseId } from '../../channelIds';
import { BridgeLease } from './lease';
import { ChannelSyncScope } from './syncScope';

/** Whether WhatsApp has dropped the linked device. */
export const ProviderRevocation = z.enum(['pending', 'confirmed', 'unknown', 'not-required']);

/** One WhatsApp account, bridged by a runtime that the service hosts. */
export const HostedBridgeConnection = z.object({
  version: z.literal(1),
  ownerId: z.string().min(1),
  connectionId: ConnectionId,
  channelId: ChannelId,
  accountId: ConnectedAccountId,
  revision: ChannelRevision,
  /** Rises with every transition but a lease grant, and so fences out the runtime before it. */
  sessionEpoch: ChannelRevision,
  scopeRevision: ChannelRevision,
  state: z.enum(['active', 'paused', 'needs-relink', 'needs-attention', 'revoked']),
  scope: ChannelSyncScope,
  consent: z.object({
    disclosureVersion: ChannelRevision,
    acceptedAt: ChannelTimestamp,
    revokedAt: ChannelTimestamp.optional(),
  }),
  /** Names the key that protects the content; never the key itself. */
  contentKey: z.object({ reference: z.string().min(1), version: ChannelRevision }),
  lease: BridgeLease.optional(),
  scopePurgePending: z.boolean(),
  deletion: z
    .object({
      consentRevokedAt: ChannelTimestamp,
      ingressFencedAt: ChannelTimestamp,
      contentDeletedAt: ChannelTimestamp.optional(),
      keyAccessRevokedAt: ChannelTimestamp.optional(),
      keyDestroyedAt: ChannelTimestamp.optional(),
      runtimeStoppedAt: ChannelTimestamp.optional(),
      providerRevocation: ProviderRevocation,
      backupExpiryAt: ChannelTimestamp.optional(),
      pendingDeviceIds: z.array(DeviceId),
    })
    .optional(),
});
/**
 * Shares its name with the schema it is inferred from: the value parses, the type annotates, and a
 * change to the schema reaches both.
 */
export type HostedBridgeConnection = z.infer<typeof HostedBridgeConnection>;

/**
 * What is asked for when an account is to be bridged. `accepted` can only be true, so a request
 * without consent doesn't decode. The owner, the counters and the state aren't part of it;
 * createHostedBridge sets them itself.
 */
export const HostedBridgeRequest = z.object({
  connectionId: ConnectionId,
  channelId: ChannelId,
  accountId: ConnectedAccountId,
  accepted: z.literal(true),
  disclosureVersion: ChannelRevision,
  contentKey: HostedBridgeConnection.shape.contentKey,
  scope: ChannelSyncScope,
});
export type HostedBridgeRequest = z.infer<typeof HostedBridgeRequest>;

/**
 * One requested transition. `expectedRevision` is the revision that the sender based it on: a
 * command made for revision 3 is a conflict once the connection has reached 4. A resume has to
 * state its history, and a scope action carries a whole scope, not a difference.
 */
export const HostedBridgeCommand = z.object({
  id: z.string().min(1),
  expectedRevision: ChannelRevision,
  action: z.discriminatedUnion('kind', [
    z.object({
      kind: z.enum(['pause', 'revoke', 'needs-relink', 'needs-attention', 'restart', 'retry']),
    }),
    z.object({ kind: z.literal('resume'), history: ChannelSyncScope.shape.history }),
    z.object({ kind: z.literal('scope'), scope: ChannelSyncScope }),
    z.object({ kind: z.literal('lease'), runtimeId: z.string().min(1), leaseId: LeaseId }),
  ]),
});
export type HostedBridgeCommand = z.infer<typeof HostedBridgeCommand>;

/** The runtime's report after a revocation. */
export const BridgeRuntimeErasure = z.object({
  liveStateDeleted: z.literal(true),
  runtimeStoppedAt: ChannelTimestamp,
  liveStateDeletedAt: ChannelTimestamp,
  backupExpiryAt: ChannelTimestamp,
});
/**
 * `liveStateDeleted` can only be true, so a report of unfinished work doesn't parse. The order of
 * the three times isn't checked by the schema but by recordBridgeRuntimeErasure.
 */
export type BridgeRuntimeErasure = z.infer<typeof BridgeRuntimeErasure>;

/**
 * In transitions, "conflict" covers both a stale revision and an action that the current state
 * doesn't allow. "lease-held" lasts no longer than the other runtime's lease, whereas "revoked" is
 * final, since no action leaves that state.
 */
export class BridgeConnectionError extends taggedError('BridgeConnectionError')<{
  reason: 'invalid' | 'owner' | 'conflict' | 'revoked' | 'lease-held';
}> {}
