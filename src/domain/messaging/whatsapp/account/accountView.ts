// Only a service runs this, never the app.

import { z } from 'zod';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ConnectedAccountId } from '../../channelIds';
import { isRunning, WhatsAppAccount } from './account';
import { expiredPairing, WhatsAppDevice, whatsAppDeviceName } from './device';

/** What clients see of an account: neither its owner nor the identity that it is linked to. */
export const WhatsAppAccountView = WhatsAppAccount.omit({ ownerId: true, device: true }).extend({
  status: z.enum(['unlinked', 'paused', 'syncing', 'linked', 'needs-attention']),
  device: WhatsAppDevice.omit({ remoteAccountId: true }).extend({
    name: z.string().min(1),
    removeInWhatsApp: z.string().optional(),
  }),
  works: z.object({ messages: z.boolean(), calls: z.boolean(), retainedHistory: z.boolean() }),
  next: z
    .object({
      purpose: WhatsAppAccount.shape.linkPurpose,
      afterSuccess: z.enum(['choose-chats', 'account']),
    })
    .optional(),
});
export type WhatsAppAccountView = z.infer<typeof WhatsAppAccountView>;

export const WhatsAppAccountsResponse = z.object({ accounts: z.array(WhatsAppAccountView) });

/** One entry of the feed of changes. */
export const WhatsAppAccountEvent = z.object({
  sequence: ChannelRevision,
  accountId: ConnectedAccountId,
  revision: ChannelRevision,
  at: ChannelTimestamp,
  kind: z.enum(['created', 'changed', 'device', 'unlinked']),
});

export const WhatsAppAccountEventsResponse = z.object({
  cursor: ChannelTimestamp,
  resetRequired: z.boolean(),
  events: z.array(WhatsAppAccountEvent),
});

/**
 * The first match wins, so the order decides: a paused account whose calls are stopped shows
 * 'needs-attention', not 'paused'. Without the time it can't tell that a pairing has run out,
 * which is why whatsAppAccountView tests for that first.
 */
export function whatsAppAccountStatus({
  deletion,
  device,
  capabilities,
  paused,
}: WhatsAppAccount): WhatsAppAccountView['status'] {
  if (deletion) return 'unlinked';
  if (device.state === 'needs-attention' || capabilities.messages || capabilities.calls)
    return 'needs-attention';
  if (paused) return 'paused';
  // A relink leaves device.state as it was while the pairing is open, so this has to come before
  // the test for 'linked'.
  if (device.pairing) return 'syncing';
  return device.state === 'linked' ? 'linked' : 'needs-attention';
}

/** A pairing that has run out shows so at once, before its expiry is stored. */
export function whatsAppAccountView(account: WhatsAppAccount, now: number): WhatsAppAccountView {
  // ownerId and remoteAccountId are taken out just to keep them from the spreads below. The
  // pairing is taken out too, and goes back in only while it is still open.
  const {
    ownerId,
    device: { remoteAccountId, pairing, ...device },
    ...shown
  } = account;
  const { deletion, capabilities, linkPurpose: purpose } = account;
  const expired = expiredPairing(account.device, now);
  // Both the pairing and the next step hang on this, so clients never get a challenge that can no
  // longer be completed.
  const pairs = pairing !== undefined && !expired;
  // A paused account without a deletion has messages and calls false but retainedHistory true: a
  // pause stops syncing, while what was synced stays readable until the unlink.
  const running = isRunning(account);
  // The order of the spreads matters: status, device and works are set after the stored fields,
  // and the attention of an expired pairing replaces one that the device already had.
  return {
    ...shown,
    status: expired && !deletion ? 'needs-attention' : whatsAppAccountStatus(account),
    device: {
      ...device,
      ...(expired && { attention: expired }),
      ...(pairs && { pairing }),
      name: whatsAppDeviceName,
      ...(deletion?.providerRevocation === 'unknown' && {
        removeInWhatsApp: 'Remove Chrome (Linux) in WhatsApp › Settings › Linked devices',
      }),
    },
    works: {
      messages: running && !capabilities.messages,
      calls: running && !capabilities.calls,
      retainedHistory: !deletion,
    },
    ...(pairs && {
      next: { purpose, afterSuccess: purpose === 'initial' ? 'choose-chats' : 'account' },
    }),
  };
}
