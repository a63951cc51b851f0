import { contactNumberTexts, resolveContactNumbers, type OwnerContactReplica } from '@/domain';
import { foldSearchText } from '../search/foldSearchText';
import type { SavedNames } from './savedNames';

// Settings keep lists of numbers (blocked, recorded, in a group); people think of them as contacts.

export type NumberListRow = { key: string; name?: string; numbers: string[] };

export type NumberListCandidate = { contact: OwnerContactReplica; numbers: string[] };

/** One row for each person on the list, and one for each number that several share or nobody has. */
export function numberListRows(listed: readonly string[], names: SavedNames): NumberListRow[] {
  const rows = new Map<string, NumberListRow>();
  for (const number of listed) {
    const { contact, name } = names.of(number) ?? {};
    const key = contact?.id ?? number;
    const row = rows.get(key) ?? { key, ...(name && { name }), numbers: [] };
    row.numbers.push(number);
    rows.set(key, row);
  }
  return [...rows.values()];
}

/**
 * A contact's numbers as they are stored. An office in which they have an extension is none of them
 * when it is saved by itself: who blocks or groups somebody there doesn't mean the office.
 */
export function withoutOffices(contact: OwnerContactReplica, names: Pick<SavedNames, 'isOwn'>) {
  return {
    vizezNumbers: contactNumberTexts(contact).filter((saved) => names.isOwn(saved, contact)),
  };
}

/** Who could still be added to the list, by name. */
export function numberListCandidates(
  contacts: readonly OwnerContactReplica[],
  names: SavedNames,
  listed: readonly string[],
  query: string,
  countries: readonly string[],
): NumberListCandidate[] {
  const wanted = foldSearchText(query.trim());
  const onList = new Set(listed);
  const { compare } = new Intl.Collator();
  return contacts
    .filter(({ name }) => foldSearchText(name).includes(wanted))
    .map((contact) => ({
      contact,
      numbers: resolveContactNumbers(withoutOffices(contact, names), countries),
    }))
    .filter(({ numbers }) => numbers.some((number) => !onList.has(number)))
    .sort((one, other) => compare(one.contact.name, other.contact.name));
}

/** How many of a contact's numbers are on the list. */
export function numberListState(
  listed: readonly string[],
  numbers: readonly string[],
): 'none' | 'some' | 'all' {
  const count = numbers.filter((number) => listed.includes(number)).length;
  if (count === 0) return 'none';
  return count === numbers.length ? 'all' : 'some';
}
