// Only a service runs this, never the app.

import { z } from 'zod';
import { decodeExact } from '../../../base/record';
import { BridgeEnvelope } from '../../bridgeEnvelope';
import { ChannelRevision, ChannelTimestamp } from '../../channelEvent';
import { ConnectionId, ConversationId, DeviceId, RemoteMessageId } from '../../channelIds';
import { Channel, ChannelConversation, ChannelCustody, RemoteThreadId } from '../../channelRecord';
import { validateChannelThread } from '../../channelThread';
import { thirtyDaysMs } from '../periods';
import { sameThread } from '../threads';
import { refuse } from './admissionError';
import { HostedBridgeConnection } from './connection';
import { BridgeLease, bridgeLeaseUsable } from './lease';
import { admitRetainedChannelEvent, type ChatEvent } from './scopeAdmission';
import { ChannelSyncScope } from './syncScope';

/** What the service holds about a connection when an envelope arrives. */
export const BridgeAdmissionContext = z.object({
  authenticatedOwnerId: z.string().min(1),
  connectionOwnerId: z.string().min(1),
  channel: Channel,
  conversation: ChannelConversation.optional(),
  connectionId: ConnectionId,
  sessionEpoch: ChannelRevision,
  scopeRevision: ChannelRevision,
  lease: BridgeLease.omit({ runtimeId: true }),
  execution: ChannelCustody,
  consent: z.discriminatedUnion('kind', [
    z.object({ kind: z.literal('hosted'), ...HostedBridgeConnection.shape.consent.shape }),
    z.object({ kind: z.literal('on-device'), deviceId: DeviceId }),
  ]),
  state: HostedBridgeConnection.shape.state,
  scope: ChannelSyncScope,
  now: ChannelTimestamp,
  /** A message that is kept already: its deletion passes whatever the scope has become. */
  retainedTarget: z
    .object({ conversationId: ConversationId, thread: RemoteThreadId, messageId: RemoteMessageId })
    .optional(),
});
export type BridgeAdmissionContext = z.infer<typeof BridgeAdmissionContext>;

/** Whether a reported event may be kept, in which form and until when. The first refusal wins. */
export function admitBridgeEvent(
  givenContext: unknown,
  givenEnvelope: unknown,
): { envelope: BridgeEnvelope; retainUntil: number } {
  // Both inputs are decoded before anything is compared, so the checks below work on well-formed
  // values only.
  const context = decodeExact(BridgeAdmissionContext, givenContext) ?? refuse('invalid');
  const envelope = decodeExact(BridgeEnvelope, givenEnvelope) ?? refuse('invalid');
  const { lease, now } = context;
  const { event } = envelope;
  // The order decides which reason is reported: a stale lease on an inactive connection gives
  // 'state', not 'lease'.
  requireAuthority(context, envelope);
  if (envelope.leaseId !== lease.id || !bridgeLeaseUsable(lease, now)) refuse('lease');
  requireCustody(context);

  // The cap keeps the sum an exact integer even for a time near the largest safe one.
  const ceiling = Math.min(Number.MAX_SAFE_INTEGER, now + thirtyDaysMs);
  // A session-state event belongs to no chat, so it leaves before the thread, scope and expiry
  // checks. Below this line the event is known to have a thread.
  if (event.kind === 'session-state') return { envelope, retainUntil: ceiling };
  requireThread(context, event);
  // Has to come after the thread check and before the scope is asked, or a kept message could not
  // be deleted once its chat has left the scope.
  if (retainedDeletion(context, envelope, event)) return { envelope, retainUntil: ceiling };

  // The envelope to store is the one returned here, not the one that came in, as admission may
  // settle its form.
  const admitted = admitRetainedChannelEvent(context.scope, envelope, now);
  // A message that disappears in 7 days is kept for 7, one that disappears in 60 days for 30.
  const retainUntil = Math.min(ceiling, disappearsAt(event));
  // A message whose time ends exactly now counts as expired too.
  if (retainUntil <= now) refuse('expired');
  return { envelope: admitted, retainUntil };
}

/**
 * Compares the envelope with what the service holds. Identity goes first, then the state, then the
 * two revisions; an envelope from an earlier session epoch or scope revision is refused even if
 * all else fits.
 */
function requireAuthority(context: BridgeAdmissionContext, envelope: BridgeEnvelope): void {
  const { channel, conversation } = context;
  // The conversation must belong to this channel and be the one that the envelope names. Only
  // session-state events may come without one.
  const conversationMatches =
    envelope.event.kind === 'session-state' ||
    (conversation?.channelId === channel.id && conversation.id === envelope.conversationId);
  if (
    context.authenticatedOwnerId !== context.connectionOwnerId ||
    channel.source.kind === 'carrier' ||
    !conversationMatches ||
    envelope.connectionId !== context.connectionId
  ) {
    refuse('identity');
  }
  if (context.state !== 'active') refuse('state');
  if (envelope.sessionEpoch !== context.sessionEpoch) refuse('session');
  if (envelope.scopeRevision !== context.scopeRevision) refuse('scope');
}

function requireCustody({
  channel: { source },
  execution,
  consent,
  now,
}: BridgeAdmissionContext): void {
  if (source.kind !== 'whatsapp') refuse('custody');
  // Source, execution and consent must name the same holder. A hosted one counts as undefined, so
  // three hosted ones make a set of size 1, as do three with one device id; a mix of hosted and
  // device makes 2 and is refused.
  const holders = [source.custody, execution, consent].map((one) =>
    one.kind === 'on-device' ? one.deviceId : undefined,
  );
  if (new Set(holders).size > 1) refuse('custody');
  // Consent accepted exactly now is good, one dated later is not. On-device consent has no times
  // to check.
  if (consent.kind === 'hosted' && (consent.acceptedAt > now || consent.revokedAt !== undefined))
    refuse('consent');
}

function requireThread(
  { channel, conversation }: BridgeAdmissionContext,
  { thread }: ChatEvent,
): void {
  // requireAuthority matched the conversation's id; this matches the event's own thread, so an
  // event cannot be filed under a conversation of another chat.
  if (!conversation || !sameThread(thread, conversation.thread)) refuse('identity');
  // Whatever the validation throws becomes an 'identity' refusal, so callers meet one kind of
  // error.
  try {
    validateChannelThread(channel.source, thread);
  } catch {
    refuse('identity');
  }
}

export function retainedDeletion(
  { retainedTarget: target }: BridgeAdmissionContext,
  envelope: BridgeEnvelope,
  event: ChatEvent,
): boolean {
  // The message id alone is not enough: conversation and thread must agree as well, or a deletion
  // could pass for a message other than the kept one.
  return (
    event.kind === 'message-delete' &&
    target !== undefined &&
    target.conversationId === envelope.conversationId &&
    target.messageId === event.messageId &&
    sameThread(target.thread, event.thread)
  );
}

/**
 * Infinity means no expiry of its own, so the thirty-day ceiling decides. That also holds while
 * the privacy state is not 'ready'.
 */
function disappearsAt({ privacy }: ChatEvent): number {
  return privacy.state === 'ready' && privacy.visibility.kind === 'disappearing'
    ? privacy.visibility.expiresAt
    : Infinity;
}
