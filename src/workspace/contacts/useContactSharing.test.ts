/*
 * Opens whole simulated phones against one test service and checks which lists of numbers reach
 * it, in what order, and when none may. A test changes the permission, the address book or a
 * fault, acts through `phone.vizez`, then compares `phones.lists()`, which holds the uploads in
 * the order they came; an empty list is a withdrawal. The uploads run in the background, so
 * `eventually` waits for what must happen and `pause` leaves time for what must not. The phones
 * and `simulatedPhone` are shared by the tests, which is why `startOver` runs after each one.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually } from '../phone.fixture';
import {
  names,
  pause,
  returnToApp,
  startContactPhones,
  type ContactPhones,
} from './contactPhones.fixture';

/**
 * A fault set on this path hits the requests that carry the lists, for uploads and withdrawals
 * alike.
 */
const path = '/v1/contacts/screening';
/** Only the device knows them. */
const [farid, newcomer] = ['+16175550152', '+16175550199'];

let phones: ContactPhones;
beforeAll(async () => void (phones = await startContactPhones()));
afterEach(() => phones.startOver());
afterAll(() => phones.close());

/**
 * Returns only when sharing shows as enabled, so the first upload is already in
 * `phones.lists()[0]`. Tests that start here look at `slice(1)` to see just what their own steps
 * have sent.
 */
async function sharing() {
  const phone = await phones.open();
  await phone.vizez.shareContactNumbers();
  await eventually(() => expect(phone.vizez.screeningContactsEnabled).toBe(true));
  return phone;
}

/**
 * Changes the device alone. The app learns of Nia when it next reads the address book, so a test
 * has to import or return to the app afterwards.
 */
const addToAddressBook = () => {
  const added = deviceContact(900, 'Nia', { mobile: newcomer });
  simulatedPhone.contacts = [...simulatedPhone.contacts, added];
};

// Importing and sharing are separate consents: the import fills the names, while the prompt to
// share stays up and no list leaves.
test('an import alone sends no number, and is not taken for news about calling', async () => {
  const phone = await phones.open();
  const { nativeStatus } = phone.vizez;
  await phone.vizez.importContacts();
  returnToApp();
  const contactsStatus = `${simulatedPhone.contacts.length} source contacts imported. Caller screening unchanged.`;
  await eventually(() => expect(phone.vizez).toMatchObject({ contactsStatus }));
  await eventually(() => expect(names(phone)).toContain('Farid Haddad'));
  // The names are there by now; an upload that wrongly followed them would still need this time to
  // show up in the lists.
  await pause();

  expect(phone.vizez).toMatchObject({
    contactsStatus,
    nativeStatus,
    error: null,
    contactSharingPrompt: true,
  });
  expect(phones.lists()).toEqual([]);
});

test('sharing uploads once, again after a new contact, and an empty list when access is gone', async () => {
  const phone = await sharing();
  returnToApp();
  await phone.vizez.refresh();
  await pause();
  // One entry, equal to the whole coverage, proves that neither the return nor the refresh has
  // sent the same numbers again.
  expect(phones.lists()).toEqual([phone.vizez.screeningCoverage.numbers]);
  expect(phones.lists()[0]).toEqual(expect.arrayContaining([farid, '+16175550145']));
  expect(phone.vizez.contactSharingPrompt).toBe(false);

  await phone.vizez.addContact('Omar', '+13035550111', '');
  await eventually(() => expect(phones.lists()[1]).toContain('+13035550111'));
  await pause();

  simulatedPhone.contactsPermission = 'denied';
  returnToApp();
  await eventually(() => expect(phone.vizez.screeningContactsEnabled).toBe(false));
  await pause();
  // Entries 0 and 1 are the first upload and the one with Omar. What remains must be exactly one
  // empty list, so the withdrawal is neither left out nor repeated.
  expect(phones.lists().slice(2)).toEqual([[]]);
  expect(await phones.turn('/screening', {})).toEqual({});
  // Omar was added through the app and does not hang on the device's permission; Farid is known
  // from the address book alone and leaves with it.
  expect(names(phone)).toContain('Omar');
  expect(names(phone)).not.toContain('Farid Haddad');
});

test('access taken away while the app was closed: no saved number leaves at the next start', async () => {
  const before = await sharing();
  simulatedPhone.background();
  await pause();
  before.close();
  // Set between closing and foreground, so that no running app sees the change and the next one
  // meets it at its start.
  simulatedPhone.contactsPermission = 'denied';
  simulatedPhone.foreground();

  const phone = await phones.open();
  await eventually(() => expect(phone.vizez.screeningContactsEnabled).toBe(false));
  // Had the new start first sent the numbers it had saved, a filled list would stand before the
  // empty one here.
  expect(phones.lists().slice(1)).toEqual([[]]);
  expect(phone.vizez).toMatchObject({ screeningSyncError: null, contactSharingPrompt: false });
});

test('an import that finds access blocked withdraws the list', async () => {
  const phone = await sharing();
  simulatedPhone.contactsPermission = 'blocked';
  returnToApp();
  // The import resolves even though access is blocked; the reason is shown in `error` and not
  // thrown.
  await phone.vizez.importContacts();

  await eventually(() =>
    expect(phone.vizez).toMatchObject({
      screeningContactsEnabled: false,
      error: 'Allow contacts access in system settings.',
    }),
  );
  expect(phones.lists().slice(1)).toEqual([[]]);
});

test('narrowed access shares only the contacts that may still be seen', async () => {
  await sharing();
  simulatedPhone.contactsPermission = 'limited';
  returnToApp();
  await eventually(() => {
    // The last list could be the first upload as well, which may hold this number too. Asking for
    // more than one makes sure that the list sent after the narrowing is meant.
    expect(phones.lists().length).toBeGreaterThan(1);
    expect(phones.lists().at(-1)).toContain('+14155550111');
  });
  // Covers each list after the first, so a passing upload with the old, wider selection would fail
  // the test as well.
  expect(phones.lists().slice(1).flat()).not.toContain(farid);
});

test('after a turn-off that failed, nothing new is sent until the retry removes the list', async () => {
  const phone = await sharing();
  // Answers one request with 503; the second turn-off further down gets through without the fault
  // being lifted.
  await phones.fault({ path, status: 503, body: { error: 'Try later.' } });
  await expect(phone.vizez.setScreeningContacts(false)).rejects.toThrow('Try later.');
  // A changed address book would normally cause an upload. With the turn-off still unsettled, Nia
  // may show by name, but her number must stay here.
  addToAddressBook();
  await phone.vizez.importContacts();
  returnToApp();
  await eventually(() => expect(names(phone)).toContain('Nia'));
  await pause();
  // Sharing still shows as enabled because the service has not confirmed the removal. The failed
  // direction is false since it was turning off that failed; a failed upload gives true.
  expect(phone.vizez).toMatchObject({
    screeningContactsEnabled: true,
    screeningSyncError: 'Try later.',
    screeningFailedDirection: false,
  });

  await phone.vizez.setScreeningContacts(false);
  await eventually(() => expect(phone.vizez.screeningContactsEnabled).toBe(false));
  // The refused withdrawal is counted too: the first empty list is the failed attempt, the second
  // the retry. No list with Nia's number stands between or after them.
  expect(phones.lists().slice(1)).toEqual([[], []]);
});

test('a sign-out that fails leaves what is shared as it was', async () => {
  const phone = await sharing();
  // Keeps the withdrawal on its way long enough for a call to come in after calling has been
  // unregistered but before the sign-out is through.
  await phones.fault({ path, delayMs: 200 });
  const signingOut = phone.vizez.signOut();
  await eventually(() => expect(simulatedPhone.voiceState().registered).toBe(false));
  // This call is what makes the sign-out fail, at a time when the list has already been withdrawn.
  simulatedPhone.ring({ sid: 'late' });
  await expect(signingOut).rejects.toThrow('End your current call before signing out.');
  simulatedPhone.drop();
  await eventually(() => expect(phones.lists()).toHaveLength(3));
  const { numbers } = phone.vizez.screeningCoverage;
  // Shared, withdrawn for the sign-out, then shared again with the same numbers once the sign-out
  // has failed.
  expect(phones.lists()).toEqual([numbers, [], numbers]);
  await eventually(() =>
    expect(phone.vizez).toMatchObject({ screeningContactsEnabled: true, screeningSyncError: null }),
  );
});

test('a sign-out that the service refuses leaves it so too, though the account was put away', async () => {
  const phone = await sharing();
  await phones.fault({ path: '/api/auth/sign-out', status: 503, delayMs: 200 });
  const signingOut = phone.vizez.signOut();
  // The second list is the withdrawal. Closing before it was sent would leave nothing to put back.
  await eventually(() => expect(phones.lists()).toHaveLength(2));
  phone.close();
  // The sign-out that was begun still runs to its end in the closed phone, and its caller gets the
  // refusal.
  await expect(signingOut).rejects.toMatchObject({ status: 503 });
  const back = await phones.open();
  await eventually(() => expect(back.vizez.screeningContactsEnabled).toBe(true));
  expect(phones.lists().at(-1)).toEqual(back.vizez.screeningCoverage.numbers);
});

test('an app that was closed while it signed out shares again, if its owner is still signed in', async () => {
  const phone = await sharing();
  // The app that was closed hears no answer.
  await phones.fault({ path: '/api/auth/sign-out', status: 503, delayMs: 3000 });
  // Nobody waits for this sign-out, so its rejection is caught here; otherwise it would surface as
  // an unhandled one.
  void phone.vizez.signOut().catch(() => {});
  // The app must be closed while the request is under way, hence the wait until the service has
  // received it.
  await eventually(() => expect(phones.times('/api/auth/sign-out')).toBe(1));
  phone.close();
  const back = await phones.open();
  // The limit of 2000 ms is below the fault's 3000 ms, so the sharing has to come back before the
  // refusal is answered.
  await eventually(() => expect(back.vizez.screeningContactsEnabled).toBe(true), 2000);
  const { numbers } = back.vizez.screeningCoverage;
  expect(phones.lists()).toEqual([numbers, [], numbers]);

  // What the owner says after that holds.
  await back.vizez.setScreeningContacts(false);
  back.close();
  // A further start must not put the list back once more: the owner's turn-off is newer than the
  // broken sign-out.
  const later = await phones.open();
  await pause();
  expect(later.vizez.screeningContactsEnabled).toBe(false);
});

test('turning off while the permission prompt is up ends the sharing that was begun', async () => {
  const phone = await phones.open();
  // Not awaited, so that the turn-off below overtakes it. The share then ends as skipped, and the
  // one list sent is the empty one of the turn-off.
  const share = phone.vizez.setScreeningContacts(true);
  await phone.vizez.setScreeningContacts(false);
  expect(await share).toEqual({ _tag: 'Skipped' });
  await pause();
  expect(phones.lists()).toEqual([[]]);
});

test('a share whose account has left by the time access is granted sends nothing', async () => {
  const phone = await phones.open();
  const share = phone.vizez.shareContactNumbers();
  // Closed in the same turn in which the share began, so the share finds its account gone when it
  // goes on after the permission.
  phone.close();
  expect(await share).toEqual({ _tag: 'Skipped' });
  expect(phones.lists()).toEqual([]);
});

test('a share whose answer was lost has come through all the same', async () => {
  const phone = await phones.open();
  // The service handles the request and only its answer is lost, so the share must find out that
  // the list has arrived instead of reporting a failure.
  await phones.fault({ path, lose: 'after' });
  expect(await phone.vizez.shareContactNumbers()).toMatchObject({ _tag: 'Acknowledged' });
  expect(phone.vizez.screeningSyncError).toBeNull();
});

test('a refused prompt leaves the question open; dismissing it holds after a restart', async () => {
  const phone = await phones.open();
  simulatedPhone.promptAnswer = 'refuse';
  await expect(phone.vizez.shareContactNumbers()).rejects.toBeInstanceOf(
    phones.app.ContactsAccessFailure,
  );
  await pause();
  expect(phone.vizez.contactSharingPrompt).toBe(true);

  phone.vizez.dismissContactSharingPrompt();
  // Gives the answer time to be saved before the phone closes.
  await pause();
  phone.close();
  expect((await phones.open()).vizez.contactSharingPrompt).toBe(false);
  expect(phones.lists()).toEqual([]);
});

test.each([
  ['granted', true],
  ['undetermined', false],
] as const)(
  '"Not now" keeps the numbers here; names are read with access %s: %s',
  async (access, read) => {
    simulatedPhone.contactsPermission = access;
    const phone = await phones.open();
    phone.vizez.dismissContactSharingPrompt();
    // Without access there is no name to wait for, so that row can only let time pass and then
    // check that nothing was read.
    await (read ? eventually(() => expect(names(phone)).toContain('Farid Haddad')) : pause());
    await pause();
    expect(phone.vizez.names.of(farid)?.name).toBe(read ? 'Farid Haddad' : undefined);
    // Still 'undetermined' in the second row: the dismissal has not asked for access by itself.
    expect(simulatedPhone.contactsPermission).toBe(access);
    expect(phones.lists()).toEqual([]);
  },
);

test('names are read at the next start when the app ended upon "Not now"', async () => {
  simulatedPhone.contactsPermission = 'granted';
  const phone = await phones.open();
  phone.vizez.dismissContactSharingPrompt();
  // Follows the answer without a pause, so the read that it starts cannot finish here and has to
  // be made up for at the next start.
  phone.close();
  const next = await phones.open();
  await eventually(() => expect(next.vizez.names.of(farid)?.name).toBe('Farid Haddad'));
  expect(phones.lists()).toEqual([]);
});

test('an import whose upload fails keeps the contacts and says that screening is behind', async () => {
  const phone = await sharing();
  addToAddressBook();
  // Two refusals, so that a second attempt after the first one fails as well and the message
  // stays.
  await phones.fault({ path, status: 503, body: { error: 'Try later.' }, times: 2 });
  // Resolves despite the failed upload: the contacts are kept, and only the screening is reported
  // as behind.
  await phone.vizez.importContacts();
  await eventually(() =>
    expect(phone.vizez).toMatchObject({
      error: 'Contacts imported, but caller screening needs an update: Try later.',
      contactsStatus: expect.stringMatching(/imported\. Caller screening needs an update\.$/),
      screeningFailedDirection: true,
    }),
  );

  phones.begin();
  await phone.vizez.importContacts();
  await eventually(() =>
    expect(phone.vizez).toMatchObject({
      error: null,
      screeningSyncError: null,
      contactsStatus: expect.stringMatching(/Caller screening updated\.$/),
    }),
  );
  // The number that could not be sent before is in the last list, so the second import has caught
  // up.
  expect(phones.lists().at(-1)).toContain(newcomer);
});
