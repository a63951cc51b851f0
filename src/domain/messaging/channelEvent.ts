/*
 * Zod schemas check what a bridge reports about a remote network, and the types come from the same
 * schemas. An event is told apart by its `kind`, and two groups of shared fields are spread into
 * the variants that need them. The session-state variant concerns the connection rather than a
 * conversation, so it has no thread, privacy or time. The function at the end reads a checked
 * event and yields the message it concerns, wherever the variant holds it.
 */
import { z } from 'zod';
import { textLimit } from '../base/textLimit';

import { RemoteMediaId, RemoteMessageId, WhatsAppLid, WhatsAppVizezJid } from './channelIds';
import { RemoteThreadId } from './channelRecord';

export const ChannelTimestamp = z.int().min(0);
/** Counts up from 1. */
export const ChannelRevision = z.int().min(1);

export const WhatsAppParticipantId = z.union([WhatsAppVizezJid, WhatsAppLid]);
export type WhatsAppParticipantId = z.infer<typeof WhatsAppParticipantId>;

export const ChannelText = z.string().check(textLimit(65_536));

/**
 * A body without its media is still a valid body: `omitted-media` has no id to fetch, so code that
 * handles media must check the kind before it reads `mediaId`.
 */
export const ChannelMessageBody = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('text'), text: ChannelText }),
  z.object({
    kind: z.literal('media'),
    mediaId: RemoteMediaId,
    contentType: z.string().min(1).check(textLimit(200)),
    caption: ChannelText.optional(),
  }),
  /** The service keeps no media of this conversation. */
  z.object({ kind: z.literal('omitted-media') }),
  z.object({
    kind: z.literal('unsupported'),
    providerType: z.string().check(textLimit(200)).optional(),
  }),
]);
export type ChannelMessageBody = z.infer<typeof ChannelMessageBody>;

/** How private the thread was when the event happened. */
export const ChannelEventPrivacy = z.discriminatedUnion('state', [
  z.object({ state: z.literal('unknown') }),
  z.object({
    state: z.literal('ready'),
    archived: z.boolean(),
    locked: z.boolean(),
    isContact: z.boolean(),
    visibility: z.discriminatedUnion('kind', [
      z.object({ kind: z.enum(['regular', 'view-once', 'unknown']) }),
      z.object({ kind: z.literal('disappearing'), expiresAt: ChannelTimestamp }),
    ]),
  }),
]);
export type ChannelEventPrivacy = z.infer<typeof ChannelEventPrivacy>;

/**
 * Plain objects of fields, not schemas, so that spreading them keeps a variant flat, with its own
 * literal `kind` beside them. The thread stays nested under `thread` because it has a `kind` too.
 */
const threadFields = {
  thread: RemoteThreadId,
  privacy: ChannelEventPrivacy,
  occurredAt: ChannelTimestamp,
};

/**
 * An edit has the same fields as an upsert, so it brings the whole new body and not a difference.
 */
const messageFields = {
  messageId: RemoteMessageId,
  senderId: WhatsAppParticipantId,
  direction: z.enum(['incoming', 'outgoing']),
  sentAt: ChannelTimestamp,
  body: ChannelMessageBody,
};

/** The message that a reaction or a receipt is about. */
const ChannelMessageTarget = z.object({
  messageId: RemoteMessageId,
  senderId: WhatsAppParticipantId,
  sentAt: ChannelTimestamp,
});
type ChannelMessageTarget = z.infer<typeof ChannelMessageTarget>;

/** What the bridge to a remote network saw happen. */
export const ChannelEvent = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('message-upsert'), ...threadFields, ...messageFields }),
  z.object({ kind: z.literal('message-edit'), ...threadFields, ...messageFields }),
  z.object({
    kind: z.literal('message-delete'),
    ...threadFields,
    messageId: RemoteMessageId,
    senderId: WhatsAppParticipantId,
  }),
  z.object({
    kind: z.literal('reaction-add'),
    ...threadFields,
    target: ChannelMessageTarget,
    actorId: WhatsAppParticipantId,
    emoji: z.string().min(1).check(textLimit(128)),
  }),
  z.object({
    kind: z.literal('reaction-remove'),
    ...threadFields,
    target: ChannelMessageTarget,
    actorId: WhatsAppParticipantId,
    emoji: z.string().check(textLimit(128)).optional(),
  }),
  z.object({
    kind: z.literal('receipt'),
    ...threadFields,
    target: ChannelMessageTarget,
    actorId: WhatsAppParticipantId,
    status: z.enum(['sent', 'delivered', 'read']),
  }),
  z.object({
    kind: z.literal('member-change'),
    ...threadFields,
    memberId: WhatsAppParticipantId,
    membership: z.enum(['joined', 'left']),
  }),
  z.object({
    kind: z.literal('thread-metadata'),
    ...threadFields,
    title: ChannelText.optional(),
  }),
  z.object({
    kind: z.literal('session-state'),
    status: z.enum(['connecting', 'connected', 'needs-relink', 'disconnected']),
  }),
]);
export type ChannelEvent = z.infer<typeof ChannelEvent>;

/** The message that an event is about, if any. */
export function channelEventTarget(
  event: ChannelEvent,
): Pick<ChannelMessageTarget, 'messageId' | 'senderId'> | ChannelMessageTarget | undefined {
  // Reactions and receipts nest their message, and this target also has `sentAt`.
  if ('target' in event) return event.target;
  // Upserts, edits and deletes hold the ids at the top level. Only the two ids are returned, even
  // for an upsert that knows `sentAt`, so callers must check for that field. A member change,
  // thread metadata or a session state gives undefined.
  return 'messageId' in event
    ? { messageId: event.messageId, senderId: event.senderId }
    : undefined;
}
