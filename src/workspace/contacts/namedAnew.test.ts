/*
 * Follows one contact while its id changes from `android:` to `google:` and back, and checks that
 * its star and language move along. The phones are started once and put back after each test. The
 * helpers look the contact up by name at each call, since an id kept from before would be out of
 * date.
 */
import { eventually } from '../phone.fixture';
import { returnToApp, startContactPhones, type ContactPhones } from './contactPhones.fixture';

let phones: ContactPhones;
beforeAll(async () => void (phones = await startContactPhones()));
afterEach(() => phones.startOver());
afterAll(() => phones.close());

const number = '+16175550152';

async function openWithFarid() {
  const phone = await phones.open();
  await phone.vizez.importContacts();
  const farid = () => phone.vizez.contacts.find(({ name }) => name === 'Farid Haddad')!;
  // A star left under an earlier id doesn't count: both the list and the saved ids must hold the
  // present one.
  const starred = () =>
    phone.workspace.favoriteContacts.some((contact) => contact.id === farid().id) &&
    phone.workspace.favoritesState.ids.includes(farid().id);
  // Toggles, so the same call sets the star and later removes it.
  const star = () =>
    new Promise((resolve) => phone.actions.toggleFavorite(farid().id, resolve)).then((saved) =>
      expect(saved).toBe(true),
    );
  const speak = (language: string | null) =>
    phone.vizez.setContactLanguage(farid().id, number, language);
  // Coming to the foreground starts a contact sync, and the new id shows that its result has
  // arrived.
  const connectedAs = async (id: RegExp) => {
    returnToApp();
    await eventually(() => expect(farid().id).toMatch(id));
  };
  await connectedAs(/^android:/);
  return { phone, farid, starred, star, speak, connectedAs };
}

test('a star and a language outlive the connecting of Google, and are taken away whole', async () => {
  const { phone, farid, starred, star, speak, connectedAs } = await openWithFarid();
  await star();
  await speak('pl');
  await eventually(() => expect(farid().assistantLanguage).toBe('pl'));

  const numbers = ['+14155550199', number];
  const inGoogle = { id: 'farid', displayName: 'Farid Haddad', phones: numbers };
  await phones.turn('/google/contacts', { contacts: [inGoogle] });
  await phones.turn('/google/connect', {});
  await connectedAs(/^google:/);
  await eventually(() => expect([starred(), farid().assistantLanguage]).toEqual([true, 'pl']));

  await speak(null);
  await star();
  await eventually(() =>
    expect([starred(), farid().assistantLanguage]).toEqual([false, undefined]),
  );
  // `starred()` asks about the present id only; an `android:` id left behind would show up here.
  expect(phone.workspace.favoritesState.ids).toEqual([]);
  // Read from the service, as the phone's own view wouldn't show a preference left there.
  const elsewhere = await phones.elsewhere();
  const { contactLanguagePreferences } = (await elsewhere.get('/v1/workspace')).body;
  expect(JSON.stringify(contactLanguagePreferences)).not.toContain(number);

  // What is chosen now has to outlive Google's going, too.
  await star();
  const [google] = (await elsewhere.get('/v1/google/accounts')).body.accounts;
  await elsewhere.post(`/v1/google/accounts/${google.id}/disconnect`);
  await connectedAs(/^android:/);
  await eventually(() => expect(starred()).toBe(true));
});
