// No screen gives Home a query: the search page finds its people in `home/search/`.

import type { ConversationEvent, ProjectedConversation } from '../conversations/conversation';
import { callPreviewChangesAt } from '../previews/callPreviewLine';
import { digitsOf } from '../words/phrases';
import { foldSearchText } from './foldSearchText';
import {
  callSearchText,
  foldedMessageText,
  foldedTranscript,
  forgetFoldedTexts,
  transcriptSearchable,
} from './searchTexts';

/** All that can be found in a conversation, so that a keystroke does nothing but compare. */
type ConversationIndex = {
  texts: string[];
  digits: string;
  /** Outside this time a transcript has expired, or a call reads otherwise. */
  from: number;
  until: number;
};

let indexes = new WeakMap<ProjectedConversation, ConversationIndex>();

/** Built at the first search, never at the start. */
export function conversationIndex(
  conversation: ProjectedConversation,
  now: number,
): ConversationIndex {
  let index = indexes.get(conversation);
  if (!index || now < index.from || now >= index.until) {
    index = buildIndex(conversation, now);
    indexes.set(conversation, index);
  }
  return index;
}

export function foldedEventTexts(event: ConversationEvent, now: number): string[] {
  if (!event.call) return [foldedMessageText(event)];
  const { aboutFolded } = callSearchText(event.call, now);
  return transcriptSearchable(event.call, now)
    ? [aboutFolded, foldedTranscript(event.call)]
    : [aboutFolded];
}

function buildIndex({ name, number, messages }: ProjectedConversation, now: number) {
  const texts = [foldSearchText(`${name} ${number}`)];
  const index = { texts, digits: digitsOf(number), from: -Infinity, until: Infinity };
  for (const event of messages) {
    texts.push(...foldedEventTexts(event, now));
    if (!event.call) continue;
    for (const moment of [callPreviewChangesAt(event.call), event.call.transcriptExpiresAt]) {
      if (moment === undefined) continue;
      if (moment > now) index.until = Math.min(index.until, moment);
      else index.from = Math.max(index.from, moment);
    }
  }
  return index;
}

export function forgetSearchTexts(): void {
  indexes = new WeakMap();
  forgetFoldedTexts();
}
