/*
 * Changes a shared account's settings through phones connected to a service started for this run,
 * then checks what the snackbar says and what the account holds. `openFamily` gives the actions
 * themselves, `openExpertise` puts a typed field on top of them, and `stored` reads the outcome
 * without going through the phone's view. Faults delay, refuse or lose commands, to show how
 * saving, "Undo" and "Try again" behave around a failure. One set of phones serves the whole run
 * and is reset after each test.
 */
import { watchSnackbars } from '@/features/settings-kit/saves.fixture';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, type Phones, startPhones } from '@/workspace/phone.fixture';
import { FAMILY, show } from '@/workspace/shared-accounts/family.fixture';
import type { Person } from '../../../../../sandbox/client';

// Their views can't be loaded in plain Node.
jest.mock('@/features/call', () => ({}));
jest.mock('@/features/sections', () => ({}));

const snackbars = watchSnackbars();
let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
  await phones.turn('/demo', {});
});
afterEach(() => phones.reset());
afterAll(() => phones.close());

/**
 * The actions are made once, from the overview at the moment the family is shown, and don't follow
 * later changes. After two renames in a test, `rename` therefore still compares with the first
 * name and would undo to it.
 */
async function openFamily(person?: Person) {
  const { useAccountSettings } = await import('@/features/account-switcher');
  const { accountSettingsActions } = await import('./accountSettingsActions');
  const phone = await phones.open(person, useAccountSettings);
  await show(phone, FAMILY);
  const actions = accountSettingsActions(phone.view.current, phone.view.current.overview!);
  return { phone, actions };
}

/**
 * Asks the service afresh, so a value found here did arrive and isn't just what the phone expects.
 * The id is encoded because ids such as `workspace:business` hold a colon.
 */
const stored = async () =>
  (await (await phones.elsewhere()).get(`/v1/workspaces/${encodeURIComponent(FAMILY)}`)).body;

// Each profile command carries the whole profile. If the three were built from the same old
// profile, the last to arrive would wipe out the other two.
test('changes made in the same moment all hold', async () => {
  const { actions } = await openFamily();
  // ' Maya ' is trimmed to 'Maya', 'a,, b,' loses its empty entries and becomes two, and 'away'
  // turns `acceptingCalls` off.
  const saved = await Promise.all([
    actions.saveCallerName(' Maya '),
    actions.saveExpertise('a,, b,'),
    actions.setAvailability('away'),
  ]);
  // The third result is left out because `setAvailability` hands on what `changes.save` gives,
  // while the other two go through `quietly`, which answers with a boolean.
  expect(saved.slice(0, 2)).toEqual([true, true]);
  expect((await stored()).members[0].callProfile).toEqual({
    name: 'Maya',
    expertise: ['a', 'b'],
    acceptingCalls: false,
  });
});

/** The phone of a member whose field for their expertise is in sight. */
async function openExpertise() {
  const { useNativeSavedText } = await import('@/features/settings-kit');
  const { useAccountSettings } = await import('@/features/account-switcher');
  const { accountSettingsActions, profileFields } = await import('./accountSettingsActions');
  // Until the overview has loaded there is no field, so the hook runs with an empty value and a
  // save that answers false. Index 1 is the expertise entry of `profileFields`; a change of order
  // there would make these tests type into the wrong field.
  const phone = await phones.open('maya', function useField() {
    const settings = useAccountSettings();
    const actions = settings.overview && accountSettingsActions(settings, settings.overview);
    const field = actions?.me && profileFields(actions.me, actions)[1];
    return useNativeSavedText({
      ...field,
      value: field?.value ?? '',
      save: async (...typed) => field?.save(...typed) ?? false,
    });
  });
  await show(phone, FAMILY);
  return phone;
}

test('what the app was ended upon is saved when its field is seen again', async () => {
  const command = '/v1/workspaces/:id/commands';
  const phone = await openExpertise();
  // There are faults enough for the attempts to run out. If one got through, nothing would be left
  // to save when the field is seen again.
  await phones.fault({ path: command, lose: 'before', times: 9 });
  phone.view.current.onChange('school, lunch');
  // No blur comes between typing and the background, as when someone leaves the app with the field
  // still open.
  simulatedPhone.background();
  // An app that was ended sends nothing more, as this one does once its attempts are over.
  await eventually(() => expect(snackbars.shown()).toBeDefined());
  // The old field is closed before the phone comes back, so it can't be the one that saves the
  // text.
  phone.close();
  simulatedPhone.foreground();
  // Clears whatever is left of the nine faults, which could otherwise lose the save made on
  // reopening.
  phones.reset();

  await openExpertise();
  await eventually(async () =>
    expect((await stored()).members[0].callProfile.expertise).toEqual(['school', 'lunch']),
  );
});

test('a list whose answer was lost is saved, in the form in which the account keeps it', async () => {
  const phone = await openExpertise();
  // Here the service takes the list and the answer is lost, so the account already holds what the
  // phone believes has failed.
  await phones.fault({ path: '/v1/workspaces/:id/commands', lose: 'after', times: 9 });
  phone.view.current.onChange('billing,bookings,');
  simulatedPhone.background();
  await eventually(() => expect(snackbars.shown()).toBeDefined());
  phone.close();
  simulatedPhone.foreground();
  phones.reset();

  const { view } = await openExpertise();
  await eventually(() => expect(view.current.text).toMatch(/^billing/));
  // Nothing signals that a needless save or notice didn't happen, so the test gives one time to
  // show itself. The typed 'billing,bookings,' must count as equal to the stored 'billing,
  // bookings', or the field would report a difference.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect([view.current.text, view.current.caption(), view.current.news]).toEqual([
    'billing, bookings',
    undefined,
    undefined,
  ]);
});

test('what the service has refused is not sent again when its field is next seen', async () => {
  const refused = { path: '/v1/workspaces/:id/commands', status: 422, body: { error: 'Too odd.' } };
  const phone = await openExpertise();
  await phones.fault({ ...refused, times: 9 });
  // Read before typing: a refused list doesn't reach the account, so the reopened field must show
  // this text again.
  const { text } = phone.view.current;
  phone.view.current.onChange('juggling');
  simulatedPhone.background();
  await eventually(() => expect(snackbars.shown()?.message).toContain('Too odd.'));
  phone.close();
  simulatedPhone.foreground();

  const next = await openExpertise();
  // Were 'juggling' taken up again, the field would show it or be saving by now.
  await new Promise((resolve) => setTimeout(resolve, 300));
  expect([next.view.current.text, next.view.current.saving]).toEqual([text, false]);
});

test('"Undo" goes to the account it was made for, whichever is shown', async () => {
  const { phone, actions } = await openFamily();
  await actions.rename('The Bergs');
  // Another account is selected before "Undo" is pressed, so an undo aimed at the selected account
  // would rename the business instead.
  await show(phone, 'workspace:business');
  await snackbars.press();
  await eventually(() => expect(snackbars.shown()?.message).toMatch(/^Renamed back/));
  // The undo in `rename` carries a command and a message but no undo of its own, so there is
  // nothing further to offer.
  expect(snackbars.shown()?.action).toBeUndefined();
  expect((await stored()).workspace.name).toBe('Lindqvist family');
  expect(phone.workspaces.selected.name).toBe('Fox & Fern Studio');
});

test('"Undo" goes with the next change of the same setting, which it would undo too', async () => {
  const { actions } = await openFamily();
  await actions.rename('The Finches');
  expect(snackbars.shown()?.action?.label).toBe('Undo');
  // The delay keeps the second rename under way long enough to see that the first "Undo" is
  // already gone.
  await phones.fault({ path: '/v1/workspaces/:id/commands', delayMs: 300 });
  const newer = actions.rename('The Larks');
  expect(snackbars.shown()).toBeUndefined();
  await newer;
  // A change of a different setting leaves the offer for the name standing.
  await actions.setAvailability('away');
  expect(snackbars.shown()).toMatchObject({
    message: 'Renamed to The Larks.',
    action: { label: 'Undo' },
  });
});

test('"Try again" goes with the next change, and a change that was passed by offers none', async () => {
  const { actions } = await openFamily();
  // Without `times` the fault meets a single command, which is why The Parks gets through after
  // The Moores is refused.
  const refuse = (delayMs = 0) =>
    phones.fault({ path: '/v1/workspaces/:id/commands', status: 503, delayMs });
  await refuse();
  expect(await actions.rename('The Bergs')).toBe(false);
  expect(snackbars.shown()?.action?.label).toBe('Try again');
  await refuse(300);
  // This one is held for 300 ms and then fails, by which time a newer name has been sent. It must
  // still answer false, but its failure must not replace the newer message.
  const older = actions.rename('The Moores');
  expect(snackbars.shown()).toBeUndefined();
  expect(await actions.rename('The Parks')).toBe(true);
  expect(await older).toBe(false);
  expect(snackbars.shown()?.message).toBe('Renamed to The Parks.');
  // Dismissing shows that no "Try again" for The Moores was waiting behind the message.
  await snackbars.dismiss();
  expect(snackbars.shown()).toBeUndefined();
});

// After a 503 the last overview is still worth showing. A 403 says that the person may not read
// the account, so its overview has to go.
test.each([
  [503, true],
  [403, false],
])('after a read that fails with %i the page stays: %s', async (status, stays) => {
  const { phone } = await openFamily();
  await phones.fault({ path: '/v1/workspaces/:id', status, times: 100 });
  await phone.workspaces.refresh();
  await eventually(() => expect(phone.view.current.error).toBeDefined());
  expect(phone.view.current.overview !== undefined).toBe(stays);
});

test('a person without a name is not called by the name of the account shown', async () => {
  const { selectMyCard } = await import('../my-card/myCardIdentity');
  const { phone } = await openFamily();
  // Gives the account shown a name for callers, which the person's own card must not pick up.
  await phone.vizez.updateOwnerAvailability((now) => ({ ...now, nameForCallers: 'The family' }));
  await eventually(() => expect(phone.vizez.ownerAvailability.nameForCallers).toBe('The family'));
  expect(selectMyCard(phone.vizez).callerName).toMatch(/^Maya/);
});

test('who leaves is told that their own phone may go on forwarding to the account', async () => {
  const { phone } = await openFamily('jonas');
  const { accountSettingsActions } = await import('./accountSettingsActions');
  const own = { lineId: 'line-home', number: '+14155550121', label: 'Cell', addedAt: 1 };
  const forwarding = [{ ...own, learned: false, forwardTypes: [] }];
  // Standing in for the question, this keeps its arguments and sends nothing, so Jonas stays in
  // the account.
  const confirmThen = jest.fn();
  const overview = phone.view.current.overview!;
  const changes = { ...phone.view.current, confirmThen };
  const { leave } = accountSettingsActions(changes, overview, forwarding);
  void leave!();
  expect(confirmThen.mock.lastCall[0]).toMatchObject({
    detail: expect.stringContaining(
      `555-0121 may go on forwarding calls. ${overview.workspace.name} would get them.`,
    ),
    first: { label: 'Turn off forwarding' },
  });
});

test('a member whose leaving lost its answer is told that they left', async () => {
  const { phone, actions } = await openFamily('jonas');
  const command = { type: 'remove_member', membershipId: actions.me!.id } as const;
  // The service has removed the member although the phone hears nothing, so finding them gone has
  // to count as success.
  await phones.fault({ path: '/v1/workspaces/:id/commands', lose: 'after' });
  expect(await phone.view.current.apply(command, { done: 'You left.' })).toBe(true);
  expect(snackbars.shown()?.message).toBe('You left.');
});
