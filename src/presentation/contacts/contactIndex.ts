import {
  clearContactNumberCache,
  contactNumberTexts,
  endingOf,
  endingOfText,
  type NumberBearingContact,
  readConversationKey,
  resolveContactNumber,
  vizezNumberCountry,
} from '@/domain';
import { linesById } from '../lines/linesById';
import { perObject } from '../reuse/perObject';

/** What decides how a number without a calling code is read. */
export type LineInCountry = { number: string; country?: string };

/** The places in a list of contacts, by how their numbers end. */
type Index = Map<string, number[]>;

/** A list that changes is a new list, so an index never has to be mended. */
const indexesOf = perObject((_: readonly NumberBearingContact[]) => new Map<string, Index>());

/** An empty `country` says that the line has none; only without the field is its number asked. */
export function lineCountry(line: LineInCountry | undefined): string | undefined {
  return (line && (line.country ?? vizezNumberCountry(line.number))?.toUpperCase()) || undefined;
}

type Numbers = 'primary' | 'all';

function textsOf(contact: NumberBearingContact, numbers: Numbers): string[] {
  return numbers === 'all' ? contactNumberTexts(contact) : [contact.vizezNumber ?? ''];
}

function indexOf(
  contacts: readonly NumberBearingContact[],
  country: string | undefined,
  numbers: Numbers,
): Index {
  const key = `${numbers === 'all' ? '*' : ''}${country ?? ''}`;
  const known = indexesOf(contacts).get(key);
  if (known) return known;
  const index: Index = new Map();
  const read = (text: string) => resolveContactNumber(text, country);
  contacts.forEach((contact, place) => {
    for (const text of textsOf(contact, numbers)) {
      const ending = endingOfText(text, read);
      const places = index.get(ending);
      if (!places) index.set(ending, [place]);
      else if (places.at(-1) !== place) places.push(place);
    }
  });
  indexesOf(contacts).set(key, index);
  return index;
}

/** The contacts with an E.164 number. Of all others' numbers, only those that end alike are read. */
function holdersOf<Contact extends NumberBearingContact>(
  contacts: readonly Contact[],
  number: string | undefined,
  country: string | undefined,
  numbers: Numbers,
): Contact[] {
  if (!number) return [];
  const places = indexOf(contacts, country, numbers).get(endingOf(number)) ?? [];
  return places
    .map((place) => contacts[place]!)
    .filter((contact) =>
      textsOf(contact, numbers).some((text) => resolveContactNumber(text, country) === number),
    );
}

/** Every contact whose primary number this is. */
export function matchingContactsForLine<Contact extends NumberBearingContact>(
  contacts: readonly Contact[],
  number: string,
  line?: LineInCountry,
): Contact[] {
  if (contacts.length === 0) return [];
  const country = lineCountry(line);
  return holdersOf(contacts, resolveContactNumber(number, country), country, 'primary');
}

/** Of several contacts with one number nobody can say which is meant, so none is. */
export function matchingContactForLine<Contact extends NumberBearingContact>(
  contacts: readonly Contact[],
  number: string,
  line?: LineInCountry,
): Contact | undefined {
  const matching = matchingContactsForLine(contacts, number, line);
  return matching.length === 1 ? matching[0] : undefined;
}

/**
 * The contact that a number is named after: its only holder, or any of several who have one name,
 * as a person has who stands in two address books.
 */
export function namingContactForLine<Contact extends Named>(
  contacts: readonly Contact[],
  number: string,
  line?: LineInCountry,
): Contact | undefined {
  return namingContact(matchingContactsForLine(contacts, number, line));
}

function namingContact<Contact extends Named>(holders: readonly Contact[]): Contact | undefined {
  const named = holders.filter(({ name }) => name.trim());
  const isAlike = ({ name }: Named) => sameName(name, named[0]!.name);
  return named.every(isAlike) ? (named[0] ?? holders[0]) : undefined;
}

const sameName = (one: string, other: string) =>
  one.trim().toLowerCase() === other.trim().toLowerCase();

export function createConversationContactLookup<Contact extends NumberBearingContact>(
  contacts: readonly Contact[],
) {
  return (number: string, line?: LineInCountry) => matchingContactForLine(contacts, number, line);
}

type Named = NumberBearingContact & { name: string };

export type ContactNames = Pick<ReadonlyMap<string, string>, 'get'>;

/**
 * The names that contacts give to conversations, by `conversationKey`. A number names itself that is
 * shared by people of different names.
 */
export function indexContactNames(
  contacts: readonly Named[],
  lines: readonly (LineInCountry & { id: string })[],
): ContactNames {
  const knownLines = linesById(lines);
  const nameOf = (key: string) => {
    const { lineId, number } = readConversationKey(key);
    const line = knownLines.get(lineId);
    const holders = line ? holdersOf(contacts, number, lineCountry(line), 'primary') : [];
    return holders.length > 0 ? (namingContact(holders)?.name ?? number) : undefined;
  };
  const names = new Map<string, string | undefined>();
  return {
    get(key) {
      if (!names.has(key)) names.set(key, nameOf(key));
      return names.get(key);
    },
  };
}

/** Unlike matching, this looks at every number that a contact has. */
export function isSharedContactNumber(
  contacts: readonly (NumberBearingContact & { id?: string })[],
  number: string | undefined,
  lines: readonly LineInCountry[],
): boolean {
  if (!number) return false;
  return [...new Set([undefined, ...lines.map(lineCountry)])].some((country) => {
    const holders = holdersOf(contacts, resolveContactNumber(number, country), country, 'all');
    return new Set(holders.map(({ id }, place) => id ?? place)).size > 1;
  });
}

export function forgetContactNumbers(): void {
  indexesOf.forget();
  clearContactNumberCache();
}
