/*
 * Takes read markers out of the receipt for a block list and merges them into those already held.
 * Markers are matched by conversation, and the one that reaches further wins.
 */
import { z } from 'zod';
import { conversationKey, ConversationRead } from '@/domain';

const BlockListReceipt = z.object({ restoredReads: z.array(ConversationRead) });

/** Unblocking a caller brings their texts back; these markers keep the old ones from being unread. */
export function restoredReads(receipt: unknown): ConversationRead[] | undefined {
  // A receipt of another shape gives undefined instead of throwing. One malformed marker is enough
  // to drop the whole list.
  return BlockListReceipt.safeParse(receipt).data?.restoredReads;
}

export function mergeRestoredReads(
  present: readonly ConversationRead[],
  restored: readonly ConversationRead[],
): ConversationRead[] {
  const markers = readsByKey(present);
  for (const marker of restored) {
    const key = conversationKey(marker.lineId, marker.peer);
    markers.set(key, further(markers.get(key), marker));
  }
  // A Map keeps the place of a key that is set again, so known conversations stay in order and new
  // ones come last.
  return [...markers.values()];
}

export function readsByKey(reads: readonly ConversationRead[]): Map<string, ConversationRead> {
  return new Map(reads.map((read) => [conversationKey(read.lineId, read.peer), read]));
}

/**
 * On a tie both sides' ids are kept, without repeats: ['b'] and ['x', 'b'] give ['b', 'x'].
 */
function further(present: ConversationRead | undefined, restored: ConversationRead) {
  if (!present || present.through < restored.through) return restored;
  if (present.through > restored.through) return present;
  const idsAtThrough = [...new Set([...present.idsAtThrough, ...restored.idsAtThrough])];
  return { ...restored, idsAtThrough };
}
