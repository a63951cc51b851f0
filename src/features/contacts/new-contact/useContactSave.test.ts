/*
 * Checks that the outcome of a save outlives the view that began it, by reading the snackbar that
 * a host outside that view shows.
 */
import { hostedSnackbar, registerSnackbarHost } from '@/ui/snackbars/snackbarQueue';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';

const host = { inModal: false };
registerSnackbarHost(host);

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
});
afterAll(() => phones.close());

test('a contact that is refused after the view has ended is told of in the next', async () => {
  const { useContactSave } = await import('./useContactSave');
  const phone = await phones.open('maya', () => useContactSave('US'));
  await phones.fault({ path: '/v1/contacts', delayMs: 300, status: 422 });
  const saved = phone.view.current.save('Ada Park', '+12025550177');
  // The view may close only once the request has arrived; the 300 ms delay still holds back its
  // refusal then.
  await eventually(() => expect(phones.times('/v1/contacts')).toBe(1));
  phone.close();
  await saved;
  expect(hostedSnackbar(host)?.message).toBe('Ada Park may not have been saved');
});
