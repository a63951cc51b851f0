/*
 * Checks how contacts are gathered page by page, when a read counts as truncated or fails, and
 * which limit reaches a module that can't page. The pages are scripted in advance and handed out
 * in order.
 */
import type { ContactsPermission, NativeContactPage } from './contract/records';
import { readContactPages, readDeviceContacts } from './deviceContacts';

/** A contact's id is its first letter. */
const page = (
  names: string[],
  nextCursor: string | null,
  permission: ContactsPermission = 'granted',
): NativeContactPage => ({
  contacts: names.map((displayName) => ({
    id: displayName.charAt(0),
    displayName,
    vizezNumbers: [],
    emailAddresses: [],
  })),
  permission,
  nextCursor,
});

/**
 * Asking for more pages than there are rejects, so a read that should have stopped earlier shows
 * up as truncated or failed.
 */
const read = (pages: NativeContactPage[]) =>
  readContactPages(async () => pages.shift() ?? Promise.reject(new Error('unreadable')));

// "Ann" shares the id "A" with "Al" and takes over its place in front of "Bo". With a repeated
// cursor, the page that brought it still counts, but "Cy" is never asked for.
test.each([
  ['to the last page', [page(['Al', 'Bo'], 'x'), page(['Ann', 'Cy'], null)], 'Ann Bo Cy', false],
  ['up to a page that fails', [page(['Al'], 'x')], 'Al', true],
  [
    'up to a repeated cursor',
    [page(['Al'], 'x'), page(['Bo'], 'x'), page(['Cy'], null)],
    'Al Bo',
    true,
  ],
  ['up to an empty page', [page(['Al'], 'x'), page([], 'y'), page(['Cy'], null)], 'Al', true],
  [
    'while access is settled',
    [page(['Al'], 'x', 'unavailable'), page(['Bo'], null)],
    'Al Bo',
    false,
  ],
])('contacts are read %s', async (_, pages, names, truncated) => {
  const result = await read(pages);
  expect(result.contacts.map(({ displayName }) => displayName).join(' ')).toBe(names);
  expect(result).toMatchObject({ permission: 'granted', truncated });
});

test('a read fails when it has nothing, or when access changes under it', async () => {
  await expect(read([])).rejects.toThrow('unreadable');
  await expect(read([page(['Al'], 'x'), page(['Bo'], null, 'limited')])).rejects.toThrow(
    'Contacts access changed during import. Import again.',
  );
});

// The single recorded call proves that the three bad limits are refused before the module is
// reached.
test('a module that cannot page is asked for a limit, which must be sound', async () => {
  const getContacts = jest.fn();
  await readDeviceContacts({ getContacts });
  for (const limit of [0, 10_001, 2.5])
    await expect(readDeviceContacts({ getContacts }, limit)).rejects.toThrow(RangeError);
  expect(getContacts.mock.calls).toEqual([[10_000]]);
});
