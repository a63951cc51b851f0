/*
 * Stars an imported address book entry by its own id and reads the star on the page opened as
 * contact-elena. Both ids stand for one person, so the page has to show a star that was given to
 * the other.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { startContactPhones } from '@/workspace/contacts/contactPhones.fixture';
import { eventually } from '@/workspace/phone.fixture';

// Its views can't be drawn in plain Node.
jest.mock('@/features/call-details', () => ({}));

test('a star that somebody got in the phone’s book shows on their page, and goes from there', async () => {
  const phones = await startContactPhones();
  const contacts = [deviceContact(1, 'Elena', { mobile: '(202) 555-0119' })];
  Object.assign(simulatedPhone, { contacts, contactsPermission: 'granted' });
  const { useContactCard } = await import('./useContactCard');
  const phone = await phones.open(() => useContactCard('contact-elena')?.favourite);
  await phone.vizez.importContacts();
  const inPhone = () => phone.vizez.contacts.find(({ name }) => name === 'Elena');
  await eventually(() => expect(inPhone()).toBeDefined());
  expect(phone.view.current?.favourite).toBe(false);

  phone.actions.toggleFavorite(inPhone()!.id);
  await eventually(() => expect(phone.view.current?.favourite).toBe(true));
  // The toggle removes the id that is starred, not the page's own. Toggling the page's id would
  // add a second star, and the list of ids checked below wouldn't be empty.
  phone.view.current!.toggle();
  await eventually(() => expect(phone.view.current?.favourite).toBe(false));
  expect(phone.workspace.favoritesState.ids).toEqual([]);
  await phones.close();
});
