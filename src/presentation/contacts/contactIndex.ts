import {
  clearContactNumberCache,
  contactNumberTexts,
  conversationKey,
  type NumberBearingContact,
  resolveContactNumber,
  vizezNumberCountry,
} from '@/domain';
import { perObject } from '../reuse/perObject';

/** What decides how a number without a calling code is read. */
export type LineInCountry = { number: string; country?: string };

/** The places in a list of contacts, by E.164 number. */
type Index = Map<string, number[]>;

/** A list that changes is a new list, so an index never has to be mended. */
const indexesOf = perObject((_: readonly NumberBearingContact[]) => new Map<string, Index>());

/** An empty `country` says that the line has none; only without the field is its number asked. */
export function lineCountry(line: LineInCountry | undefined): string | undefined {
  return (line && (line.country ?? vizezNumberCountry(line.number))?.toUpperCase()) || undefined;
}

function indexOf(
  contacts: readonly NumberBearingContact[],
  country: string | undefined,
  numbers: 'primary' | 'all',
): Index {
  const key = `${numbers === 'all' ? '*' : ''}${country ?? ''}`;
  const known = indexesOf(contacts).get(key);
  if (known) return known;
  const index: Index = new Map();
  contacts.forEach((contact, place) => {
    const texts = numbers === 'all' ? contactNumberTexts(contact) : [contact.vizezNumber ?? ''];
    for (const text of texts) {
      const number = resolveContactNumber(text, country);
      if (number === undefined) continue;
      const places = index.get(number);
      if (!places) index.set(number, [place]);
      else if (places.at(-1) !== place) places.push(place);
    }
  });
  indexesOf(contacts).set(key, index);
  return index;
}

function placesOf(index: Index, number: string, country: string | undefined): number[] {
  if (index.size === 0) return [];
  return index.get(resolveContactNumber(number, country) ?? '') ?? [];
}

/** Every contact whose primary number this is. */
export function matchingContactsForLine<Contact extends NumberBearingContact>(
  contacts: readonly Contact[],
  number: string,
  line?: LineInCountry,
): Contact[] {
  const country = lineCountry(line);
  const index = indexOf(contacts, country, 'primary');
  return placesOf(index, number, country).map((place) => contacts[place]!);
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

export function createConversationContactLookup<Contact extends NumberBearingContact>(
  contacts: readonly Contact[],
) {
  return (number: string, line?: LineInCountry) => matchingContactForLine(contacts, number, line);
}

/** The names that contacts give to conversations, by `conversationKey`. A shared number names itself. */
export function indexContactNames(
  contacts: readonly (NumberBearingContact & { name: string })[],
  lines: readonly (LineInCountry & { id: string })[],
): Map<string, string> {
  const names = new Map<string, string>();
  for (const line of lines) {
    for (const [number, places] of indexOf(contacts, lineCountry(line), 'primary')) {
      const name = places.length === 1 ? contacts[places[0]!]!.name : number;
      names.set(conversationKey(line.id, number), name);
    }
  }
  return names;
}

/** Unlike matching, this looks at every number that a contact has. */
export function isSharedContactNumber(
  contacts: readonly (NumberBearingContact & { id?: string })[],
  number: string | undefined,
  lines: readonly LineInCountry[],
): boolean {
  if (!number) return false;
  return [...new Set([undefined, ...lines.map(lineCountry)])].some((country) => {
    const places = placesOf(indexOf(contacts, country, 'all'), number, country);
    return new Set(places.map((place) => contacts[place]!.id ?? place)).size > 1;
  });
}

export function forgetContactNumbers(): void {
  indexesOf.forget();
  clearContactNumberCache();
}
