import { vizezNumberForms, type OwnerContactReplica } from '@/domain';
import { digitsOf } from '@/presentation';
import { measureQaNativeDirectoryWork } from '@/telemetry';

/** All that a contact can be found by, with its numbers in every form in which people type them. */
export function contactDirectorySearchText(contact: OwnerContactReplica): string {
  const { name, detail, vizezNumber = '', vizezNumbers = [] } = contact;
  const forms = [...new Set([detail, vizezNumber, ...vizezNumbers])].flatMap((value) => {
    const { shown, international } = vizezNumberForms(value);
    return [value, shown, international, digitsOf(value)];
  });
  const { organization = '', relationship = '' } = contact;
  return [name, ...new Set(forms), organization, relationship].join(' ');
}

/** Without accents or capitals. */
export function normalizeContactDirectorySearch(text: string): string {
  return text
    .normalize('NFD')
    .replace(/\p{M}+/gu, '')
    .toLocaleLowerCase()
    .trim();
}

type Entry = { contact: OwnerContactReplica; folded?: string };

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

  function matches(entry: Entry, query: string): boolean {
    if (query === '') return true;
    entry.folded ??= normalizeContactDirectorySearch(searchTextOf(entry.contact));
    return entry.folded.includes(query);
  }

  return (typed) => {
    const query = normalizeContactDirectorySearch(typed);
    if (last?.query === query) return last.found;
    const all = (index ??= measureQaNativeDirectoryWork('fallback-sort', contacts.length, sorted));
    const found = measureQaNativeDirectoryWork('fallback-search', all.length, () =>
      all.filter((entry) => matches(entry, query)).map(({ contact }) => contact),
    );
    last = { query, found };
    return found;
  };
}
