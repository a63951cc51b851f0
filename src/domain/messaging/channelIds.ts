import { z } from 'zod';
import { textLimit } from '../base/textLimit';

/**
 * The ids of channel records are plain texts. Each kind has a type of its own, so that one is never
 * taken for another.
 */

export const IdentifierText = z
  .string()
  .min(1)
  .check(textLimit(512))
  .refine((text) => text === text.trim() && !/\p{Cc}/u.test(text));

export const ChannelId = IdentifierText.brand<'ChannelId'>();
export type ChannelId = z.infer<typeof ChannelId>;

/** A conversation within a channel. */
export const ConversationId = IdentifierText.brand<'ConversationId'>();
export type ConversationId = z.infer<typeof ConversationId>;

/** A connected WhatsApp account. */
export const ConnectedAccountId = IdentifierText.brand<'ConnectedAccountId'>();
export type ConnectedAccountId = z.infer<typeof ConnectedAccountId>;

/** The line id of a carrier channel. */
export const LineAssignmentId = IdentifierText.brand<'LineAssignmentId'>();
export type LineAssignmentId = z.infer<typeof LineAssignmentId>;

/** A device that holds a channel's session. */
export const DeviceId = IdentifierText.brand<'DeviceId'>();
export type DeviceId = z.infer<typeof DeviceId>;

/** A participant: one id for all the addresses a person has on the network. */
export const SourcePersonId = IdentifierText.brand<'SourcePersonId'>();
export type SourcePersonId = z.infer<typeof SourcePersonId>;

/** One connection of the service's bridge to a remote network. */
export const ConnectionId = IdentifierText.brand<'ConnectionId'>();
export type ConnectionId = z.infer<typeof ConnectionId>;

/** A lease held by the program that runs the bridge. */
export const LeaseId = IdentifierText.brand<'LeaseId'>();
export type LeaseId = z.infer<typeof LeaseId>;

export const RemoteEventId = IdentifierText.brand<'RemoteEventId'>();
export type RemoteEventId = z.infer<typeof RemoteEventId>;

export const RemoteMessageId = IdentifierText.brand<'RemoteMessageId'>();
export type RemoteMessageId = z.infer<typeof RemoteMessageId>;

export const RemoteMediaId = IdentifierText.brand<'RemoteMediaId'>();
export type RemoteMediaId = z.infer<typeof RemoteMediaId>;

/** The service's note-taker in a meeting. */
export const MeetingBotId = IdentifierText.brand<'MeetingBotId'>();
export type MeetingBotId = z.infer<typeof MeetingBotId>;

/** An international number, or a short code. */
export const CarrierPeer = IdentifierText.regex(
  /^(?:\+[1-9]\d{7,14}|\d{1,7})$/,
).brand<'CarrierPeer'>();
export type CarrierPeer = z.infer<typeof CarrierPeer>;

/** A person on WhatsApp by their number, without the device that they wrote from. */
export const WhatsAppVizezJid = IdentifierText.regex(
  /^[1-9]\d*@s\.whatsapp\.net$/,
).brand<'WhatsAppVizezJid'>();
export type WhatsAppVizezJid = z.infer<typeof WhatsAppVizezJid>;

/** A person on WhatsApp who doesn't show their number. */
export const WhatsAppLid = IdentifierText.regex(/^\d+@lid$/).brand<'WhatsAppLid'>();
export type WhatsAppLid = z.infer<typeof WhatsAppLid>;

export const WhatsAppGroupId =
  IdentifierText.regex(/^\d+(?:-\d+)?@g\.us$/).brand<'WhatsAppGroupId'>();
export type WhatsAppGroupId = z.infer<typeof WhatsAppGroupId>;

const anyWhatsAppJid =
  /^(?:[1-9]\d*(?::\d+)?@(?:s\.whatsapp\.net|c\.us)|\d+@lid|\d+(?:-\d+)?@g\.us|(?:\d+|status)@broadcast)$/;

/** Whether a value is any address of WhatsApp, also one that the types above refuse. */
export function isWhatsAppJid(value: unknown): boolean {
  return typeof value === 'string' && anyWhatsAppJid.test(value.trim());
}
