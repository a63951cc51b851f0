/*
 * Reads the phone's contacts, in pages where the module can and otherwise in one call with a
 * checked limit, and opens the system's contact editor. Pages are merged by contact id until the
 * cursor is null, and a read that stops early keeps what it has gathered.
 */
import type { CommonModule } from './contract/nativeModule';
import type {
  ContactEditorOutcome,
  ContactsPermission,
  NativeContact,
  NativeContactPage,
  NativeContactRead,
} from './contract/records';

const MOST_CONTACTS = 10_000;
const PAGE_SIZE = 1000;

type PageReader = (size: number, cursor: string | null) => Promise<NativeContactPage>;

/** Without a limit, a module that can page gives every contact. */
export async function readDeviceContacts(
  module: Pick<CommonModule, 'getContacts' | 'getContactsPage'>,
  limit?: number,
): Promise<NativeContactRead> {
  // The method is bound because it is called later without its module, and would otherwise lose
  // its `this`. A given limit rules out paging, which has no way to apply one.
  if (module.getContactsPage && limit === undefined)
    return readContactPages(module.getContactsPage.bind(module));
  return module.getContacts(contactImportLimit(limit ?? MOST_CONTACTS));
}

export function openSystemContactEditor(
  module: Pick<CommonModule, 'openContactEditor'>,
  { name, number }: { name: string; number: string },
): Promise<ContactEditorOutcome> {
  return module.openContactEditor(name, number);
}

export function contactImportLimit(limit: number): number {
  // `isInteger` also refuses NaN and the infinities.
  if (Number.isInteger(limit) && limit >= 1 && limit <= MOST_CONTACTS) return limit;
  throw new RangeError('Contact limit must be an integer from 1 to 10000.');
}

/** A read that breaks off or goes in circles gives what it has, marked as truncated. */
export async function readContactPages(readPage: PageReader): Promise<NativeContactRead> {
  // A contact that comes twice keeps its first place in the order but takes its later fields.
  const contacts = new Map<string, NativeContact>();
  const seenCursors = new Set<string>();
  // Stands for access that isn't settled yet: the first other answer is taken over, and from then
  // on each page has to repeat it.
  let permission: ContactsPermission = 'unavailable';
  let cursor: string | null = null;
  const read = (truncated: boolean) => ({
    contacts: [...contacts.values()],
    permission,
    truncated,
  });

  for (;;) {
    let page: NativeContactPage;
    try {
      page = await readPage(PAGE_SIZE, cursor);
    } catch (error) {
      // With nothing gathered there is nothing to give, so the error itself goes to the caller.
      if (contacts.size > 0) return read(true);
      throw error;
    }
    if (permission !== 'unavailable' && page.permission !== permission)
      throw new Error('Contacts access changed during import. Import again.');
    permission = page.permission;
    for (const contact of page.contacts) contacts.set(contact.id, contact);

    cursor = page.nextCursor;
    // This comes before the check for an empty page, so an empty last page still ends a complete
    // read.
    if (cursor === null) return read(false);
    if (seenCursors.has(cursor) || page.contacts.length === 0) return read(true);
    seenCursors.add(cursor);
  }
}
