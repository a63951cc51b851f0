import { vizezNumberForms, type OwnerContactReplica } from '@/domain';
import {
  foldSearchText,
  holdsNumber,
  numberQuery,
  searchDigits,
  writtenDigits,
} from '@/presentation';
import { measureQaNativeDirectoryWork } from '@/telemetry';

/** All that a contact can be found by, with its numbers in every form in which people type them. */
export function contactDirectorySearchText(contact: OwnerContactReplica): string {
  const forms = savedNumbers(contact).flatMap((value) => {
    const { shown, international, national } = vizezNumberForms(value);
    return [value, shown, international, national, writtenDigits(value)];
  });
  const { name, organization = '', relationship = '' } = contact;
  const text = [name, ...new Set(forms), organization, relationship].join(' ');
  // The native list looks through it by itself, and only knows accents: "ł" is no "l" to it.
  const bare = withoutMarks(`${name} ${organization} ${relationship}`).toLowerCase();
  const plain = foldSearchText(bare);
  return plain === bare ? text : `${text} ${plain}`;
}

/** The detail is often a number, too. */
function savedNumbers({ detail, vizezNumber = '', vizezNumbers = [] }: OwnerContactReplica) {
  return [...new Set([detail, vizezNumber, ...vizezNumbers])];
}

const withoutMarks = (text: string) => text.normalize('NFD').replace(/\p{M}+/gu, '');

/** As `foldSearchText`, and without the vowel signs of any script. */
export function normalizeContactDirectorySearch(text: string): string {
  return foldSearchText(withoutMarks(text)).trim();
}

type Entry = { contact: OwnerContactReplica; folded?: string; digits?: string };

/** The contacts that match a query, by name. Nothing is sorted or folded before somebody asks. */
export function createContactFallbackSearch(
  contacts: readonly OwnerContactReplica[],
  searchTextOf: (contact: OwnerContactReplica) => string,
): (query: string) => readonly OwnerContactReplica[] {
  let index: Entry[] | undefined;
  let last: { query: string; found: OwnerContactReplica[] } | undefined;

  function sorted(): Entry[] {
    const { compare } = new Intl.Collator();
    const entries = contacts.map((contact) => ({ contact }));
    return entries.sort((a, b) => compare(a.contact.name, b.contact.name));
  }

  /** A number is found however it is typed, and then the contact's other texts needn't be made. */
  function matcher(typed: string, query: string): (entry: Entry) => boolean {
    if (query === '') return () => true;
    const number = numberQuery(typed);
    return (entry) => {
      if (number.digits) {
        entry.digits ??= savedNumbers(entry.contact).map(searchDigits).join(' ');
        if (holdsNumber(entry.digits, number)) return true;
      }
      entry.folded ??= normalizeContactDirectorySearch(searchTextOf(entry.contact));
      return entry.folded.includes(query);
    };
  }

  return (typed) => {
    const query = normalizeContactDirectorySearch(typed);
    if (last?.query === query) return last.found;
    const all = (index ??= measureQaNativeDirectoryWork('fallback-sort', contacts.length, sorted));
    const found = measureQaNativeDirectoryWork('fallback-search', all.length, () =>
      all.filter(matcher(typed, query)).map(({ contact }) => contact),
    );
    last = { query, found };
    return found;
  };
}
