import {
  clearContactNumberCache,
  contactNumberTexts,
  endingOf,
  endingOfText,
  type NumberBearingContact,
  resolveContactNumber,
  vizezNumberCountry,
} from '@/domain';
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

function indexOf(contacts: readonly NumberBearingContact[], country: string | undefined): Index {
  const key = country ?? '';
  const known = indexesOf(contacts).get(key);
  if (known) return known;
  const index: Index = new Map();
  const read = (text: string) => resolveContactNumber(text, country);
  contacts.forEach((contact, place) => {
    for (const text of contactNumberTexts(contact)) {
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
): Contact[] {
  if (!number) return [];
  const places = indexOf(contacts, country).get(endingOf(number)) ?? [];
  return places
    .map((place) => contacts[place]!)
    .filter((contact) =>
      contactNumberTexts(contact).some((text) => resolveContactNumber(text, country) === number),
    );
}

/** Whether several entries have this among their numbers. */
export function isSharedContactNumber(
  contacts: readonly (NumberBearingContact & { id?: string })[],
  number: string | undefined,
  lines: readonly LineInCountry[],
): boolean {
  if (!number) return false;
  return [...new Set([undefined, ...lines.map(lineCountry)])].some((country) => {
    const holders = holdersOf(contacts, resolveContactNumber(number, country), country);
    return new Set(holders.map(({ id }, place) => id ?? place)).size > 1;
  });
}

export function forgetContactNumbers(): void {
  indexesOf.forget();
  clearContactNumberCache();
}
