// Only a service runs this, never the app.

import { z } from 'zod';
import { textLimit } from '../../../base/textLimit';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ChannelId, ConnectedAccountId, DeviceId } from '../../channelIds';
import { WhatsAppChannelSource } from '../../channelRecord';
import { ProviderRevocation } from '../bridge/connection';
import { WhatsAppConsent } from './consent';
import { WhatsAppAttention, WhatsAppDevice } from './device';
import { WhatsAppPurgeFence } from './purgeFence';
import { WhatsAppSyncPolicy } from './syncPolicy';

/**
 * The most policy changes that may wait for their purge at once. The same limit bounds priorPurges
 * in the deletion receipt, so that an account with a full list can still be unlinked with each
 * owed purge on record. changePolicy refuses with 'capacity' before a longer list is made.
 * Lowering the number would make stored accounts that hold more entries fail to parse.
 */
export const whatsAppMaximumPendingPurges = 16;

/**
 * The brand exists for the type checker alone: at run time this is a plain string that isn't
 * empty, but an unparsed string can't be passed where an owner is expected.
 */
export const WhatsAppOwnerId = z.string().min(1).brand<'WhatsAppOwnerId'>();
export type WhatsAppOwnerId = z.infer<typeof WhatsAppOwnerId>;

/**
 * Besides commands, this also names connection events, connection work and scope changes. A policy
 * change keeps the id of the command that made it, and a later 'scope-purged' report gives that id
 * back as its changeId.
 */
export const WhatsAppCommandId = z.string().min(1).brand<'WhatsAppCommandId'>();
export type WhatsAppCommandId = z.infer<typeof WhatsAppCommandId>;

/** WhatsApp knows numbers one digit shorter than the phone network's shortest. */
export const WhatsAppNumber = z.string().regex(/^\+[1-9]\d{6,14}$/);

/** A change of the policy whose purge is still owed. */
export const WhatsAppScopeChange = z.object({
  id: WhatsAppCommandId,
  fence: WhatsAppPurgeFence,
  at: ChannelTimestamp,
  liveDeadlineAt: ChannelTimestamp,
});
export type WhatsAppScopeChange = z.infer<typeof WhatsAppScopeChange>;

/** All purges settled so far, in one. */
export const WhatsAppScopeErasure = z.object({
  at: ChannelTimestamp,
  liveDeadlineAt: ChannelTimestamp,
  liveDeletedAt: ChannelTimestamp,
  backupExpiryAt: ChannelTimestamp,
  earliestBackupExpiryAt: ChannelTimestamp,
});
export type WhatsAppScopeErasure = z.infer<typeof WhatsAppScopeErasure>;

/** A purge that was still owed when the account was unlinked. */
export const WhatsAppPriorPurge = z.object({
  id: WhatsAppCommandId,
  liveDeadlineAt: ChannelTimestamp,
  liveDeletedAt: ChannelTimestamp.optional(),
  backupExpiryAt: ChannelTimestamp.optional(),
});
export type WhatsAppPriorPurge = z.infer<typeof WhatsAppPriorPurge>;

/** How far the erasure of an unlinked account has come. */
export const WhatsAppDeletionReceipt = z.object({
  priorPurges: z.array(WhatsAppPriorPurge).max(whatsAppMaximumPendingPurges),
  scopeErasure: WhatsAppScopeErasure.optional(),
  consentRevokedAt: ChannelTimestamp,
  ingressFencedAt: ChannelTimestamp,
  keyAccessRevokedAt: ChannelTimestamp,
  liveDeadlineAt: ChannelTimestamp,
  backupDeadlineAt: ChannelTimestamp,
  providerRevocation: ProviderRevocation,
  runtimeStoppedAt: ChannelTimestamp.optional(),
  liveStateDeletedAt: ChannelTimestamp.optional(),
  backupExpiryAt: ChannelTimestamp.optional(),
  keyDestroyedAt: ChannelTimestamp.optional(),
  backupsExpiredAt: ChannelTimestamp.optional(),
  pendingDeviceIds: z.array(DeviceId),
});
export type WhatsAppDeletionReceipt = z.infer<typeof WhatsAppDeletionReceipt>;

/**
 * Three counters guard an account, each against something else. Every command or report that is
 * accepted raises revision by one, which shows up a command based on an older state.
 * policyRevision rises with the sync policy alone, and device.epoch rises when earlier work of the
 * connection must no longer count.
 */
export const WhatsAppAccount = z.object({
  version: z.literal(1),
  ownerId: WhatsAppOwnerId,
  id: ConnectedAccountId,
  channelId: ChannelId,
  label: z.string().min(1).check(textLimit(100)),
  accountKind: WhatsAppChannelSource.shape.accountKind,
  custody: z.object({ kind: z.literal('hosted') }),
  revision: ChannelRevision,
  policyRevision: ChannelRevision,
  policy: WhatsAppSyncPolicy,
  scopeChanges: z.array(WhatsAppScopeChange).max(whatsAppMaximumPendingPurges),
  scopeErasure: WhatsAppScopeErasure.optional(),
  consent: WhatsAppConsent,
  paused: z.boolean(),
  linkPurpose: z.enum(['initial', 'relink']),
  vizez: WhatsAppNumber.optional(),
  device: WhatsAppDevice,
  /** The capabilities that are stopped, and why. */
  capabilities: z.object({
    messages: WhatsAppAttention.optional(),
    calls: WhatsAppAttention.optional(),
  }),
  /** With it the account takes no more commands. */
  deletion: WhatsAppDeletionReceipt.optional(),
});
export type WhatsAppAccount = z.infer<typeof WhatsAppAccount>;

/**
 * Stopped capabilities don't matter here: an account whose calls are throttled still runs. Callers
 * that need messages or calls have to look at capabilities as well.
 */
export const isRunning = ({ deletion, paused, device }: WhatsAppAccount): boolean =>
  !deletion && !paused && device.state === 'linked';
