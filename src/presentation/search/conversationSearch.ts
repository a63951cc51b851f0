/*
 * Decides which conversations a query and a filter let through, and cuts the snippet that shows
 * why. Matching compares folded texts from the conversation's index, while the snippet goes back
 * to the events and maps the place found onto the unfolded text. Both fold the query through the
 * same one-entry memory.
 */
import { cutText, textTail } from '@/domain';
import { missedCall } from '../calls/callStatus';
import type { ConversationEvent, ProjectedConversation } from '../conversations/conversation';
import { writtenText } from '../previews/messagePreviewLine';
import { digitsOf, joinPresent } from '../words/phrases';
import { conversationIndex, foldedEventTexts } from './conversationIndex';
import { foldSearchText, type Range, unfoldedRange } from './foldSearchText';
import { callSearchText, transcriptSearchable } from './searchTexts';

export const homeFilters = ['All', 'Unread', 'Needs follow-up', 'Calls', 'Missed'] as const;
export type HomeFilter = (typeof homeFilters)[number];

/** As a chip names it. */
export const shortFilterName = (filter: HomeFilter) =>
  filter === 'Needs follow-up' ? 'Follow-up' : filter;

/** The newest event that has the query, with the words around it. */
export type SearchMatch = { event: ConversationEvent; text: string };

const SNIPPET_BEFORE = 32;
const SNIPPET_AFTER = 80;

let lastQuery = { typed: '', folded: '', digits: '' };

/** One query is put to every conversation in turn. */
function readQuery(typed: string) {
  if (typed !== lastQuery.typed) {
    // Trimmed first, so a query of blanks becomes empty and excludes nothing.
    const folded = foldSearchText(typed.trim());
    lastQuery = { typed, folded, digits: digitsOf(folded) };
  }
  return lastQuery;
}

export function matchesConversation(
  conversation: ProjectedConversation,
  query: string,
  filter: HomeFilter,
  unread: boolean,
  hasFollowUp: boolean,
  now: number,
): boolean {
  // The filter goes first, so a conversation it rejects never has its index built.
  if (!passesFilter(conversation, filter, unread, hasFollowUp)) return false;
  const { folded, digits } = readQuery(query);
  if (!folded) return true;
  const index = conversationIndex(conversation, now);
  // "(202) 555" becomes 202555, which stands in 12025550123.
  if (digits && index.digits.includes(digits)) return true;
  // Each text is compared by itself, so a query can't match across two events.
  return index.texts.some((text) => text.includes(folded));
}

function passesFilter(
  { messages }: ProjectedConversation,
  filter: HomeFilter,
  unread: boolean,
  hasFollowUp: boolean,
): boolean {
  switch (filter) {
    case 'All':
      return true;
    case 'Unread':
      return unread;
    case 'Needs follow-up':
      return hasFollowUp;
    case 'Calls':
      return messages.some(({ call }) => call);
    case 'Missed':
      return messages.some(({ call }) => call && missedCall(call));
  }
}

/**
 * The query has to be folded already; a capital or an accent in it would find nothing.
 */
export function eventMatches(event: ConversationEvent, foldedQuery: string, now: number): boolean {
  return foldedEventTexts(event, now).some((text) => text.includes(foldedQuery));
}

export function searchMatch(
  { messages }: ProjectedConversation,
  query: string,
  now: number,
): SearchMatch | undefined {
  const { folded } = readQuery(query);
  const event = folded ? messages.findLast((one) => eventMatches(one, folded, now)) : undefined;
  if (!event) return undefined;
  // The event matched within one of these texts, so the query is surely in them joined, and its
  // place counts from the start of the first.
  const place = joinPresent(foldedEventTexts(event, now)).indexOf(folded);
  const text = shownText(event, now);
  return { event, text: snippet(text, unfoldedRange(text, [place, place + folded.length])) };
}

/**
 * The unfolded counterpart of `foldedEventTexts`. Both must take the same parts in the same order,
 * or the range would point at other words.
 */
function shownText(event: ConversationEvent, now: number): string {
  const { call } = event;
  if (!call) return writtenText(event);
  const { about } = callSearchText(call, now);
  return joinPresent([about, transcriptSearchable(call, now) && call.transcript]);
}

function snippet(text: string, [from, to]: Range): string {
  // With a match at 100 to 104 in a text of 185, the start is 68, the head ends at 184, and 116
  // characters are shown between two ellipses.
  const start = Math.max(from - SNIPPET_BEFORE, 0);
  const head = cutText(text, to + SNIPPET_AFTER);
  const shown = textTail(head, head.length - start);
  return `${start > 0 ? '…' : ''}${shown}${head.length < text.length ? '…' : ''}`;
}
