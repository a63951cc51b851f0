/*
 * Follows one open contact while a second address book with the same person is connected and
 * removed again. The hook is asked for one device id throughout, and the test checks which contact
 * it returns at each stage.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import {
  names,
  returnToApp,
  startContactPhones,
  type ContactPhones,
} from '@/workspace/contacts/contactPhones.fixture';
import { eventually } from '@/workspace/phone.fixture';

let phones: ContactPhones;
beforeAll(async () => void (phones = await startContactPhones()));
afterEach(() => phones.startOver());
afterAll(() => phones.close());

test('an open contact stays when an address book that has them too comes and goes', async () => {
  simulatedPhone.contacts = [deviceContact(1, 'Kenji Watanabe', { mobile: '+14155550176' })];
  const { useOpenContact } = await import('./useOpenContact');
  // Opened before the import, so the contact isn't there at first.
  const phone = await phones.open(() => useOpenContact('android:1'));
  const shown = () => phone.view.current;
  await phone.vizez.importContacts();
  await eventually(() => expect(shown()?.name).toBe('Kenji Watanabe'));

  await phones.turn('/google/connect', {});
  returnToApp();
  // This name shows that the Google contacts have arrived; the open contact must then carry a
  // Google id, although the hook was asked for the device one.
  await eventually(() => expect(names(phone)).toContain('Ingrid Holm'));
  expect(shown()).toMatchObject({
    id: expect.stringMatching(/^google:/),
    name: 'Kenji Watanabe',
  });

  // The account is disconnected from another client, so this phone learns of it only on returning
  // to the app.
  const elsewhere = await phones.elsewhere();
  const [google] = (await elsewhere.get('/v1/google/accounts')).body.accounts;
  await elsewhere.post(`/v1/google/accounts/${google.id}/disconnect`);
  returnToApp();
  await eventually(() => expect(names(phone)).not.toContain('Ingrid Holm'));
  // With the Google contact gone, the same page falls back to the device's own entry.
  expect(shown()).toMatchObject({ id: 'android:1', name: 'Kenji Watanabe' });
});
