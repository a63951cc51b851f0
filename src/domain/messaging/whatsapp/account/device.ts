// Only a service runs this, never the app.

import { z } from 'zod';
import { textLimit } from '../../../base/textLimit';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ConnectionId } from '../../channelIds';

export const whatsAppDeviceName = 'Zandle';

/** The WhatsApp account's own identity, as a completed link reports it. */
export const WhatsAppRemoteAccountId = z.string().min(1).brand<'WhatsAppRemoteAccountId'>();
export type WhatsAppRemoteAccountId = z.infer<typeof WhatsAppRemoteAccountId>;

/** One attempt at pairing. */
export const WhatsAppLinkId = z.string().min(1).brand<'WhatsAppLinkId'>();
export type WhatsAppLinkId = z.infer<typeof WhatsAppLinkId>;

export const WhatsAppCapability = z.enum(['messages', 'calls']);
export type WhatsAppCapability = z.infer<typeof WhatsAppCapability>;

export const WhatsAppPairingMethod = z.enum(['pairing-code', 'qr']);
export type WhatsAppPairingMethod = z.infer<typeof WhatsAppPairingMethod>;

export const WhatsAppAttentionReason = z.enum([
  'not-linked',
  'signed-out',
  'pairing-expired',
  'provider-warning',
  'throttled',
  'crypto-uncertain',
  'crash-budget',
  'identity-mismatch',
  'service-unavailable',
]);
export type WhatsAppAttentionReason = z.infer<typeof WhatsAppAttentionReason>;

export const WhatsAppAttention = z.object({
  reason: WhatsAppAttentionReason,
  at: ChannelTimestamp,
  reviewedAt: ChannelTimestamp.optional(),
});
export type WhatsAppAttention = z.infer<typeof WhatsAppAttention>;

export const WhatsAppPairingChallenge = z.discriminatedUnion('method', [
  z.object({ method: z.literal('pairing-code'), code: z.string().regex(/^[A-Z0-9]{8}$/) }),
  z.object({ method: z.literal('qr'), qr: z.string().min(1).check(textLimit(8192)) }),
]);
export type WhatsAppPairingChallenge = z.infer<typeof WhatsAppPairingChallenge>;

export const WhatsAppPairing = z.object({
  id: WhatsAppLinkId,
  method: WhatsAppPairingMethod,
  expiresAt: ChannelTimestamp,
  challenge: WhatsAppPairingChallenge.optional(),
});
export type WhatsAppPairing = z.infer<typeof WhatsAppPairing>;

/** The service, as one of the account's linked devices. */
export const WhatsAppDevice = z.object({
  connectionId: ConnectionId,
  /** Rises whenever earlier work of the connection must no longer count. */
  epoch: ChannelRevision,
  state: z.enum(['not-linked', 'linked', 'needs-attention', 'unlinked']),
  attention: WhatsAppAttention.optional(),
  remoteAccountId: WhatsAppRemoteAccountId.optional(),
  pairing: WhatsAppPairing.optional(),
});
export type WhatsAppDevice = z.infer<typeof WhatsAppDevice>;

export function withoutWhatsAppPairing({ pairing, ...device }: WhatsAppDevice): WhatsAppDevice {
  return device;
}

export const isReviewed = (attention: WhatsAppAttention | undefined): boolean =>
  attention?.reviewedAt !== undefined;

/** What a new link mends by itself, so that nobody has to look at it first. */
const harmless: WhatsAppAttentionReason[] = [
  'not-linked',
  'signed-out',
  'pairing-expired',
  'service-unavailable',
];

export function linkable({ state, attention }: WhatsAppDevice): boolean {
  return (
    state !== 'linked' &&
    (!attention || harmless.includes(attention.reason) || isReviewed(attention))
  );
}

export function linkedDevice(
  { connectionId, epoch }: WhatsAppDevice,
  remoteAccountId: WhatsAppRemoteAccountId,
): WhatsAppDevice {
  return { connectionId, epoch, state: 'linked', remoteAccountId };
}

/** After a review the old link goes on, unless the link itself is what broke. */
export function restoreReviewedDevice(device: WhatsAppDevice): WhatsAppDevice {
  const { attention, remoteAccountId } = device;
  const linkIsGone =
    attention?.reason === 'signed-out' || attention?.reason === 'identity-mismatch';
  return isReviewed(attention) && remoteAccountId && !linkIsGone
    ? linkedDevice(device, remoteAccountId)
    : device;
}

/** The pairing that nobody completed in time, as the attention that it turns into. */
export function expiredPairing(
  { pairing }: WhatsAppDevice,
  now: number,
): WhatsAppAttention | undefined {
  return pairing && pairing.expiresAt <= now
    ? { reason: 'pairing-expired', at: pairing.expiresAt }
    : undefined;
}
