/*
 * Checks how the contacts of the service, Google and the device become one list, in which somebody
 * saved in several places shows once. A test sets up the simulated address book, imports, and
 * waits until names, duplicates or status settle; some then restart the phone to see what was
 * saved. Links and separations are followed to the service as well, through a second client. The
 * phones and `simulatedPhone` are shared, so each test ends with `startOver`.
 */
import { deviceContact } from '@/platform/simulated/addressBook';
import { simulatedPhone } from '@/platform/simulated/phone';
import { eventually, type OpenPhone } from '../phone.fixture';
import {
  names,
  pause,
  returnToApp,
  startContactPhones,
  type ContactPhones,
} from './contactPhones.fixture';

let phones: ContactPhones;
beforeAll(async () => void (phones = await startContactPhones()));
afterEach(() => phones.startOver());
afterAll(() => phones.close());

/**
 * Counts exact matches: 1 means the sources were joined, 2 that somebody shows twice, 0 that the
 * person is gone.
 */
const timesListed = (phone: OpenPhone, name: string) =>
  names(phone).filter((listed) => listed === name).length;
/**
 * Looks the pair up afresh on each call and gives undefined when there is none, so it can be
 * polled for a pair that appears or goes away.
 */
const pair = (phone: OpenPhone, part: string) =>
  phone.vizez.duplicates.find((duplicate) => duplicate.names.includes(part));

test('imported people show once, survive a restart, and stay the same list while nothing changes', async () => {
  const phone = await phones.open();
  await phone.vizez.importContacts();
  await eventually(() =>
    expect([timesListed(phone, 'Elena Moretti'), timesListed(phone, 'Amara Nwosu')]).toEqual([
      1, 1,
    ]),
  );
  await eventually(() => expect(phone.vizez.duplicates).toHaveLength(2));

  const { contacts, duplicates } = phone.vizez;
  returnToApp();
  await phone.vizez.importContacts();
  await pause();
  // `toBe` asks for the same object, not an equal one: an import that brings nothing new must not
  // replace the lists, or all that depends on them would be computed again.
  expect(phone.vizez.contacts).toBe(contacts);
  expect(phone.vizez.duplicates).toBe(duplicates);

  phone.close();
  // After a restart the list is built anew, so only its content can be compared.
  expect((await phones.open()).vizez.contacts).toEqual(contacts);
});

test('somebody whose number the phone has in national form stays one person with a name', async () => {
  // The number has no country code. The count of 1 below fails if it is not matched with the Tom
  // Okafor who is saved already.
  simulatedPhone.contacts = [deviceContact(1, 'Tom Okafor', { mobile: '(202) 555-0164' })];
  const phone = await phones.open();
  await phone.vizez.importContacts();
  // The status tells that the import has been through; before that, a single Tom Okafor would
  // prove nothing.
  await eventually(() => expect(phone.vizez.contactsStatus).toMatch(/^1 source/));
  await eventually(() => expect(timesListed(phone, 'Tom Okafor')).toBe(1));
});

test('somebody stays one person who comes from elsewhere after the import', async () => {
  simulatedPhone.contacts = [
    deviceContact(1, 'Kenji Watanabe', { mobile: '(415) 555-0176' }),
    deviceContact(2, 'Lena Hart', { mobile: '415 555 0179' }),
  ];
  const phone = await phones.open();
  await phone.vizez.importContacts();
  await eventually(() => expect(timesListed(phone, 'Lena Hart')).toBe(1));

  await phones.turn('/google/connect', {});
  const elsewhere = await phones.elsewhere();
  // The same person in the other form: the device holds '415 555 0179', the service now gets
  // '+14155550179'.
  await elsewhere.post('/v1/contacts', { name: 'Lena Hart', number: '+14155550179' });
  returnToApp();
  // Ingrid Holm comes with Google's contacts. Once she is listed, the counts that follow include
  // that source too.
  await eventually(() => expect(names(phone)).toContain('Ingrid Holm'));
  await eventually(() =>
    expect(['Kenji Watanabe', 'Lena Hart'].map((name) => timesListed(phone, name))).toEqual([1, 1]),
  );
});

test.each(['before', 'after'])(
  'whom Google has without a country is one person with the phone, connected %s the import',
  async (time) => {
    // Here it is the device that has the country code and Google that lacks it, the reverse of the
    // tests above.
    simulatedPhone.contacts = [deviceContact(1, 'Kenji Watanabe', { mobile: '+14155550176' })];
    if (time === 'before') await phones.turn('/google/connect', {});
    const phone = await phones.open();
    await phone.vizez.importContacts();
    // Both orders have to end alike, since the sources are joined whenever either of them changes,
    // not just during an import.
    if (time === 'after') await phones.turn('/google/connect', {});
    returnToApp();
    await eventually(() => expect(names(phone)).toContain('Ingrid Holm'));
    await eventually(() =>
      expect(['Kenji Watanabe', 'Elena Moretti'].map((name) => timesListed(phone, name))).toEqual([
        1, 1,
      ]),
    );
    await eventually(() => expect(pair(phone, 'Tommy O.')).toMatchObject({ kind: 'same_vizez' }));
  },
);

test('saved people show once while their store is not open, and when it can be read again', async () => {
  // Opened once and closed so that there are saved lists for the next start to show.
  (await phones.open()).close();
  simulatedPhone.storageFails = true;
  const phone = await phones.launch();
  await eventually(() => expect(phone.vizez.error).toMatch('Contacts could not be opened'));
  // The workspace itself gets fresh data although the contacts could not be opened; the count is
  // taken after that, when both saved and new lists could have been mixed up.
  await eventually(() => expect(phone.vizez.hydrationState).toBe('fresh'));
  await pause();
  expect(timesListed(phone, 'Elena Moretti')).toBe(1);
  simulatedPhone.storageFails = false;
  // The return is what makes the app try the store again.
  returnToApp();
  await eventually(() => expect(timesListed(phone, 'Elena Moretti')).toBe(1));
});

test.each([
  ['that is not due', 'granted'],
  ['from before access was granted', 'denied'],
] as const)('an import still happens when it meets a read %s', async (_read, permission) => {
  const phone = await phones.open();
  await phone.vizez.importContacts();
  // Cut to three, so that the status '3 source' can be told from that of the import above.
  simulatedPhone.contacts = simulatedPhone.contacts.slice(0, 3);
  simulatedPhone.contactsPermission = permission;

  // The read that the return starts is held where it asks whether it is due.
  const { workspaceCacheStore } = await import('@/data');
  // Taken before the spy is set. The mock calls this one after its delay; calling the store's own
  // `getItem` there would end in the mock again.
  const { getItem } = workspaceCacheStore;
  const slow = jest
    .spyOn(workspaceCacheStore, 'getItem')
    .mockImplementation((key) => pause(300).then(() => getItem(key)));
  returnToApp();
  // Only now is the automatic read known to be held, so the import that follows meets it midway
  // and must neither be dropped nor take over its outcome.
  await eventually(() => expect(slow).toHaveBeenCalled());
  await phone.vizez.importContacts();
  slow.mockRestore();
  await eventually(() => expect(phone.vizez.contactsStatus).toMatch(/^3 source/), 2000);
  expect(phone.vizez.error).toBeNull();
});

test('a duplicate pair is marked as different people, and the mark is undone', async () => {
  const phone = await phones.open();
  await phone.vizez.importContacts();
  await eventually(() => expect(pair(phone, 'Benjamin')).toBeDefined());
  // The ids differ from run to run, so they are split off, and the comparison is made with the
  // rest.
  const { contactIds, ...told } = pair(phone, 'Benjamin')!;
  expect(told).toMatchObject({ kind: 'same_vizez', reason: 'same phone: +14155550111' });

  const undo = await phone.vizez.separateContactSources({ _tag: 'Pair', contactIds });
  await eventually(() => expect(pair(phone, 'Benjamin')).toBeUndefined());
  await undo();
  await eventually(() => expect(pair(phone, 'Benjamin')).toBeDefined());
});

test('whom the owner has marked as different people are named so, also after a restart', async () => {
  const number = '+12025550183';
  simulatedPhone.contacts = [
    deviceContact(1, 'Otto', { mobile: '(202) 555-0183' }),
    deviceContact(2, 'Otto Brandt', { mobile: '(202) 555-0183' }, { account: 'work' }),
  ];
  const phone = await phones.open();
  // Asks by the international number while both contacts have the national form, so the lookup
  // depends on the country being worked out.
  const expectNamed = (open: OpenPhone, name: string) =>
    eventually(() => expect(open.vizez.names.of(number)?.name).toBe(name));
  await phone.vizez.importContacts();
  await eventually(() => expect(pair(phone, 'Otto')).toBeDefined());
  await expectNamed(phone, 'Otto Brandt');

  const { contactIds } = pair(phone, 'Otto')!;
  const undo = await phone.vizez.separateContactSources({ _tag: 'Pair', contactIds });
  // One number, two entries: taken as one person they go by 'Otto Brandt', as different people
  // both names are given. Undoing the mark brings the single name back.
  await expectNamed(phone, 'Otto, Otto Brandt');
  await undo();
  await expectNamed(phone, 'Otto Brandt');
  // Marked again, because the mark was just undone and the restart has to find it saved.
  await phone.vizez.separateContactSources({ _tag: 'Pair', contactIds });
  await expectNamed(phone, 'Otto, Otto Brandt');
  phone.close();
  await expectNamed(await phones.open(), 'Otto, Otto Brandt');
});

test('cloud sources separated offline reach the service later, and can be linked again', async () => {
  await phones.turn('/google/connect', {});
  const phone = await phones.open();
  // A function, as the links are replaced with each change; a value kept from before would hide
  // that the link has gone.
  const linked = () =>
    phone.vizez.contactSourceLinks.find(({ sources }) => sources[0]?.name.includes('Elena'));
  await eventually(() => expect(linked()).toBeDefined());
  const elena = linked()!;
  const elsewhere = await phones.elsewhere();
  const atService = async () => (await elsewhere.get('/v1/google/contacts')).body.separations;

  // The request is lost before the service gets it, so the separation holds on the phone while the
  // service knows nothing of it.
  await phones.fault({ path: '/v1/google/contacts/decisions', lose: 'before' });
  const { contactId, sources } = elena;
  await phone.vizez.separateContactSources({ _tag: 'Source', contactId, sourceId: sources[1]!.id });
  returnToApp();
  await eventually(() => expect(phone.vizez.contactsStatus).toContain('split sync is pending'));
  // Two entries here and no separation there: the owner sees the result without waiting for the
  // service.
  expect([timesListed(phone, 'Elena Moretti'), await atService()]).toEqual([2, []]);

  returnToApp();
  // The next return sends what was pending, without the owner doing anything again.
  await eventually(async () => expect(await atService()).toMatchObject([{ cleared: false }]));
  await eventually(() => expect(phone.vizez.contactsStatus).toBe(''));
  const [separation, ...more] = phone.vizez.contactSourceSeparations;
  expect(more).toEqual([]);

  await phone.vizez.allowContactLinking({ ...separation!, contactId });
  returnToApp();
  // The separation is not deleted at the service but marked as cleared, so the list still has one
  // entry.
  await eventually(async () => expect(await atService()).toMatchObject([{ cleared: true }]));
  await pause();
  expect(timesListed(phone, 'Elena Moretti')).toBe(1);
});

test("when access is withdrawn the device's people leave at once, and the cloud's stay", async () => {
  const phone = await phones.open();
  await phone.vizez.importContacts();
  // With Google's reads failing throughout, the device's people have to leave without the help of
  // a fresh answer from there.
  await phones.fault({ path: '/v1/google/contacts', lose: 'before', times: 100 });
  await eventually(() => expect(phone.vizez.contactsStatus).toMatch('imported'));
  simulatedPhone.contactsPermission = 'denied';
  returnToApp();
  await eventually(() => expect(phone.vizez.contactsStatus).toBe(''));
  await phone.vizez.refresh();
  // The import asks for access again. Refused, it must not bring back the people who have just
  // left.
  simulatedPhone.promptAnswer = 'refuse';
  await phone.vizez.importContacts();
  await pause();

  expect(names(phone)).toContain('Tom Okafor');
  expect(phone.vizez.contacts.filter(({ hasDeviceSource }) => hasDeviceSource)).toEqual([]);
  // Searches the whole structure as text, since a name could linger in a nested source even when
  // the contact itself is gone.
  expect(JSON.stringify([phone.vizez.contactSourceLinks, phone.vizez.duplicates])).not.toMatch(
    /Amara|Carter/,
  );
});

test('a contact whose number is saved without its country can have a language', async () => {
  // Britain, where one of the lines is, has such a number too.
  simulatedPhone.contacts = [deviceContact(1, 'Dr. Hana Sato', { work: '(773) 555-0163' })];
  const phone = await phones.open();
  await phone.vizez.importContacts();
  const hana = () => phone.vizez.contacts.find(({ name }) => name === 'Dr. Hana Sato');
  // The number stays as it was written, because more than one country could be meant. The language
  // is then set with exactly this text, not with an international form.
  await eventually(() => expect(hana()?.vizezNumber).toBe('(773) 555-0163'));
  await phone.vizez.setContactLanguage(hana()!.id, hana()!.vizezNumber!, 'pl');
  await eventually(() => expect(hana()?.assistantLanguage).toBe('pl'));
});
