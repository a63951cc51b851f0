/*
 * Schemas describe channels, where their calls and texts come from, and the conversations inside
 * them. A source and a thread are separate unions, each told apart by its own `kind`, and a
 * conversation points to its channel by id alone. The version of a channel decides which sources
 * it may have: meetings need 3, the others the current schema version. The function at the end
 * turns a call's source into a name to show.
 */
import { z } from 'zod';

import {
  CarrierPeer,
  ChannelId,
  ConnectedAccountId,
  ConversationId,
  DeviceId,
  IdentifierText,
  isWhatsAppJid,
  LineAssignmentId,
  MeetingBotId,
  SourcePersonId,
  WhatsAppGroupId,
  WhatsAppLid,
  WhatsAppVizezJid,
} from './channelIds';
import { ChannelSchemaVersion } from './channelSchema';

/** A conversation as its own network names it. */
export const RemoteThreadId = z
  .discriminatedUnion('kind', [
    z.object({ kind: z.literal('carrier'), id: CarrierPeer }),
    z.object({
      kind: z.literal('carrier-address'),
      id: IdentifierText.refine((text) => !isWhatsAppJid(text)),
    }),
    z.object({ kind: z.literal('whatsapp-phone'), id: WhatsAppVizezJid }),
    z.object({ kind: z.literal('whatsapp-lid'), id: WhatsAppLid }),
    z.object({ kind: z.literal('whatsapp-group'), id: WhatsAppGroupId }),
  ])
  .brand<'RemoteThreadId'>();
export type RemoteThreadId = z.infer<typeof RemoteThreadId>;

/** Whether the service or a device holds the channel's session. */
export const ChannelCustody = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('hosted') }),
  z.object({ kind: z.literal('on-device'), deviceId: DeviceId }),
]);
export type ChannelCustody = z.infer<typeof ChannelCustody>;

export const CarrierChannelSource = z.object({
  kind: z.literal('carrier'),
  lineAssignmentId: LineAssignmentId,
});
export type CarrierChannelSource = z.infer<typeof CarrierChannelSource>;

export const WhatsAppChannelSource = z.object({
  kind: z.literal('whatsapp'),
  connectedAccountId: ConnectedAccountId,
  accountKind: z.enum(['personal', 'business-app']),
  custody: ChannelCustody,
});
export type WhatsAppChannelSource = z.infer<typeof WhatsAppChannelSource>;

/**
 * Custody has the same form as for WhatsApp, but `on-device` is refused here.
 */
export const MeetingChannelSource = z.object({
  kind: z.literal('google-meet'),
  meetingBotId: MeetingBotId,
  custody: z.object({ kind: z.literal('hosted') }),
});
export type MeetingChannelSource = z.infer<typeof MeetingChannelSource>;

export const ChannelSource = z.discriminatedUnion('kind', [
  CarrierChannelSource,
  WhatsAppChannelSource,
  MeetingChannelSource,
]);
export type ChannelSource = z.infer<typeof ChannelSource>;

/** The network through which calls and conversations arrive. */
export const Channel = z.discriminatedUnion('version', [
  z.object({
    version: ChannelSchemaVersion,
    id: ChannelId,
    source: z.discriminatedUnion('kind', [CarrierChannelSource, WhatsAppChannelSource]),
  }),
  z.object({ version: z.literal(3), id: ChannelId, source: MeetingChannelSource }),
]);
export type Channel = z.infer<typeof Channel>;

/**
 * Nothing here checks that the thread fits the channel's network, since the record has no source
 * to compare with. `validateChannelThread` does that when it is given both.
 */
export const ChannelConversation = z.object({
  version: ChannelSchemaVersion,
  id: ConversationId,
  channelId: ChannelId,
  thread: RemoteThreadId,
  participantIds: z.array(SourcePersonId),
});
export type ChannelConversation = z.infer<typeof ChannelConversation>;

/** How the app names a call's channel. A call over a line has no name for it. */
export function callChannelLabel(call: {
  readonly channel?: Channel;
}): 'WhatsApp' | 'Google Meet' | undefined {
  // A call without a channel gives undefined here and so ends like one over a carrier: without a
  // label.
  const kind = call.channel?.source.kind;
  if (kind === 'whatsapp') return 'WhatsApp';
  return kind === 'google-meet' ? 'Google Meet' : undefined;
}
