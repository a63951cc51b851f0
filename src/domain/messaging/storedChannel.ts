/*
 * Turns a stored record of unknown shape into a current channel. It tries the current schema, then
 * the old carrier form, and hands what is left to the WhatsApp upgrade, which either returns a
 * channel or throws with a reason. Nothing is written back, so an old record is upgraded at each
 * read.
 */
import { z } from 'zod';

import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import { ChannelId, ConnectedAccountId } from './channelIds';
import { CarrierChannelSource, Channel, ChannelCustody } from './channelRecord';

export class ChannelMigrationError extends taggedError('ChannelMigrationError')<{
  reason: 'invalid' | 'unverified-account' | 'retired-api';
}> {}

const LegacyCarrierChannel = z.object({
  version: z.literal(1),
  id: ChannelId,
  source: CarrierChannelSource,
});

/**
 * Custody may be missing here, so this shape can match a record that the final decode still
 * rejects.
 */
const LegacyWhatsAppChannel = z.object({
  version: z.literal(1),
  id: ChannelId,
  source: z.object({
    kind: z.enum(['whatsapp-personal', 'whatsapp-business']),
    connectedAccountId: ConnectedAccountId,
    custody: ChannelCustody.optional(),
  }),
});

/** Reads a stored channel record, also in the oldest form. */
export function decodeStoredChannel(
  stored: unknown,
  verifiedAccount?: ConnectedAccountId,
): Channel {
  const channel = decode(Channel, stored);
  if (channel) return channel;
  const carrier = decode(LegacyCarrierChannel, stored);
  return carrier
    ? { ...carrier, version: 2 }
    : migrateLegacyPersonalChannel(stored, verifiedAccount);
}

/** Upgrades an old WhatsApp channel, once its account is known to be the connected one. */
export function migrateLegacyPersonalChannel(
  stored: unknown,
  verifiedAccount?: ConnectedAccountId,
): Channel {
  const legacy = decode(LegacyWhatsAppChannel, stored);
  if (!legacy) throw new ChannelMigrationError({ reason: 'invalid' });
  const { id, source } = legacy;
  // Comes before the account check, so a business channel gives retired-api whichever account is
  // verified.
  if (source.kind === 'whatsapp-business') {
    throw new ChannelMigrationError({ reason: 'retired-api' });
  }
  // Left out, verifiedAccount is undefined and equals no account id, so the upgrade is refused.
  if (source.connectedAccountId !== verifiedAccount) {
    throw new ChannelMigrationError({ reason: 'unverified-account' });
  }
  // Decoded again because the spread source was checked only against the old shape.
  const channel = decode(Channel, {
    version: 2,
    id,
    source: { ...source, kind: 'whatsapp', accountKind: 'personal' },
  });
  if (!channel) throw new ChannelMigrationError({ reason: 'invalid' });
  return channel;
}
