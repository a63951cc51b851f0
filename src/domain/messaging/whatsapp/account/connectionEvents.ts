// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ConnectedAccountId, ConnectionId } from '../../channelIds';
import { isRunning, type WhatsAppAccount, WhatsAppCommandId, WhatsAppNumber } from './account';
import { refuse } from './accountError';
import { changed, fenceChange, type WhatsAppAccountChange } from './connectionWork';
import {
  expiredPairing,
  linkedDevice,
  type WhatsAppAttention,
  WhatsAppAttentionReason,
  WhatsAppCapability,
  WhatsAppLinkId,
  WhatsAppPairingChallenge,
  WhatsAppRemoteAccountId,
} from './device';
import { applyErasure, ErasureUpdate } from './erasure';
import { settleWhatsAppScopePurge } from './purgeSettlement';

/**
 * A report names the account, the connection and the epoch it comes from, and all three are
 * checked before its update is used. The variants of ErasureUpdate are spread in, so that one
 * union told apart by kind covers linking, purging and erasure.
 */
export const WhatsAppConnectionEvent = z.object({
  id: WhatsAppCommandId,
  accountId: ConnectedAccountId,
  connectionId: ConnectionId,
  epoch: ChannelRevision,
  update: z.discriminatedUnion('kind', [
    z.object({
      kind: z.literal('challenge'),
      linkId: WhatsAppLinkId,
      expiresAt: ChannelTimestamp,
      challenge: WhatsAppPairingChallenge,
    }),
    z.object({
      kind: z.literal('linked'),
      linkId: WhatsAppLinkId,
      remoteAccountId: WhatsAppRemoteAccountId,
      vizez: WhatsAppNumber,
    }),
    z.object({
      kind: z.literal('attention'),
      reason: WhatsAppAttentionReason,
      capability: WhatsAppCapability.optional(),
    }),
    z.object({ kind: z.literal('reviewed'), capability: WhatsAppCapability.optional() }),
    z.object({ kind: z.literal('runtime-restarted') }),
    z.object({
      kind: z.literal('scope-purged'),
      changeId: WhatsAppCommandId,
      liveDeletedAt: ChannelTimestamp,
      backupExpiryAt: ChannelTimestamp,
    }),
    ...ErasureUpdate.options,
    z.object({ kind: z.literal('completed'), workId: WhatsAppCommandId }),
  ]),
});
export type WhatsAppConnectionEvent = z.infer<typeof WhatsAppConnectionEvent>;

/**
 * Without an argument this is the whole union; Update<'linked'> is that one variant.
 */
type Update<Kind = string> = Extract<WhatsAppConnectionEvent['update'], { kind: Kind }>;

/**
 * Reads the kinds from the schemas, so a new variant of ErasureUpdate is recognised without a
 * change here, as long as its kind is a single literal.
 */
const isErasure = (update: Update): update is ErasureUpdate =>
  ErasureUpdate.options.some(({ shape }) => shape.kind.value === update.kind);

/** What the connection's report makes of an account. A report of an earlier epoch is refused. */
export function applyWhatsAppConnectionEvent(
  stored: WhatsAppAccount,
  { accountId, connectionId, epoch, update }: WhatsAppConnectionEvent,
  now: number,
  linkedElsewhere: readonly string[],
): WhatsAppAccountChange {
  const { device, deletion } = stored;
  // The epochs must be equal. If a pause has raised the epoch from 5 to 6, a late report with 5
  // changes nothing and ends in 'conflict'.
  if (accountId !== stored.id || connectionId !== device.connectionId || epoch !== device.epoch)
    refuse('conflict');
  const account = { ...stored, revision: stored.revision + 1 };
  // Reports on erasure are all that an unlinked account still takes, so they have to be handled
  // before the refusal below. Without a receipt there is no erasure to report on.
  if (isErasure(update))
    return changed({
      ...account,
      deletion: applyErasure(deletion ?? refuse('conflict'), update, now),
    });
  if (deletion) refuse('revoked');

  switch (update.kind) {
    case 'scope-purged':
      return changed(settleWhatsAppScopePurge(account, update, now));
    case 'completed':
      return changed(account);
    case 'runtime-restarted':
      if (!isRunning(account)) refuse('conflict');
      // The new epoch shuts out reports from before the restart. fenceChange would do that too,
      // but it would also drop an open pairing and issue work.
      return changed({ ...account, device: { ...device, epoch: epoch + 1 } });
    case 'reviewed':
      return changed(review(account, update.capability, now));
    case 'attention': {
      const attention = { reason: update.reason, at: now };
      return update.capability
        ? stopCapability(account, update.capability, attention)
        : stopDevice(account, attention, 'pause');
    }
    case 'challenge':
      return takeChallenge(account, update, now);
    case 'linked':
      // Called for its refusals alone. As it comes first, a report for a stale link ends in
      // 'conflict' before its identity is compared with those linked elsewhere.
      openPairing(account, update.linkId, now);
      if (linkedElsewhere.includes(update.remoteAccountId)) refuse('already-linked');
      return completeLink(account, update, now);
  }
}

/** The change that a pairing which ran out calls for, if there is one. */
export function expireWhatsAppPairings(
  account: WhatsAppAccount,
  now: number,
): WhatsAppAccountChange | undefined {
  const attention = expiredPairing(account.device, now);
  if (!attention || account.deletion) return undefined;
  // No command or report has raised the revision here, so this does it. The stop goes through
  // fenceChange, which removes the pairing, and so the next call finds nothing left to expire.
  return stopDevice({ ...account, revision: account.revision + 1 }, attention, 'cancel-link');
}

function review(
  account: WhatsAppAccount,
  capability: WhatsAppCapability | undefined,
  now: number,
): WhatsAppAccount {
  const { device, capabilities } = account;
  // Only something that is stopped can be reviewed. The review just marks the attention; the stop
  // itself lasts until a resume.
  const open = (capability ? capabilities[capability] : device.attention) ?? refuse('conflict');
  const attention = { ...open, reviewedAt: now };
  return capability
    ? { ...account, capabilities: { ...capabilities, [capability]: attention } }
    : { ...account, device: { ...device, attention } };
}

/**
 * The whole connection stops: its epoch rises and an open pairing is dropped. The paused flag
 * stays as it was even if the work is a 'pause', since that flag is the owner's own choice.
 */
function stopDevice(
  account: WhatsAppAccount,
  attention: WhatsAppAttention,
  kind: 'pause' | 'cancel-link',
) {
  return fenceChange(
    { ...account, device: { ...account.device, state: 'needs-attention', attention } },
    { kind },
  );
}

function stopCapability(
  account: WhatsAppAccount,
  capability: WhatsAppCapability,
  attention: WhatsAppAttention,
) {
  // Only these two reasons may stop one capability while the other goes on. Any other reason must
  // be reported for the whole device, without a capability.
  const passes = attention.reason === 'throttled' || attention.reason === 'service-unavailable';
  if (!passes || account.device.state !== 'linked') refuse('invalid');
  // The epoch stays, as the rest of the connection keeps working. A second stop of the same
  // capability replaces its attention, and with it an earlier review.
  return changed(
    { ...account, capabilities: { ...account.capabilities, [capability]: attention } },
    { kind: 'capability', capability, operation: 'stop' },
  );
}

function openPairing(
  { paused, device: { pairing } }: WhatsAppAccount,
  linkId: string,
  now: number,
) {
  // A pairing is over at the very moment it expires: one that ends at 1,300,000 is open at
  // 1,299,999 and refused at 1,300,000. A missing pairing fails the comparison of ids, so what is
  // returned is always defined.
  if (paused || pairing?.id !== linkId || pairing.expiresAt <= now) refuse('conflict');
  return pairing;
}

/** A challenge may shorten its pairing, never lengthen it. */
function takeChallenge(
  account: WhatsAppAccount,
  { linkId, expiresAt, challenge }: Update<'challenge'>,
  now: number,
) {
  const pairing = openPairing(account, linkId, now);
  // The limit is the stored end of the pairing, which each accepted challenge may bring forward.
  // After one that ends at 1,200,000, the next may end then or sooner, even if the pairing first
  // ran until 1,300,000.
  if (expiresAt <= now || expiresAt > pairing.expiresAt || challenge.method !== pairing.method)
    refuse('invalid');
  return changed({
    ...account,
    device: { ...account.device, pairing: { ...pairing, expiresAt, challenge } },
  });
}

function completeLink(
  account: WhatsAppAccount,
  { remoteAccountId, vizez }: Update<'linked'>,
  now: number,
) {
  const { device } = account;
  // A relink must reach the same identity as before. Otherwise the device is stopped and the old
  // identity kept, so that chats of two WhatsApp accounts don't end up in one. A first link has
  // nothing to compare and passes.
  if (device.remoteAccountId && device.remoteAccountId !== remoteAccountId) {
    return stopDevice(account, { reason: 'identity-mismatch', at: now }, 'pause');
  }
  // The number that WhatsApp reports replaces any that the owner entered. Stops from before the
  // link are cleared, reviewed or not.
  return changed({
    ...account,
    vizez,
    capabilities: {},
    device: linkedDevice(device, remoteAccountId),
  });
}
