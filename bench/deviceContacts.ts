import { contactRow, contactSearch, importContacts } from '../e2e/contacts';
import { setPhone } from '../e2e/phone';
import { deviceContact } from '../src/platform/simulated/addressBook';
import { untilSaved, type DemoPhone } from './demoPhone';

/** Has the app take in and save an address book of this size. */
export async function importAddressBook({ page, sandbox }: DemoPhone, size: number): Promise<void> {
  await page.goto(`${sandbox.url}/contacts`);
  const contacts = Array.from({ length: size }, (_, index) =>
    deviceContact(index + 1, `Person ${index}`, { mobile: numberOf(index) }),
  );
  await setPhone(page, { contacts, contactsPermission: 'granted' });
  await importContacts(page, new RegExp(`^${size} source contacts imported`));
  await untilSaved(page);
  // A phone's address book is not the app's to read at each start, as a simulated one's would be.
  await setPhone(page, { contacts: [] });
}

/** Fails when the app has lost them meanwhile: starts without them would look quick. */
export async function findLastContact({ page, sandbox }: DemoPhone, size: number): Promise<void> {
  await page.goto(`${sandbox.url}/contacts`);
  await contactSearch(page).fill(`Person ${size - 1}`);
  await contactRow(page, `Person ${size - 1}`).waitFor();
}

/** One number in a hundred ends as another does, which is as often as it happens by chance. */
function numberOf(index: number): string {
  const ending = String(index - (index % 100 === 99 ? 1 : 0)).padStart(6, '0');
  return `+1 ${202 + (index % 7)} 5${ending.slice(0, 2)}-${ending.slice(2)}`;
}
