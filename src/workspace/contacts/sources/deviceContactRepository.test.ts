/*
 * Runs the device contact store over in-memory storage with a scripted phone: the tests import
 * lists of contacts and check the people that the saved document then yields. The open helper
 * builds a store with storage of its own, predictable ids and a fixed clock. It logs the narrowing
 * and purge callbacks in told, which separates what had to leave the screen from what the document
 * forgot.
 */
import { projectContactSourceCache, type ContactsPermission } from '@/data';
import type { NativeContact, NativeContactRead } from '@/native';
import { deviceContact } from '@/platform/simulated/addressBook';
import { createMemoryStorage } from '../../../domain/contacts/identity/repository/contactSourceRepository.fixture';
import { createDeviceContactRepository } from './deviceContactRepository';

const ann = deviceContact(1, 'Ann Lee', { mobile: '+12025550119', work: '+12025550120' });
/**
 * Shares a name and the work number with ann but comes from another account; the two are linked
 * into one person.
 */
const annAtWork = deviceContact(2, 'Ann Lee', { work: '+12025550120' }, { account: 'work' });
const ben = deviceContact(3, 'Ben Fox', { home: '+12025550164' });

function open(deviceId = 'phone') {
  let ids = 0;
  const memory = createMemoryStorage();
  const store = createDeviceContactRepository({
    ownerId: 'maya',
    storage: memory.storage,
    deviceId,
    platform: 'android',
    newId: () => `id-${(ids += 1)}`,
    now: () => 1000,
    countries: () => ['US', 'GB'],
    readReviews: async () => [],
  });
  const told: string[] = [];
  const people = async () => projectContactSourceCache(await store.repository.read());
  // Extra fields override the result of the read; fails makes it reject, and now is what the phone
  // answers when asked for its permission afterwards.
  type Read = Partial<NativeContactRead> & { fails?: true; now?: ContactsPermission };
  return {
    store,
    memory,
    told,
    people,
    names: async () => (await people()).deviceContacts.map(({ name }) => name).sort(),
    import: (permission: ContactsPermission, contacts: NativeContact[], read: Read = {}) =>
      store.import(permission, {
        read: async () => {
          if (read.fails) throw new Error('The read failed.');
          const same = permission === 'limited' ? permission : 'granted';
          return { contacts, permission: same, truncated: false, ...read };
        },
        permission: async () => read.now ?? permission,
        current: () => true,
        narrowing: () => told.push('narrowing'),
        visibility() {},
        purge: () => told.push('purge'),
      }),
  };
}

test('an import pairs labels with numbers, and a later one forgets who has left', async () => {
  const it = open();
  await it.import('granted', [ann, ben]);
  expect((await it.people()).deviceContacts).toContainEqual(
    expect.objectContaining({
      id: 'android:1',
      vizezLabels: [
        { number: '+12025550119', label: 'mobile' },
        { number: '+12025550120', label: 'work' },
      ],
    }),
  );
  // A truncated read can't prove that Ben is gone, so he stays; the next, complete one removes
  // him.
  await it.import('granted', [ann], { truncated: true });
  expect(await it.names()).toEqual(['Ann Lee', 'Ben Fox']);
  await it.import('granted', [ann]);
  expect(await it.names()).toEqual(['Ann Lee']);
});

test('a contact of no account comes in with the others', async () => {
  const it = open();
  const source = { accountLabel: '', accountId: '', recordId: '' };
  await it.import('granted', [{ ...ann, source }, ben]);
  expect(await it.names()).toEqual(['Ann Lee', 'Ben Fox']);
});

test('a national number is stored so that whoever has it elsewhere is one person', async () => {
  const it = open();
  // Read as a US number this is +12025550119, which ann has too, so the two become one person.
  // Eve's number is on no other contact and stays as written.
  const annToo = deviceContact(4, 'ann lee', { home: '(202) 555-0119' }, { account: 'work' });
  const eve = deviceContact(5, 'Eve Hill', { mobile: '07911 123456' });
  await it.import('granted', [ann, annToo, eve]);
  expect(await it.names()).toEqual(['Ann Lee', 'Eve Hill']);
  const { deviceContacts } = await it.people();
  expect(deviceContacts.find(({ name }) => name === 'Eve Hill')?.vizezNumber).toBe('07911 123456');
});

const allow = 'Allow contacts access in system settings.';
const changed = 'Contacts access changed. Import contacts again.';

// The columns are the permission at the start, what the read does, the error's text, and whether
// the contacts go. A failed read keeps its own error even when access turns out to be denied, yet
// the contacts are purged.
test.each([
  ['denied', {}, allow, true],
  ['blocked', {}, allow, true],
  ['unavailable', {}, 'Device contacts are unavailable.', false],
  ['granted', { fails: true }, 'The read failed.', false],
  ['granted', { fails: true, now: 'denied' }, 'The read failed.', true],
  ['granted', { truncated: true, now: 'restricted' }, allow, true],
  ['granted', { permission: 'denied' }, changed, true],
] as const)('begun as %s and read as %j, it fails with "%s"', async (begun, read, text, purged) => {
  const it = open();
  await it.import('granted', [ann]);
  await expect(it.import(begun, [ben], read)).rejects.toThrow(text);
  expect(it.told).toEqual(purged ? ['purge'] : []);
  expect(await it.names()).toEqual(purged ? [] : ['Ann Lee']);
  expect(it.memory.value?.includes('+12025550119')).toBe(!purged);
});

test('the contacts are purged even when the revocation can not be written', async () => {
  const it = open();
  await it.import('granted', [ann]);
  // The first import has already opened the store, so the closed repository is first felt in the
  // revocation. Its error replaces the refusal of access, and the purge still runs.
  it.store.repository.close();
  await expect(it.import('denied', [])).rejects.toThrow('could not be saved');
  expect(it.told).toEqual(['purge']);
});

test('access that narrows hides the rest; access that widens during a read commits nothing', async () => {
  const it = open();
  await it.import('granted', [ann, ben]);
  await it.import('limited', [ben]);
  await it.import('limited', [ben]);
  // Only the step from granted to limited counts as narrowing; the second limited import finds
  // limited already recorded.
  expect(it.told).toEqual(['narrowing']);

  await expect(it.import('limited', [ann, ben], { permission: 'granted' })).rejects.toThrow(
    changed,
  );
  // The wider permission is recorded before the import fails, but Ann, who was in that read, is
  // not taken in.
  expect((await it.store.repository.read()).connections).toMatchObject([{ permission: 'granted' }]);
  expect(await it.names()).toEqual(['Ben Fox']);
});

test('a second import joins the first, and none runs before the device is known', async () => {
  const it = open();
  // The second call gets the promise that is already running, so its denied permission is not
  // looked at.
  const [first, second] = await Promise.all([it.import('granted', [ann]), it.import('denied', [])]);
  expect(second).toBe(first);
  await expect(open('').import('granted', [ann])).rejects.toThrow('still opening');
});

test('a source is separated once, and linked again under the id of whoever holds it then', async () => {
  const it = open();
  await it.import('granted', [ann, annAtWork]);
  const [linked] = (await it.people()).linkedSources;
  const request = {
    _tag: 'Source',
    contactId: 'android:1',
    sourceId: linked!.sources[1]!.id,
  } as const;
  // Equal requests that overlap share one command. Once it is through, the same request runs anew
  // and fails, because android:1 no longer holds that source.
  const [one, other] = await Promise.all([it.store.separate(request), it.store.separate(request)]);
  expect(other).toBe(one);
  expect(await it.names()).toEqual(['Ann Lee', 'Ann Lee']);
  await expect(it.store.separate(request)).rejects.toThrow('This contact changed. Open it again.');
  expect(
    await it.store.separate({ _tag: 'Pair', contactIds: ['android:1', 'gone'] }),
  ).toBeUndefined();

  const [separation] = (await it.people()).separatedSources;
  // Linked again, the sources belong to android:1, so the answer names that person though
  // android:2 was passed.
  expect(await it.store.allowLinking({ ...separation!, contactId: 'android:2' })).toMatchObject({
    contactId: 'android:1',
    status: 'Applied',
  });
});
