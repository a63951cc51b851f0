/*
 * Defines what is kept for one conversation of a channel, the draft and the read position, and the
 * key they are kept by. Advancing a read position decodes the candidate, makes sure that it
 * belongs to the same conversation, and then leaves the choice between old and new to the shared
 * read marker rule.
 */
import { z } from 'zod';

import { decodeExact } from '../base/record';
import { taggedError } from '../base/taggedError';
import { ChannelText, ChannelTimestamp } from './channelEvent';
import { ChannelId, ConversationId, RemoteMessageId } from './channelIds';
import { ChannelSchemaVersion } from './channelSchema';
import { laterReadMarker } from './readMarker';

/** The key of what is kept for one conversation of a channel. */
export function channelRecordKey(channelId: ChannelId, conversationId: ConversationId): string {
  // Written as JSON, so the quotes keep the two ids apart whatever characters they contain.
  return JSON.stringify([1, channelId, conversationId]);
}

/** An unsent reply. */
export const ChannelDraft = z.object({
  version: ChannelSchemaVersion,
  channelId: ChannelId,
  conversationId: ConversationId,
  text: ChannelText,
});
export type ChannelDraft = z.infer<typeof ChannelDraft>;

/** How far the owner has read. */
export const ChannelReadPosition = z.object({
  version: ChannelSchemaVersion,
  channelId: ChannelId,
  conversationId: ConversationId,
  through: ChannelTimestamp,
  idsAtThrough: z.array(RemoteMessageId),
});
export type ChannelReadPosition = z.infer<typeof ChannelReadPosition>;

export class ChannelReadError extends taggedError('ChannelReadError')<{
  reason: 'invalid' | 'conversation';
}> {}

export function advanceChannelRead(
  candidate: unknown,
  current?: ChannelReadPosition,
): ChannelReadPosition {
  // The candidate is unknown input and is checked even when there is no current position to
  // compare with.
  const position = decodeExact(ChannelReadPosition, candidate);
  if (!position) throw new ChannelReadError({ reason: 'invalid' });
  const keyOf = ({ channelId, conversationId }: ChannelReadPosition) =>
    channelRecordKey(channelId, conversationId);
  // Times of different conversations can't be compared, so both channel and conversation must
  // agree before the later marker is chosen.
  if (current && keyOf(current) !== keyOf(position)) {
    throw new ChannelReadError({ reason: 'conversation' });
  }
  return laterReadMarker(current, position);
}
