/*
 * Drives simulated phones as the app and the owner would and checks what comes back through their
 * modules. Each test creates its own phone, so switches, records and waiting taps never pass from
 * one to another. Switches are assigned on the phone itself, which is the same object that its
 * methods read.
 */
import { createSimulatedPhone } from './phone';

// Each row gives the permission before, the owner's answer, what the request returns, what a read
// then says, and the number of prompts. "blocked" and "restricted" expect 0, as the system asks
// only from "undetermined" or "denied".
test.each([
  ['undetermined', 'grant', 'granted', 'granted', 1],
  ['denied', 'refuse', 'denied', 'denied', 1],
  ['undetermined', 'block', 'blocked', 'denied', 1],
  ['blocked', 'grant', 'blocked', 'denied', 0],
  ['restricted', 'grant', 'restricted', 'restricted', 0],
] as const)(
  'contacts that are %s, with an owner who would %s: the request says %s and a read %s',
  async (contactsPermission, promptAnswer, requested, read, prompts) => {
    const phone = Object.assign(createSimulatedPhone(), { contactsPermission, promptAnswer });
    expect(await phone.module.requestContactsPermission()).toBe(requested);
    const { permission, contacts } = await phone.module.getContacts(100);
    expect([permission, contacts.length > 0]).toEqual([read, read === 'granted']);
    expect(phone.prompts).toHaveLength(prompts);
  },
);

test('the pages of the address book hold everyone once, a saved contact too', async () => {
  const phone = createSimulatedPhone();
  phone.contactsPermission = 'granted';
  await phone.module.openContactEditor('New', '+12025550100');
  const ids = [];
  let cursor: string | null = null;
  do {
    // A null cursor asks for the first page, and a page without a next cursor ends the loop.
    const page = await phone.module.getContactsPage(6, cursor);
    ids.push(...page.contacts.map(({ id }) => id));
    cursor = page.nextCursor;
  } while (cursor);
  // The set keeps the first place of a repeated id, so this checks the order as well as the
  // duplicates.
  expect(ids).toEqual([...new Set(phone.contacts.map(({ id }) => id))]);
  expect(phone.contacts.at(-1)?.displayName).toBe('New');
});

test('a tap on the call card waits until it is acknowledged, which can fail once', async () => {
  const phone = createSimulatedPhone();
  await phone.module.setCallSurface({ callId: 'a', requestId: 'r' });
  phone.tapCard('join');
  const [tap] = await phone.module.getPendingCallSurfaceActions();
  expect(tap).toMatchObject({ action: 'join', callId: 'a', requestId: 'r' });
  // The planned failure is thrown before the method runs, so the tap is still queued for the
  // second try.
  phone.failNext('acknowledgeCallSurfaceAction');
  await expect(phone.module.acknowledgeCallSurfaceAction(tap!.id)).rejects.toThrow();
  await phone.module.acknowledgeCallSurfaceAction(tap!.id);
  expect(await phone.module.getPendingCallSurfaceActions()).toEqual([]);
});

test('back goes to a modal before any page, and a held gesture to its holder', () => {
  const phone = createSimulatedPhone();
  const heard: string[] = [];
  // `push` returns the new length, so each handler notes its name and returns true.
  const hears = (name: string) => () => heard.push(name) > 0;
  const closeModal = phone.onBack(hears('modal'), 'modal');
  phone.onBack(hears('page'));
  phone.backModule.addListener('onBackInvoked', hears('holder'));
  phone.pressBack();
  closeModal();
  phone.backModule.hold();
  phone.backGesture.finish();
  phone.backModule.release();
  phone.backGesture.finish();
  expect(heard).toEqual(['modal', 'holder', 'page']);
});
