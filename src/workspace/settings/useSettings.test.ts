/*
 * Drives the settings actions on simulated phones and checks what the service stores as well as
 * what the phones show. Staged faults and muted streams bring about lost answers and missing
 * reads, while `phones.times` counts the requests made to a path. All tests share one set of
 * phones, which is reset after each.
 */
import type { SettingWriteFailure } from '@/data';
import type { ContactGroups } from '@/domain';
import { eventually, startPhones, type Phones } from '../phone.fixture';

const AVAILABILITY = '/v1/settings/owner-availability/compare-and-set';

let phones: Phones;
beforeAll(async () => {
  phones = await startPhones();
});
afterEach(async () => {
  // Two of the tests mute the streams and leave them so, hence this runs after every test.
  await phones.turn('/streams/mute', { muted: false });
  phones.reset();
});
afterAll(() => phones.close());

/**
 * Makes a request of its own, so the answer is the service's state and not what a phone happens to
 * show.
 */
const stored = async () => (await (await phones.elsewhere()).get('/v1/workspace')).body;

test('two phones change one document at once, and both changes survive', async () => {
  const [one, other] = [await phones.open(), await phones.open()];
  await Promise.all([
    one.vizez.updateOwnerAvailability((value) => ({ ...value, nameForCallers: 'Maya' })),
    other.vizez.updateOwnerAvailability((value) => ({ ...value, publicLine: 'Back at five.' })),
  ]);
  // Three requests for two changes: both phones start from the same revision, one is refused, and
  // its change runs again on the newer document. Each change spreads the value it is given, which
  // is why the other's field survives.
  expect(phones.times(AVAILABILITY)).toBe(3);
  const both = { nameForCallers: 'Maya', publicLine: 'Back at five.' };
  await eventually(() => {
    expect(one.vizez.ownerAvailability).toMatchObject(both);
    expect(other.vizez.ownerAvailability).toMatchObject(both);
  });
});

test('after a lost answer, trying again finishes without saving twice', async () => {
  const phone = await phones.open();
  const before = (await stored()).settingRevisions.ownerAvailability;
  await phones.fault({ path: AVAILABILITY, lose: 'after' });
  // Turns the rejection into a value. Had the save succeeded, `failure` would be undefined and the
  // check of its name would fail.
  const failure = await phone.vizez
    .updateOwnerAvailability((value) => ({ ...value, nameForCallers: 'M.' }))
    .catch((error: SettingWriteFailure) => error);
  expect(failure?.name).toBe('SettingWriteFailure');

  await failure?.retry();
  // Still one request after the retry, and the revision is up by one only, so the change was
  // stored a single time.
  expect(phones.times(AVAILABILITY)).toBe(1);
  expect((await stored()).settingRevisions.ownerAvailability).toBe(before + 1);
  await eventually(() => expect(phone.vizez.ownerAvailability.nameForCallers).toBe('M.'));
});

test('a group is saved although another has a rule that only a newer app knows', async () => {
  const phone = await phones.open();
  const fields = { contactGroups: { groups: { rule: { whenAway: 'voicemail' } } } };
  await phones.turn('/newer', { fields });
  await eventually(() =>
    expect(phone.vizez.contactGroups.groups[0]!.rule.whenAway).toBe('voicemail'),
  );
  // Used twice, for the staged receipt and for the save itself, so that the value in the answer
  // matches what the phone asked for.
  const change = ({ groups }: ContactGroups) => ({ groups: groups.slice(1) });
  const revision = (await stored()).settingRevisions.contactGroups + 1;
  const receipt = { value: change(phone.vizez.contactGroups), revision };
  const path = '/v1/settings/contact-groups/compare-and-set';
  await phones.fault({ path, status: 200, body: receipt });
  // No expect is needed after this: a save that failed would reject and fail the test.
  await phone.vizez.updateContactGroups(change);
  await phones.turn('/newer', { fields: {} });
});

test('a confirmed value shows although no read brings it, and the next save builds on it', async () => {
  const phone = await phones.open();
  await phones.turn('/streams/mute', { muted: true });
  // With the streams muted and these reads failing, a number can only show because the save's own
  // answer was applied.
  await phones.fault({ path: '/v1/sync', status: 500, times: 2 });
  for (const number of ['+12025550101', '+12025550102']) {
    await phone.vizez.updateCallerBlockList(({ numbers }) => ({ numbers: [...numbers, number] }));
    await eventually(() => expect(phone.vizez.callerBlockList.numbers).toContain(number));
  }
  // Two saves took two requests, so the second met no conflict: it was already built on the
  // revision that the first one brought.
  expect(phones.times('/v1/settings/caller-block-list/compare-and-set')).toBe(2);
});

test('a command that the service took succeeds although the read after it is lost', async () => {
  const phone = await phones.open();
  const number = '+12025550177';
  await phone.vizez.addContact('Ola', number);
  // The contact has to arrive before the reads are cut off, since its id is needed for the
  // language below.
  await eventually(() => expect(phone.vizez.contacts).toHaveLength(1));
  await phones.turn('/streams/mute', { muted: true });
  // The count is far above what the test needs, so each read that follows a command here is lost.
  // The commands must resolve all the same, or the awaits below would throw.
  await phones.fault({ path: '/v1/sync', lose: 'before', times: 1000 });
  const { vizez } = phone;
  const [line] = vizez.lines;
  await vizez.setDoNotDisturb(true);
  await vizez.renameLine(line!.id, 'Studio');
  await vizez.markConversationRead(line!.id, '+12025550119', []);
  await vizez.setContactLanguage(vizez.contacts[0]!.id, number, 'pl');
  // Asked of the service through another path than the failing one, because the phone itself gets
  // no read that could show these changes.
  expect(await stored()).toMatchObject({
    doNotDisturb: true,
    lines: [{ label: 'Studio' }],
    contactLanguagePreferences: [{ assistantLanguage: 'pl' }],
  });
});

test('the recording choice is asked for first, then the terms, and each only once', async () => {
  const phone = await phones.open();
  // A function, so that each check looks at the workspace as it is then. The first entry is the
  // recording choice, the second the terms.
  const due = () => [
    phone.workspace.recordingSetupVisible,
    phone.workspace.senderTermsSetupVisible,
  ];
  expect(due()).toEqual([true, false]);
  // While the account page is open neither is due; they wait and don't cover it.
  phone.actions.open('account');
  await eventually(() => expect(due()).toEqual([false, false]));
  phone.actions.close();

  // An empty choice changes no value but is saved all the same, which is what lifts the revision
  // above 0 and makes `callRecordingSaved` true.
  await phone.vizez.completeRecordingSetup({});
  await eventually(() => expect(due()).toEqual([false, true]));
  expect(phone.vizez.callRecordingSaved).toBe(true);
  await phone.vizez.acceptSenderTerms(phone.vizez.senderTerms!.version);
  await eventually(() => expect(phone.workspace.overlayOpen).toBe(false));
});

test('plain settings reach the service and come back', async () => {
  const phone = await phones.open();
  const assistantPersona = { voice: 'cedar', tone: 'calm', defaultLanguage: 'pl' } as const;
  const routingSettings = { assistantEnabled: false, alwaysAssist: false, triageEnabled: false };
  const assistantModelPolicy = { version: 1, default: { preset: 'economy' } } as const;
  await phone.vizez.setDoNotDisturb(true);
  await phone.vizez.updateAssistantPersona(assistantPersona);
  await phone.vizez.updateRoutingSettings(routingSettings);
  // This one goes by compare-and-set, whereas the three before it are plain commands followed by a
  // read. All four must end up in the same view.
  await phone.vizez.updateAssistantModelPolicy(assistantModelPolicy);
  await eventually(() =>
    expect(phone.vizez).toMatchObject({
      doNotDisturb: true,
      assistantPersona,
      routingSettings,
      assistantModelPolicy,
    }),
  );
  // The preview comes back as the answer itself. Parsing already ensures a string, so what is left
  // to check is that it isn't empty.
  expect((await phone.vizez.previewAssistantPersona(assistantPersona)).audioBase64).not.toBe('');
});

test("a contact's language needs a real number", async () => {
  const phone = await phones.open();
  // Looks the contact up at each call, because a read can replace the list and an object held from
  // before would not show the new language.
  const iris = () => phone.vizez.contacts.find(({ name }) => name === 'Iris');
  await phone.vizez.addContact('Iris', '+12025550166');
  await eventually(() => expect(iris()).toBeDefined());
  const { id } = iris()!;
  await expect(phone.vizez.setContactLanguage(id, '555', 'pl')).rejects.toThrow(
    'Add a valid phone number before setting a language.',
  );
  // The same number as the contact's, written with spaces: it is accepted in this form, while
  // '555' above is refused.
  await phone.vizez.setContactLanguage(id, '+1 202 555 0166', 'pl');
  await eventually(() => expect(iris()?.assistantLanguage).toBe('pl'));
});
