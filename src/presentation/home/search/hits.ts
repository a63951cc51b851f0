import { contactDisplayName } from '../../contacts/contactLabels';
import { writtenText } from '../../previews/messagePreviewLine';
import { foldSearchText } from '../../search/foldSearchText';
import { holdsNumber, searchDigits } from '../../search/numberSearch';
import { callSearchText } from '../../search/searchTexts';
import { formattedNumber, rowDisplayName } from '../formattedNumbers';
import { type Highlight, highlightedNumber, highlightedWords, snippet } from './highlights';
import { holdsWords, type SearchNeedle } from './needle';
import type { BookEntry, FoldedPerson, Said } from './searchIndexes';

/**
 * What the search found, as rows show it. A section that is shown in full may have thousands of
 * hits, so whatever formats a number or cuts a text waits until a row reads it.
 */

export type ContactHit = {
  contactId: string;
  /** Absent for a contact without a conversation, or whose conversation was not found. */
  personKey?: string;
  favourite: boolean;
  readonly name: Highlight;
  readonly detail: Highlight;
};

/** Conversations that no contact's row stands for. */
export type PersonHit = {
  personKey: string;
  conversationKey: string;
  readonly name: Highlight;
  latestAt: number;
};

/** A call or a text. */
export type SaidHit = {
  personKey: string;
  conversationKey: string;
  lineId: string;
  number: string;
  name: string;
  at: number;
  callId?: string;
  messageId?: string;
  readonly snippet: Highlight;
  /** Of a hit in a transcript: its line, and where in that line the first word stands. */
  readonly turn?: number;
  readonly turnOffset?: number;
};

export type SearchHit = ContactHit | PersonHit | SaidHit;

const plain = (text: string): Highlight => ({ text, ranges: [] });

/** `naming`: the entry that gives the person's name, which need not be the one that was found. */
export function contactHit(
  entry: BookEntry,
  needle: SearchNeedle,
  naming: BookEntry,
  known: Pick<ContactHit, 'personKey' | 'favourite'>,
): ContactHit {
  return {
    contactId: naming.contact.id,
    personKey: known.personKey,
    favourite: known.favourite,
    get name() {
      const byName = !needle.digits && holdsWords(needle.words)(entry.name);
      const { contact, name } = byName ? entry : naming;
      if (!name.trim()) return plain(contactDisplayName(contact));
      return needle.digits
        ? plain(contact.name)
        : highlightedWords(contact.name, name, needle.words);
    },
    get detail() {
      return contactDetail(entry, needle);
    },
  };
}

/** What the contact was found by, when that is not its name. */
function contactDetail({ name, about, numbers }: BookEntry, needle: SearchNeedle) {
  const { words, digits } = needle;
  if (digits) {
    const number = numbers.find((one) => holdsNumber(searchDigits(one), needle));
    return number
      ? foundNumber([formattedNumber(number), rowDisplayName(number)], needle)
      : plain('');
  }
  const holds = holdsWords(words);
  const found = holds(name) ? undefined : about.find(({ folded }) => holds(folded));
  if (found) return highlightedWords(found.text, found.folded, words);
  return plain(about[0]?.text ?? (numbers[0] ? formattedNumber(numbers[0]) : ''));
}

/** In the first of its written forms that shows the digits which were typed. */
function foundNumber(forms: readonly string[], { digits, national }: SearchNeedle): Highlight {
  const shown = [digits, national]
    .filter(Boolean)
    .flatMap((typed) => forms.map((form) => highlightedNumber(form, typed)));
  return shown.find(({ ranges }) => ranges.length > 0) ?? shown[0]!;
}

export function personHit({ person }: FoldedPerson, needle: SearchNeedle): PersonHit {
  return {
    personKey: person.key,
    conversationKey: person.conversations[0]!.key,
    latestAt: person.latestAt,
    get name() {
      const shown = rowDisplayName(person.name);
      return needle.digits
        ? foundNumber([shown], needle)
        : highlightedWords(shown, foldSearchText(shown), needle.words);
    },
  };
}

type Excerpt = Pick<SaidHit, 'snippet' | 'turn' | 'turnOffset'>;

export function saidHit(said: Said, { words }: SearchNeedle, now: number): SaidHit {
  const { person, conversation, event } = said;
  let known: Excerpt | undefined;
  const excerpt = () => (known ??= excerptOf(said, words, now));
  return {
    personKey: person.key,
    conversationKey: conversation.key,
    lineId: conversation.lineId,
    number: conversation.number,
    name: person.name,
    at: event.createdAt,
    callId: event.call?.id,
    messageId: event.call ? undefined : event.id,
    get snippet() {
      return excerpt().snippet;
    },
    get turn() {
      return excerpt().turn;
    },
    get turnOffset() {
      return excerpt().turnOffset;
    },
  };
}

function excerptOf(said: Said, words: readonly string[], now: number) {
  const { event, folded, transcript } = said;
  const { call } = event;
  if (call && !holdsWords(words)(folded)) {
    return bestTurn(call.transcript, transcript, words, rowDisplayName(said.person.name));
  }
  const text = event.call ? callSearchText(event.call, now).about : writtenText(event);
  return { snippet: snippet(text, folded, words) };
}

/** The first of the turns that hold the most of the words. */
function bestTurn(
  transcript: string,
  folded: string,
  words: readonly string[],
  speaker: string,
): Excerpt {
  let best = { turn: 0, folded: '', words: words.slice(0, 0) };
  for (const [turn, line] of folded.split('\n').entries()) {
    const held = words.filter((word) => line.includes(word));
    if (held.length > best.words.length) best = { turn, folded: line, words: held };
    if (held.length === words.length) break;
  }
  const said = transcript.split('\n')[best.turn] ?? '';
  return {
    snippet: snippet(
      withSpeaker(said, speaker),
      withSpeaker(best.folded, foldSearchText(speaker)),
      best.words,
    ),
    turn: best.turn,
    turnOffset: highlightedWords(said, best.folded, best.words).ranges[0]?.[0] ?? 0,
  };
}

/** "+12025550158: Hello" as a conversation writes it, where they may have a name by now. */
const withSpeaker = (turn: string, speaker: string) => turn.replace(/^\+\d+(?=:)/, () => speaker);
