// Only a service runs this, never the app.

import { z } from 'zod';
import { presentFields } from '../../../base/presentFields';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ConnectedAccountId } from '../../channelIds';
import { AccountDataKeyBinding } from '../bridge/protocolSnapshot';
import { WhatsAppAccount, WhatsAppCommandId, WhatsAppNumber, WhatsAppPriorPurge } from './account';
import {
  WhatsAppCapability,
  WhatsAppLinkId,
  WhatsAppPairing,
  WhatsAppPairingMethod,
  withoutWhatsAppPairing,
} from './device';
import { WhatsAppPurgeFence } from './purgeFence';

/**
 * Five minutes: a pairing begun at 1,000,000 expires at 1,300,000 unless a challenge shortens it.
 */
const PAIRING_MS = 300_000;

/** One thing that an account's connection is to do. */
export const WhatsAppConnectionWork = z.object({
  id: WhatsAppCommandId,
  accountId: ConnectedAccountId,
  binding: AccountDataKeyBinding,
  epoch: ChannelRevision,
  policyRevision: ChannelRevision,
  createdAt: ChannelTimestamp,
  action: z.discriminatedUnion('kind', [
    z.object({
      kind: z.literal('pair'),
      linkId: WhatsAppLinkId,
      method: WhatsAppPairingMethod,
      vizez: WhatsAppNumber.optional(),
      expiresAt: ChannelTimestamp,
      purpose: WhatsAppAccount.shape.linkPurpose,
    }),
    z.object({ kind: z.enum(['pause', 'resume', 'cancel-link']) }),
    z.object({
      kind: z.literal('capability'),
      capability: WhatsAppCapability,
      operation: z.enum(['stop', 'resume']),
    }),
    z.object({
      kind: z.literal('unlink'),
      liveDeadlineAt: ChannelTimestamp,
      priorPurges: z.array(WhatsAppPriorPurge),
    }),
    z.object({
      kind: z.literal('scope'),
      changeId: WhatsAppCommandId,
      fence: WhatsAppPurgeFence.optional(),
      liveDeadlineAt: ChannelTimestamp,
    }),
  ]),
});
export type WhatsAppConnectionWork = z.infer<typeof WhatsAppConnectionWork>;

type Action = WhatsAppConnectionWork['action'];

/** The account to store, and then the work to issue, in order. */
export type WhatsAppAccountChange = { account: WhatsAppAccount; operations: { action: Action }[] };

/**
 * Wraps each action for the list of work, keeping the order given. Without actions the account is
 * stored and the connection gets nothing to do. It raises no counter; that is left to the callers.
 */
export function changed(account: WhatsAppAccount, ...actions: Action[]): WhatsAppAccountChange {
  return { account, operations: actions.map((action) => ({ action })) };
}

/** A change after which nothing counts that the connection began before, a pairing included. */
export function fenceChange(account: WhatsAppAccount, action: Action): WhatsAppAccountChange {
  // Reports are accepted for the current epoch only, so raising it is what shuts out those on
  // earlier work. If the pairing stayed, it could still be completed under the new epoch.
  const device = { ...withoutWhatsAppPairing(account.device), epoch: account.device.epoch + 1 };
  // The remote identity is forgotten only with a deletion. After a pause or a cancelled link it
  // must stay, because linkAccount tells a relink by it and completeLink compares the new identity
  // with it.
  const { remoteAccountId, ...forgetful } = device;
  return changed(
    { ...account, device: account.deletion ? { ...forgetful, state: 'unlinked' } : device },
    action,
  );
}

/**
 * Expects an account that may be linked, with its linkPurpose already set; linkAccount sees to
 * both. A pairing that is still open is replaced, and the new epoch makes reports on the old one
 * fail.
 */
export function beginWhatsAppPairing(
  account: WhatsAppAccount,
  linkId: string,
  method: WhatsAppPairingMethod,
  now: number,
): WhatsAppAccountChange {
  // Parsing turns the plain linkId into a branded one, and throws before any change is made if it
  // doesn't fit.
  const pairing = WhatsAppPairing.parse({ id: linkId, method, expiresAt: now + PAIRING_MS });
  // The work repeats the id and the expiry of the stored pairing, so the connection reports
  // against the same link and deadline that openPairing will check. The number goes along only if
  // the account has one.
  return changed(
    { ...account, device: { ...account.device, epoch: account.device.epoch + 1, pairing } },
    {
      kind: 'pair',
      linkId: pairing.id,
      method,
      ...presentFields(account, ['vizez']),
      expiresAt: pairing.expiresAt,
      purpose: account.linkPurpose,
    },
  );
}
