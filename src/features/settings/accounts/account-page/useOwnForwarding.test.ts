/*
 * Checks that `useOwnForwarding` picks a member's own phone out of all those that forward to the
 * account.
 */
import { eventually, type Phones, startPhones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterAll(() => phones.close());

test('a member’s own cell is told from the others’, though they signed in with another number', async () => {
  const [cell, others] = ['+14155550121', '+14155550122'] as const;
  // Both numbers forward a call to the family, so the account lists two and the hook has something
  // to leave out.
  for (const from of [cell, others]) {
    const numberRedirect = { from, reason: 'busy' };
    await phones.turn('/calls/ring', { account: FAMILY, answeredBy: 'assistant', numberRedirect });
  }
  await phones.verifyCell('jonas', cell);
  const { useOwnForwarding } = await import('./useOwnForwarding');

  const phone = await phones.open('jonas', useOwnForwarding);
  await show(phone, FAMILY);
  // Waits for both first. With one number loaded, the check below could pass without any
  // filtering.
  await eventually(() => expect(phone.vizez.lines[0]?.redirectedNumbers).toHaveLength(2));
  await eventually(() => expect(phone.view.current.map(({ number }) => number)).toEqual([cell]));
});
