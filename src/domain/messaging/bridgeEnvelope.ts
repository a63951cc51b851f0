// Only a service runs this, never the app.

import { z } from 'zod';

import { ChannelEvent, ChannelRevision } from './channelEvent';
import { ChannelId, ConnectionId, ConversationId, LeaseId, RemoteEventId } from './channelIds';
import { ChannelSchemaVersion } from './channelSchema';

/** Only the state of the session itself belongs to no conversation. */
function namesItsConversation(record: { conversationId?: string; event: ChannelEvent }): boolean {
  return record.event.kind === 'session-state' || record.conversationId !== undefined;
}

/** One event as the bridge hands it to the service. */
export const BridgeEnvelope = z
  .object({
    version: ChannelSchemaVersion,
    connectionId: ConnectionId,
    sessionEpoch: ChannelRevision,
    leaseId: LeaseId,
    /** The revision of the sync scope that the bridge applied. */
    scopeRevision: ChannelRevision,
    remoteEventId: RemoteEventId,
    remoteRevision: ChannelRevision.optional(),
    conversationId: ConversationId.optional(),
    origin: z.enum(['live', 'history']),
    event: ChannelEvent,
  })
  .refine(namesItsConversation);
export type BridgeEnvelope = z.infer<typeof BridgeEnvelope>;

/** An event as the service keeps it. */
export const ChannelEventRecord = z
  .object({
    version: ChannelSchemaVersion,
    channelId: ChannelId,
    conversationId: ConversationId.optional(),
    remoteEventId: RemoteEventId,
    remoteRevision: ChannelRevision.optional(),
    event: ChannelEvent,
  })
  .refine(namesItsConversation);
export type ChannelEventRecord = z.infer<typeof ChannelEventRecord>;

export function channelEventDedupeKey(
  channelId: ChannelId,
  conversationId: ConversationId | undefined,
  remoteEventId: RemoteEventId,
  remoteRevision: number | undefined,
): string {
  return JSON.stringify([
    2,
    channelId,
    conversationId ?? null,
    remoteEventId,
    remoteRevision ?? null,
  ]);
}
