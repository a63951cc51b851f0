import { eventually, type Phones, startPhones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterAll(() => phones.close());

test('a member’s own cell is told from the others’, though they signed in with another number', async () => {
  const [cell, others] = ['+14155550121', '+14155550122'];
  for (const from of [cell, others]) {
    const numberRedirect = { from, reason: 'busy' };
    await phones.turn('/calls/ring', { account: FAMILY, answeredBy: 'assistant', numberRedirect });
  }
  const { keepCellSettings } = await import('@/data');
  const { useOwnForwarding } = await import('./useOwnForwarding');
  const { vizez } = await phones.open('jonas');
  const destination = { id: '3f2504e0-4f89-41d3-9a0c-0305e82c3301', number: cell, verifiedAt: 1 };
  const value = { destination, lineIds: [] };
  const status = { value, revision: 1, verification: null, verifiedDestination: destination };
  await keepCellSettings(vizez.workspaceIdentity, status);

  const phone = await phones.open('jonas', useOwnForwarding);
  await show(phone, FAMILY);
  await eventually(() => expect(phone.vizez.lines[0]?.redirectedNumbers).toHaveLength(2));
  await eventually(() => expect(phone.view.current.map(({ number }) => number)).toEqual([cell]));
});
