/*
 * Checks with the phone fixture that a switched calendar keeps its new state when the read after
 * the change, or the answer to the change, is lost.
 */
import { eventually, type Phones, startPhones } from '@/workspace/phone.fixture';

let phones: Phones;
beforeAll(async () => void (phones = await startPhones()));
afterAll(() => phones.close());

test('a calendar shows as it was switched although the read after it, or its answer, is lost', async () => {
  await phones.turn('/google/connect', {});
  const maya = await phones.elsewhere();
  const [google] = (await maya.get('/v1/google/accounts')).body.accounts;
  const path = `/v1/google/accounts/${google.id}/calendars`;
  const { useGoogleCalendars } = await import('./useGoogleCalendars');
  const { view } = await phones.open('maya', () => useGoogleCalendars(google.id));
  await eventually(() => expect(view.current.calendars).not.toEqual([]));

  const { id, enabled } = view.current.calendars[0]!;
  // With the reads lost, the new state can only come from the change itself.
  await phones.fault({ path, method: 'GET', lose: 'before', times: 1000 });
  await view.current.setEnabled(id, !enabled);
  expect(view.current.calendars[0]).toMatchObject({ id, enabled: !enabled });

  phones.begin();
  // Here the change is made but its answer lost, so an error may show at first; it has to go once
  // the calendar is known to be switched.
  await phones.fault({ path, method: 'POST', lose: 'after' });
  await view.current.setEnabled(id, enabled);
  await eventually(() => expect(view.current.changeError).toBeUndefined(), 1000);
  expect(view.current.calendars[0]).toMatchObject({ id, enabled });
});
