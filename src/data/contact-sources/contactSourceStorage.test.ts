/*
 * Runs a contact source repository on a device fixture and checks what ends up in the stored
 * document, in the saved contact lists and in the quarantine. Each test starts from `opened`,
 * which opens a phone connection but imports nothing, so a test decides when the address book
 * arrives. Some tests read the lists back through another launch, and others project a document
 * that the repository returned. Order matters throughout, because the lists depend on what the
 * document knew at the time of each write.
 */
import { type ContactSourceDocument, createContactSourceRepository, dayMs } from '@/domain';
import {
  entry,
  failure,
  googleContact,
  importContacts,
  openPhone,
} from '@/domain/contacts/identity/repository/contactSourceRepository.fixture';
import { createDevice, nothingLocal } from '../saved/device.fixture';
import { projectContactSourceCache } from './projectContactSourceCache';

const ann = { displayName: 'Ann Lee', phones: ['+12025550123'], emails: ['ann@example.com'] };
const listed = { id: 'android:old', name: 'From before', detail: '', source: 'Phone' };

async function opened() {
  const device = await createDevice();
  const { store, handle } = await device.launch();
  const storage = store.contactSources('maya');
  // Ids come from a counter, `id-1`, `id-2` and so on, so a run gives the same ids each time.
  let ids = 0;
  const newId = () => `id-${(ids += 1)}`;
  const repository = createContactSourceRepository({
    ownerId: 'owner',
    storage,
    now: Date.now,
    newId,
    countries: () => ['US'],
  });
  const connection = await openPhone(repository);
  // Ann carries a usable label and a blank one for the same number, and the projection is expected
  // to keep only `Home`. Bob has no phone number, so his detail has to fall back to his email
  // address.
  const book = [
    entry(connection, 'ann', {
      ...ann,
      vizezLabels: [
        { number: '+12025550123', label: 'Home' },
        { number: '+12025550123', label: ' ' },
      ],
    }),
    entry(connection, 'bob', { emails: ['bob@example.com'], organization: 'Bakery' }),
  ];
  return {
    ...device,
    store,
    storage,
    repository,
    connection,
    importBook: () => importContacts(repository, connection, book),
    // Writes the list as a caller without knowledge of the document would, with one contact that
    // no source accounts for. Whether that contact survives shows whether the document has taken
    // over the lists.
    list: () => handle.write({ ...nothingLocal, deviceContacts: [listed] }),
    // Launches again, so the names come from what was saved and not from the state of the first
    // launch.
    savedNames: async () =>
      (await device.launch()).saved?.deviceContacts.map(({ name }) => name).toSorted(),
    // Replaces the stored text whatever it was, without checking that the new text is a document.
    overwrite: (value: string) => storage.modify(() => ({ value, result: undefined })),
    quarantined: () =>
      device.column('SELECT length(value) FROM contact_source_quarantine ORDER BY rowid'),
  };
}

/**
 * Sorted by name, so that the expectations do not depend on the order in which people are
 * projected.
 */
const shown = (document: ContactSourceDocument) =>
  projectContactSourceCache(document).deviceContacts.toSorted((a, b) =>
    a.name.localeCompare(b.name),
  );

test('the saved lists follow the document as far as it knows the contacts', async () => {
  const { repository, list, importBook, savedNames } = await opened();
  await list();
  expect(await savedNames()).toEqual(['From before']);
  // A cloud sync alone says nothing of the phone's address book, so the older contact stays beside
  // `carl`.
  await repository.replaceCloudSources([googleContact('carl')], [], 1);
  expect(await savedNames()).toEqual(['carl', 'From before'].toSorted());
  await importBook();
  // The old contact is handed in once more after the import. It must not come back, since the
  // document now has a device baseline and its projection replaces the given list.
  await list();
  expect(await savedNames()).toEqual(['Ann Lee', 'bob', 'carl']);
});

// The Google source and the phone's Ann share a number and an email address, so they become one
// contact with the id and account label of the Google source. The label `Home` still comes from
// the phone.
test('a person is one contact, named by the first of their usable sources', async () => {
  const { repository, importBook } = await opened();
  await importBook();
  const phones = ['+12025550123', '+12025550124'];
  const google = googleContact('ann', { ...ann, phones, relationship: 'Sister' });
  const document = await repository.replaceCloudSources([google], [], 1);
  const device = { hasDeviceSource: true, assistantPreferenceScope: 'device' };
  expect(shown(document)).toStrictEqual([
    {
      id: google.source.id,
      name: 'Ann Lee',
      detail: '+12025550123',
      vizezNumber: '+12025550123',
      vizezNumbers: ['+12025550123', '+12025550124'],
      source: 'ann@example.com',
      books: ['ann@example.com', 'Phone'],
      ...device,
      relationship: 'Sister',
      vizezLabels: [{ number: '+12025550123', label: 'Home' }],
    },
    {
      id: 'android:bob',
      name: 'bob',
      detail: 'bob@example.com',
      source: 'Phone',
      ...device,
      organization: 'Bakery',
    },
  ]);
  const { sourceContacts } = projectContactSourceCache(document);
  expect(sourceContacts.find(({ id }) => id === google.source.id)?.sources).toMatchObject([
    { provider: 'google', accountId: 'google', externalId: 'ann' },
    { provider: 'device', accountId: 'account', externalId: 'ann' },
  ]);

  // One millisecond past the day for which cloud sources count. Only the phone's Ann is left, with
  // her single number, and without source labels the account is shown as `Device contacts`. The
  // copy is a new object, so the projection remembered for `document` is not reused.
  const stale = { ...document, cloudSyncedAt: Date.now() - dayMs - 1, sourceLabels: [] };
  expect(shown(stale)[0]).toMatchObject({
    id: 'android:ann',
    source: 'Device contacts',
    vizezNumbers: ann.phones,
  });
  // An empty list of visible sources hides every device source, unlike a missing list, which hides
  // none. Bob disappears, and Ann remains through Google alone.
  const connections = document.connections.map((one) => ({ ...one, visibleSourceIds: [] }));
  expect(shown({ ...document, connections })).toMatchObject([
    { id: google.source.id, hasDeviceSource: false },
  ]);
});

test('a separation names the contacts on its two sides', async () => {
  const { repository, importBook } = await opened();
  // One source id for each side, in the order of the import: Ann on the left, Bob on the right.
  const [left, right] = (await importBook()).identity.sources.map(({ id }) => [id]);
  const { document } = await repository.command({ _tag: 'Separate', left: left!, right: right! });
  expect(projectContactSourceCache(document)).toMatchObject({
    blockedReviews: [{ left: ['android:ann'], right: ['android:bob'] }],
    separatedSources: [
      {
        expectedRevision: document.identity.revision,
        contactIds: ['android:ann', 'android:bob'],
        left: [{ name: 'Ann Lee', label: 'Phone' }],
      },
    ],
  });
});

test('an unreadable document is put aside, and nothing is listed until the next import', async () => {
  const { storage, repository, overwrite, list, importBook, savedNames, quarantined } =
    await opened();
  await importBook();
  // The text has 13 characters, the length expected in the quarantine below. Writing it leaves the
  // saved lists alone; the read that follows puts it aside and asks for a refresh.
  await overwrite('{"version":2}');
  expect(await storage.read()).toEqual({ value: null, needsRefresh: true });
  // With no document but a refresh due, the given contact is dropped and both lists are written
  // empty.
  await list();
  expect([await savedNames(), await quarantined()]).toEqual([[], [13]]);

  const connection = await openPhone(repository);
  await importContacts(repository, connection, [entry(connection, 'dora')]);
  expect([(await storage.read()).needsRefresh, await savedNames()]).toEqual([false, ['dora']]);
  // Revoking the connection takes `dora` off the list and also empties the quarantine, which the
  // import before it had left in place.
  await repository.revokeDevice(connection.id);
  expect([await savedNames(), await quarantined()]).toEqual([[], []]);
});

// In bytes the four texts are 1,000,000, 800,000, 2,097,154 and 600,000. The third is two bytes
// over 2 MiB by itself and is not kept. The newest and the second add up to 1,400,000, and the
// first would raise that to 2,400,000, over the limit of 2,097,152.
test('the quarantine keeps the newest 2 MiB for 30 days', async () => {
  const { database, storage, overwrite, quarantined } = await opened();
  // Each of these letters takes two bytes.
  for (const letters of [500_000, 400_000, 1_048_577, 300_000])
    await overwrite('é'.repeat(letters));
  // Each overwrite first reads the text before it and so puts that one aside; the last text needs
  // a read of its own.
  await storage.read();
  expect(await quarantined()).toEqual([400_000, 300_000]);
  // Moves the saved times back by 30 days instead of waiting. The next read then removes the rows.
  await database.run('UPDATE contact_source_quarantine SET saved_at = saved_at - ?', [30 * dayMs]);
  await storage.read();
  expect(await quarantined()).toEqual([]);
});

test('forgetting closes the storage, also in the middle of a change', async () => {
  const { store, storage, importBook } = await opened();
  await importBook();
  // The identity is forgotten while the change is being computed, after the first check for
  // closure. The changed text differs by a space, so it would be written if no check followed.
  const change = storage.modify(({ value }) => ({
    value: `${value} `,
    result: store.forget('maya'),
  }));
  await expect(change).rejects.toEqual(failure('Closed'));
  await expect(storage.read()).rejects.toEqual(failure('Closed'));
  // A storage opened after the forgetting works again and finds neither a document nor a refresh
  // mark.
  expect(await store.contactSources('maya').read()).toEqual({ value: null, needsRefresh: false });
});
