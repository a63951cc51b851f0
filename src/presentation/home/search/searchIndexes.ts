import type { OwnerContactReplica } from '@/domain';
import type { ConversationEvent, ProjectedConversation } from '../../conversations/conversation';
import type { PersonThread } from '../../conversations/projectPeople';
import { perObject } from '../../reuse/perObject';
import { foldSearchText } from '../../search/foldSearchText';
import { searchDigits } from '../../search/numberSearch';
import {
  callSearchText,
  foldedMessageText,
  foldedTranscript,
  transcriptSearchable,
} from '../../search/searchTexts';

/** Everything is folded and sorted here, once, so that a keystroke does nothing but compare. */

export type BookEntry = {
  contact: OwnerContactReplica;
  name: string;
  /** Organisation and relationship. */
  about: readonly { text: string; folded: string }[];
  aboutFolded: string;
  numbers: readonly string[];
  digits: string;
};

export type FoldedPerson = { person: PersonThread; name: string; digits: string };

/** A call or a text. */
export type Said = {
  person: PersonThread;
  conversation: ProjectedConversation;
  event: ConversationEvent;
  /** A text's words, or what lists say of a call. */
  folded: string;
  /** Empty when there is none that may be searched. */
  transcript: string;
};

export type PeopleIndex = {
  /** What was said with the first number of each contact. */
  byContactId: ReadonlyMap<string, PersonThread>;
  /** All others: strangers, people who share a number, and the further numbers of a contact. */
  others: readonly FoldedPerson[];
  /** Newest first. */
  said: readonly Said[];
};

const digitsOfAll = (numbers: readonly string[]) => numbers.map(searchDigits).join(' ');
const filled = (texts: readonly (string | undefined)[]) =>
  texts.flatMap((text) => (text?.trim() ? [text] : []));

export const bookEntry = perObject((contact: OwnerContactReplica): BookEntry => {
  const about = filled([contact.organization, contact.relationship]).map((text) => ({
    text,
    folded: foldSearchText(text),
  }));
  const numbers = [...new Set(filled([contact.vizezNumber, ...(contact.vizezNumbers ?? [])]))];
  return {
    contact,
    name: foldSearchText(contact.name),
    about,
    aboutFolded: about.map(({ folded }) => folded).join('\n'),
    numbers,
    digits: digitsOfAll(numbers),
  };
});

export function contactBook(contacts: readonly OwnerContactReplica[]): readonly BookEntry[] {
  return contacts
    .map(bookEntry)
    .sort((one, other) => Number(one.name > other.name) - Number(one.name < other.name));
}

export const foldedPerson = perObject((person: PersonThread): FoldedPerson => ({
  person,
  name: foldSearchText(person.name),
  digits: digitsOfAll(person.numbers),
}));

/** While a call is live the people change with each word, but only one of them. */
export const saidBy = perObject((_: PersonThread): { now?: number; said: Said[] } => ({
  said: [],
}));

function saidAt(person: PersonThread, now: number): Said[] {
  const known = saidBy(person);
  if (known.now === now) return known.said;
  known.now = now;
  known.said = person.conversations.flatMap((conversation) =>
    conversation.messages.map((event) => {
      const { call } = event;
      const folded = call ? callSearchText(call, now).aboutFolded : foldedMessageText(event);
      const transcript = call && transcriptSearchable(call, now) ? foldedTranscript(call) : '';
      return { person, conversation, event, folded, transcript };
    }),
  );
  return known.said;
}

const SLICE_MS = 8;

/**
 * Folds what was said while the owner is still reaching for the first key, in slices that leave the
 * thread free between them. Gives the way to stop.
 */
export function foldAhead(people: readonly PersonThread[], now: number): () => void {
  let next = 0;
  let timer = setTimeout(function slice() {
    const end = performance.now() + SLICE_MS;
    while (next < people.length && performance.now() < end) saidAt(people[next++]!, now);
    if (next < people.length) timer = setTimeout(slice);
  });
  return () => clearTimeout(timer);
}

export function peopleIndex(people: readonly PersonThread[], now: number): PeopleIndex {
  const byContactId = new Map<string, PersonThread>();
  const others: FoldedPerson[] = [];
  for (const person of people) {
    if (person.contact && person.key === `contact:${person.contact.id}`)
      byContactId.set(person.contact.id, person);
    else if (person.conversations[0]) others.push(foldedPerson(person));
  }
  return {
    byContactId,
    others,
    said: people
      .flatMap((person) => saidAt(person, now))
      .sort((one, other) => other.event.createdAt - one.event.createdAt),
  };
}
