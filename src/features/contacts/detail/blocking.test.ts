/*
 * Runs the card's block and recording switches on a simulated phone and checks what the snackbar's
 * Undo does to the block list, and when a snackbar goes away. openCard opens a phone and waits for
 * the contact; the tests then set choices through the hook's current result. The phones are shared
 * by the whole suite and reset after each test.
 */
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { eventually, startPhones, type Phones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';

// Their views can't be drawn in plain Node.
jest.mock('@/features/call-details', () => ({}));
// The real hook is loaded from its own module, without the rest of the kit.
jest.mock('@/features/settings-kit', () =>
  jest.requireActual('@/features/settings-kit/saves/useOptimisticSetting'),
);

const snackbars = watchSnackbars();

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/** The phone, and the choices on a contact's card as soon as the contact is there. */
async function openCard(id: string, account?: string) {
  // Imported here rather than at the top, so these modules load only after beforeAll has started
  // the phones.
  const { useContactCard } = await import('../card/useContactCard');
  const { useCardSwitches } = await import('./useCardSwitches');
  type Card = NonNullable<ReturnType<typeof useContactCard>>;
  // The switches are hooks and must run on each render, also before the contact arrives. They read
  // fields of contact, recording and actions straight away, so these three have to be objects.
  const none = { contact: {}, recording: {}, actions: {} } as Card;
  const phone = await phones.open('maya', () => useCardSwitches(useContactCard(id) ?? none));
  if (account) await show(phone, account);
  await eventually(() => expect(phone.vizez.contacts.some((one) => one.id === id)).toBe(true));
  return phone;
}

test.each([
  ['their own account', undefined, 'contact-papa'],
  ['a shared account', FAMILY, 'contact-grandpa'],
])('in %s, Undo unblocks whom "Block calls" has blocked', async (_, account, id) => {
  const phone = await openCard(id, account);
  const blocked = () => phone.vizez.callerBlockList.numbers;

  const { vizezNumbers = [], vizezNumber } = phone.vizez.contacts.find((one) => one.id === id)!;
  const [older] = vizezNumbers.slice(1);
  // Blocks a second number beforehand. Take numbers A and B: B is blocked first, "Block calls"
  // adds A, and Undo must leave B blocked. A contact with one number skips this. The list is
  // sorted because toEqual also compares the order.
  if (older)
    await phone.vizez.updateCallerBlockList(({ numbers }) => ({
      numbers: [...numbers, older].toSorted(),
    }));
  // Read after the extra number is in, so it is the state that Undo has to restore.
  const before = blocked();
  phone.view.current.blocked.set(true);
  await eventually(() => expect(blocked()).toContain(vizezNumber));
  await eventually(() => expect(snackbars.shown()?.action?.label).toBe('Undo'));
  await snackbars.press();
  await eventually(() => expect(blocked()).toEqual(before));
  await eventually(() =>
    expect(phone.view.current.blocked).toMatchObject({ value: false, saving: false }),
  );
});

test.each(['blocked', 'recording'] as const)(
  'what was said of "%s" goes as soon as the owner chooses anew',
  async (name) => {
    const phone = await openCard('contact-tom');
    const choice = () => phone.view.current[name];
    choice().set(true);
    await eventually(() => expect(snackbars.shown()?.action?.label).toBe('Undo'));
    const said = snackbars.shown();
    choice().set(false);
    // Checked without waiting: set withdraws the old offer before it starts the new save.
    expect(snackbars.shown()).toBeUndefined();
    // The new choice brings its own snackbar once saved, and its words must differ from the first.
    await eventually(() => expect(snackbars.shown()?.message).toEqual(expect.any(String)));
    expect(snackbars.shown()?.message).not.toBe(said?.message);
  },
);
