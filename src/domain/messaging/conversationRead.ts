/*
 * Read state is one marker per conversation: a time, and the ids read at exactly that time.
 * Requests from outside are checked and matched to received texts, and blocked texts are grouped
 * by conversation; both then go through the same step that computes the new marker. Telling
 * whether something is unread uses the marker the other way round. Nothing is stored here: callers
 * pass in the current marker and get the next one back.
 */
import { z } from 'zod';

import { E164Number } from '../base/e164';
import { isPlainObject } from '../base/plainObject';
import { decode } from '../base/record';
import { taggedError } from '../base/taggedError';
import { blockedIncomingText, type CallerBlockList } from '../contacts/callerBlockList';
import { conversationKey, normalizeConversationNumber } from './conversationKey';
import type { MessageRecord } from './messageRecord';
import { laterReadMarker } from './readMarker';

/** How far the owner has read a conversation. */
export const ConversationRead = z.object({
  lineId: z.string(),
  peer: z.string(),
  through: z.int(),
  idsAtThrough: z.array(z.string()),
});
/**
 * Texts before `through` count as read without being named. Those at `through` must be in
 * `idsAtThrough`, because another text with the same time may arrive later and would otherwise
 * seem read.
 */
export type ConversationRead = z.infer<typeof ConversationRead>;

/** The newest are enough: a conversation is read as far as the latest text that is named. */
export const mostTextsNamedRead = 10_000;

/**
 * An empty list and repeated ids are both allowed. The peer must be a full international number:
 * "12345" and "14155550199" are refused.
 */
export const ConversationReadRequest = z.object({
  lineId: z.string().min(1),
  peer: E164Number,
  messageIds: z.array(z.string().min(1)).max(mostTextsNamedRead),
});
export type ConversationReadRequest = z.infer<typeof ConversationReadRequest>;

export class ConversationReadError extends taggedError('ConversationReadError')<{
  status: number;
  message: string;
}> {}

function refusal(message: string): ConversationReadError {
  return new ConversationReadError({ status: 400, message });
}

/** The marker after the owner has read the given texts. */
export function advancedRead(
  lineId: string,
  peer: string,
  texts: readonly MessageRecord[],
  current?: ConversationRead,
): ConversationRead {
  // Starts at 0, so an empty list gives a marker at 0 with no ids.
  const through = texts.reduce((latest, { createdAt }) => Math.max(latest, createdAt), 0);
  // Only ids at the latest time are kept, as earlier texts are covered by the time itself. For
  // texts at 100, 200 and 200, the marker has 200 and the last two ids.
  const newest = texts.filter(({ createdAt }) => createdAt === through).map(({ id }) => id);
  return laterReadMarker(current, {
    lineId,
    peer: normalizeConversationNumber(peer),
    through,
    idsAtThrough: [...new Set(newest)],
  });
}

export function markConversationRead(
  request: unknown,
  messages: readonly MessageRecord[],
  current?: ConversationRead,
): ConversationRead {
  if (!isPlainObject(request)) {
    throw refusal('Invalid conversation.');
  }
  const asked = decode(ConversationReadRequest, request);
  if (!asked) throw refusal('Invalid conversation read request.');

  const { lineId, peer, messageIds } = asked;
  // Both sides are compared as keys, so a text from "+1 415 555 0199" matches the peer
  // "+14155550199".
  const key = conversationKey(lineId, peer);
  const received = new Map(
    messages
      .filter((text) => text.incoming && conversationKey(text.lineId, text.from) === key)
      .map((text) => [text.id, text]),
  );
  // One id that is unknown, outgoing or from another conversation refuses the whole request,
  // before a marker is computed.
  const texts = messageIds.map((id) => {
    const text = received.get(id);
    if (!text) throw refusal('Message does not belong to this conversation.');
    return text;
  });
  return advancedRead(lineId, peer, texts, current);
}

/** `readIds` are texts marked here whose marker hasn't come back from the service yet. */
export function isConversationUnread(
  incoming: readonly MessageRecord[],
  marker: ConversationRead | undefined,
  readIds: readonly string[] = [],
): boolean {
  // Outgoing texts are skipped here too, so a caller may pass a mixed list. An empty list is not
  // unread.
  return incoming.some(
    (text) => text.incoming && !isCovered(text, marker) && !readIds.includes(text.id),
  );
}

function isCovered(
  { id, createdAt }: MessageRecord,
  marker: ConversationRead | undefined,
): boolean {
  // Without a marker nothing is covered, so received texts count as unread unless `readIds` names
  // them.
  if (!marker || createdAt > marker.through) return false;
  return createdAt < marker.through || marker.idsAtThrough.includes(id);
}

/**
 * Marks the texts of blocked senders read, so that they don't come up as new once the owner takes
 * these numbers off the list.
 */
export function markUnblockedTextsRead(
  texts: readonly MessageRecord[],
  blockList: CallerBlockList,
  markers: (key: string) => ConversationRead | undefined,
): { key: string; read: ConversationRead }[] {
  // The tuple type records that a group has at least one text, which makes taking the first one
  // below sound.
  const conversations = new Map<string, [MessageRecord, ...MessageRecord[]]>();
  for (const text of texts) {
    if (!blockedIncomingText(text, blockList)) continue;
    // Grouping by key joins the different ways of writing one number, as long as they normalize to
    // the same text.
    const key = conversationKey(text.lineId, text.from);
    const conversation = conversations.get(key);
    if (conversation) conversation.push(text);
    else conversations.set(key, [text]);
  }
  return [...conversations].map(([key, blocked]) => {
    const [{ lineId, from }] = blocked;
    // The first text's spelling of the number is enough, since `advancedRead` normalizes it. An
    // entry is returned even if the marker didn't move.
    return { key, read: advancedRead(lineId, from, blocked, markers(key)) };
  });
}
