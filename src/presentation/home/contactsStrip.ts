/*
 * Builds a strip of at most `most` contacts, favourites first, then contacts from the rows in the
 * order given.
 */
import type { OwnerContactReplica } from '@/domain';
import type { SavedNames } from '../contacts/savedNames';

export type StripPerson = { key: string; name: string; favourite: boolean; contactId: string };

/** The favourites, and then the contacts who were in touch last. */
export function contactsStrip(
  rows: readonly { key: string; name: string; contactId?: string }[],
  favourites: readonly OwnerContactReplica[],
  names: SavedNames,
  most = 10,
): StripPerson[] {
  // Duplicate entries go before the cut, so they take up no places.
  const strip = [...new Set(favourites.map(names.entryOf))]
    .slice(0, most)
    .map(({ id, name }) => ({ key: `contact:${id}`, name, favourite: true, contactId: id }));
  for (const { key, name, contactId } of rows) {
    if (strip.length >= most) break;
    // Skips unsaved numbers and contacts already there, including a second row for another number
    // of theirs.
    if (contactId === undefined || strip.some((one) => one.contactId === contactId)) continue;
    strip.push({ key, name, favourite: false, contactId });
  }
  return strip;
}
