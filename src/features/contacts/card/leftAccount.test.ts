/*
 * Ticks a contact group on Tom's page and moves to the family account while the save is still
 * under way. Both tests delay the group request by 600 ms, which leaves time for the change of
 * account, and then look at which account was written to and what the snackbar offers. The phones
 * are started once and put back after each test.
 */
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, sentToFamily, show } from '@/workspace/shared-accounts/family.fixture';

// Its views can't be drawn in plain Node.
jest.mock('@/features/call-details', () => ({}));

const GROUPS = '/v1/settings/contact-groups/compare-and-set';
const snackbars = watchSnackbars();

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/** Tom's page, with the group that is ticked on it. */
async function openTom() {
  const { useContactCard } = await import('./useContactCard');
  const { useGroupMembership } = await import('./useGroupMembership');
  const useTom = () => {
    const card = useContactCard('contact-tom');
    // Hooks have to run on each render, so until the card is there the membership hook gets one
    // without groups.
    const none = { contact: { id: '' }, model: { groups: [] }, actions: { setGroup: jest.fn() } };
    return { card, groups: useGroupMembership(card ?? none) };
  };
  const phone = await phones.open('maya', useTom);
  await eventually(() => expect(phone.view.current.card?.model.groups).not.toEqual([]));
  const numbers = () => {
    // While a shared account is shown, the groups of Personal are under `personal`, so `before`
    // and the later reading come from the same lists.
    const { contactGroups } = phone.vizez.personal ?? phone.vizez;
    return contactGroups.groups.find(({ id }) => id === 'vip')?.numbers;
  };
  return { phone, numbers, toggle: () => phone.view.current.groups.toggle('vip') };
}

test('a tap that waits while another account is chosen is saved in its own', async () => {
  const { phone, numbers, toggle } = await openTom();
  const before = numbers();
  await phones.fault({ path: GROUPS, delayMs: 600 });
  toggle();
  await eventually(() => expect(phones.times(GROUPS)).toBe(1));
  // This tap takes the first one back. It has to wait for the delayed save, so it is still queued
  // when the account changes, and the count gets to 2 only afterwards.
  toggle();
  await show(phone, FAMILY);
  await eventually(() => expect(phones.times(GROUPS)).toBe(2));
  await eventually(() => expect(numbers()).toEqual(before));
  expect(phones.times(sentToFamily(GROUPS.slice('/v1'.length)))).toBe(0);
  expect(snackbars.shown()).toBeUndefined();
});

test('a failure that another account hears of offers nothing that would be done there', async () => {
  const { phone, toggle } = await openTom();
  await phones.fault({ path: GROUPS, status: 500, delayMs: 600 });
  toggle();
  await eventually(() => expect(phones.times(GROUPS)).toBe(1));
  await show(phone, FAMILY);
  await eventually(() => expect(snackbars.shown()).toBeDefined());
  expect(snackbars.shown()).toMatchObject({ message: "Couldn't save that.", action: undefined });
});
