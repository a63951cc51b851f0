/*
 * Checks that a page whose call no account has keeps answering 'over', whatever later reads of the
 * accounts bring.
 */
import { eventually, type Phones, startPhones } from '../phone.fixture';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
});
afterAll(() => phones.close());

test('what no account has stays so while the accounts can’t be read again', async () => {
  const phone = await phones.open('maya', () =>
    phones.app.useAccountOfPage({ callId: 'call-unknown' }),
  );
  await eventually(() => expect(phone.view.current).toBe('over'));
  await phones.fault({ path: '/v1/workspaces', status: 503 });
  // The first refresh fails and the second clears the error; neither may start the search anew.
  for (const error of [expect.any(String), null]) {
    await phone.workspaces.refresh();
    await eventually(() => expect(phone.workspaces).toMatchObject({ error }));
    expect(phone.view.current).toBe('over');
  }
});
