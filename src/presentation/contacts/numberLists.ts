import { resolveContactNumbers, type OwnerContactReplica } from '@/domain';
import { foldSearchText } from '../search/foldSearchText';

// Settings keep lists of numbers (blocked, recorded, in a group); people think of them as contacts.

export type NumberListRow = { key: string; name?: string; numbers: string[] };

export type NumberListCandidate = { contact: OwnerContactReplica; numbers: string[] };

/** One row for each contact on the list, and one for each number that no contact holds. */
export function numberListRows(
  listed: readonly string[],
  contacts: readonly OwnerContactReplica[],
  countries: readonly string[],
): NumberListRow[] {
  if (listed.length === 0) return [];
  const owners = new Map<string, OwnerContactReplica>();
  for (const contact of contacts) {
    for (const number of resolveContactNumbers(contact, countries)) {
      if (!owners.has(number)) owners.set(number, contact);
    }
  }
  const rows = new Map<string, NumberListRow>();
  for (const number of listed) {
    const owner = owners.get(number);
    const key = owner?.id ?? number;
    const row = rows.get(key) ?? { key, ...(owner && { name: owner.name }), numbers: [] };
    row.numbers.push(number);
    rows.set(key, row);
  }
  return [...rows.values()];
}

/** Who could still be added to the list, by name. */
export function numberListCandidates(
  contacts: readonly OwnerContactReplica[],
  listed: readonly string[],
  query: string,
  countries: readonly string[],
): NumberListCandidate[] {
  const wanted = foldSearchText(query.trim());
  const onList = new Set(listed);
  const { compare } = new Intl.Collator();
  return contacts
    .filter(({ name }) => foldSearchText(name).includes(wanted))
    .map((contact) => ({ contact, numbers: resolveContactNumbers(contact, countries) }))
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
