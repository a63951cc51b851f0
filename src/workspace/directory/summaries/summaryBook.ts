import {
  canonicalOwnNumber,
  canonicalVizezNumber,
  contactNumberTexts,
  isE164Number,
  resolveContactNumber,
  type ContactGroup,
  type OwnerContactReplica,
  withoutExtension,
} from '@/domain';
import { digitsOf } from '@/presentation';

/** Shorter endings are shared by too many numbers to say anything. */
const SHORTEST_ENDING = 5;
/** After more changes than this, forgetting every owner is quicker than looking for those concerned. */
const SELECTIVE_FORGETTING_LIMIT = 64;

export type GroupLabel = Pick<ContactGroup, 'id' | 'name'>;
export type NumberGroup = GroupLabel & { numbers: readonly string[] };

type Entry = { contact: OwnerContactReplica; record: string };

export type SummaryBook = ReturnType<typeof createSummaryBook>;

/**
 * Finds the contact behind a number. Reading a number is slow, so contacts are filed by their bare
 * digits, and only those whose digits the number ends with are read.
 */
export function createSummaryBook() {
  let listed: readonly OwnerContactReplica[] = [];
  let entries = new Map<string, Entry>();
  const index = new Map<string, Set<string>>();
  const owners = new Map<string, { owner: string | undefined; digits: string }>();
  let grouped: { groups: unknown; of: Map<string, GroupLabel[]> } | undefined;
  let countries: readonly string[] = [];

  /** Tells whether any number may have another owner now. Saved numbers are read in these countries. */
  function update(
    contacts: readonly OwnerContactReplica[],
    savedCountries: readonly string[],
  ): boolean {
    const isReadAnew = savedCountries.join() !== countries.join();
    countries = savedCountries;
    if (isReadAnew) {
      grouped = undefined;
      owners.clear();
    }
    return file(contacts) || isReadAnew;
  }

  function file(contacts: readonly OwnerContactReplica[]): boolean {
    if (contacts === listed) return false;
    const before = entries;
    listed = contacts;
    entries = new Map();
    for (const contact of contacts) {
      const known = before.get(contact.id);
      const isSame = known?.contact === contact;
      entries.set(contact.id, isSame ? known : { contact, record: recordKey(contact) });
    }

    const touched = new Set<string>();
    before.forEach(({ contact, record }, id) => {
      if (entries.get(id)?.record === record) return;
      for (const digits of significantDigits(contact)) {
        touched.add(digits);
        const holders = index.get(digits);
        if (holders?.delete(id) && holders.size === 0) index.delete(digits);
      }
    });
    entries.forEach(({ contact, record }, id) => {
      if (before.get(id)?.record === record) return;
      for (const digits of significantDigits(contact)) {
        touched.add(digits);
        index.set(digits, (index.get(digits) ?? new Set<string>()).add(id));
      }
    });
    if (touched.size > 0) forgetOwners([...touched]);
    return touched.size > 0;
  }

  function forgetOwners(touched: readonly string[]): void {
    grouped = undefined;
    if (touched.length > SELECTIVE_FORGETTING_LIMIT) owners.clear();
    owners.forEach(({ digits }, key) => {
      if (touched.some((ending) => digits.endsWith(ending))) owners.delete(key);
    });
  }

  function holdersOf(number: string): string[] {
    const digits = digitsOf(number);
    const candidates = new Set<string>();
    for (let start = 0; start <= digits.length - SHORTEST_ENDING; start += 1) {
      index.get(digits.slice(start))?.forEach((id) => candidates.add(id));
    }
    return [...candidates].filter(hasNumber(number, canonicalVizezNumber));
  }

  const hasNumber = (number: string, read: typeof canonicalVizezNumber) => (id: string) =>
    contactNumberTexts(entries.get(id)?.contact ?? {}).some(
      (text) => (isE164Number(text) ? text : read(text, countries)) === number,
    );

  /** An office's number is the office's, not that of those who have an extension there. */
  function ownersOf(number: string): string[] {
    const holders = holdersOf(number);
    if (holders.length < 2) return holders;
    const own = holders.filter(hasNumber(number, canonicalOwnNumber));
    return own.length > 0 ? own : holders;
  }

  return {
    update,
    contact: (id: string) => entries.get(id)?.contact,
    /** All that a summary takes from the contact itself. */
    record: (id: string) => entries.get(id)?.record ?? '',

    /** A number that several contacts hold belongs to none of them. `country` is that of its call's line. */
    ownerOf(number: string, country = ''): string | undefined {
      const key = `${country}\0${number}`;
      const known = owners.get(key);
      if (known) return known.owner;
      const reading = isE164Number(number) ? number : resolveContactNumber(number, country);
      const [first, second] = reading ? ownersOf(reading) : [];
      const owner = second ? undefined : first;
      owners.set(key, { owner, digits: digitsOf(reading ?? number) });
      return owner;
    },

    /** By contact id. */
    groupsOf(groups: readonly NumberGroup[]) {
      if (grouped?.groups === groups) return grouped.of;
      const of = new Map<string, GroupLabel[]>();
      for (const { id, name, numbers } of groups) {
        for (const member of new Set(numbers.flatMap(ownersOf))) {
          of.set(member, [...(of.get(member) ?? []), { id, name }]);
        }
      }
      grouped = { groups, of };
      return of;
    },
  };
}

function recordKey(contact: OwnerContactReplica): string {
  const { organization = '', relationship = '' } = contact;
  return `${organization}\n${relationship}\n${contactNumberTexts(contact).join()}`;
}

/** Without the leading zeros, which the international form of a number lacks. */
function significantDigits(contact: OwnerContactReplica): string[] {
  return contactNumberTexts(contact)
    .map((text) => digitsOf(withoutExtension(text)).replace(/^0+/, ''))
    .filter((digits) => digits.length >= SHORTEST_ENDING);
}
