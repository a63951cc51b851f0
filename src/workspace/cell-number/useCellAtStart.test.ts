/*
 * Checks that contacts written without a country code are read in the country of a cell that was
 * verified on another device. The first status answer is lost, so a return to the app has to ask
 * again, and a start offline has to rely on what was kept.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, startPhones, type Phones } from '../phone.fixture';

const mamma = '+393475234567';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
});
afterAll(() => phones.close());

test('contacts are read where the verified cell is, though it was verified on another device, and at once after a start offline', async () => {
  await phones.verifyCell('jonas', '+393401234567');
  // As everybody in Italy writes it, it is also a number of the United States, where the line is.
  simulatedPhone.contacts = [deviceContact(1, 'Mamma', { mobile: '347 523 4567' })];
  const start = () => phones.launch('jonas', undefined, false);
  const status = '/v1/cellular-forwarding/status';
  phones.begin();
  await phones.fault({ path: status, lose: 'after' });
  const phone = await start();
  await eventually(() => expect(phones.times(status)).toBe(1));
  // A failed ask is repeated only on the next return to the foreground, so each attempt leaves the
  // app, comes back and imports again.
  await eventually(async () => {
    simulatedPhone.background();
    simulatedPhone.foreground();
    await phone.vizez.importContacts();
    expect(phone.vizez.names.of(mamma)?.name).toBe('Mamma');
  });
  expect(phone.vizez.names.of('+13475234567')).toBeUndefined();
  phone.close();

  // From here on the status can't be fetched, so the name must come from the device.
  await phones.cutOff();
  const restarted = await start();
  await eventually(() => {
    if (restarted.vizez.contacts.length === 0) throw new Error('Nothing is shown yet.');
  });
  expect(restarted.vizez.names.of(mamma)?.name).toBe('Mamma');
});
