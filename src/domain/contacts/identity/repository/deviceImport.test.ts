/*
 * Runs device imports through the repository against a storage in memory, and looks at both the
 * returned documents and the stored text. The cases cover what complete, broken-off and limited
 * reads do to sources, checkpoints and visible IDs, and which input is refused. An import takes
 * two steps: `beginDevice` writes the connection's new state and gives a token, then
 * `commitDevice` uses it to bring in the snapshot.
 */
import {
  createMemoryStorage,
  entry,
  failure,
  importContacts,
  openPhone,
  openRepository,
  phone,
} from './contactSourceRepository.fixture';

async function opened() {
  const memory = createMemoryStorage();
  const clock = openRepository(memory);
  const connection = await openPhone(clock.repository);
  return { memory, clock, repository: clock.repository, connection };
}

test('a whole read removes what is missing, a broken-off one doesn’t', async () => {
  const { repository, connection } = await opened();
  const [ann, bob, carl] = ['ann', 'bob', 'carl'].map((id) => entry(connection, id)) as [
    ReturnType<typeof entry>,
    ReturnType<typeof entry>,
    ReturnType<typeof entry>,
  ];
  const whole = await importContacts(repository, connection, [ann, bob], { checkpoint: '1' });
  expect(whole).toMatchObject({ deviceBaseline: true, needsRefresh: false });

  // Missing contacts can't be told from unread ones here, so Ann and Bob stay active while Carl is
  // added. The checkpoint stays at "1" and a refresh is still due.
  const broken = await importContacts(repository, connection, [carl], {
    truncated: true,
    checkpoint: '2',
  });
  expect(broken.identity.sources.map(({ availability }) => availability)).toEqual([
    'active',
    'active',
    'active',
  ]);
  expect(broken).toMatchObject({ needsRefresh: true, connections: [{ checkpoint: '1' }] });

  // This read is complete, so Ann's absence now counts. Her source keeps its place in the list,
  // but loses its name and moves to revision 2.
  const next = await importContacts(repository, connection, [carl], { checkpoint: '3' });
  expect(next.identity.sources[0]).toMatchObject({
    availability: 'unavailable',
    revision: 2,
    data: { displayName: '' },
  });
  expect(next.sourceLabels).toHaveLength(1);
});

test('importing the same again changes no contact', async () => {
  const { clock, repository, connection } = await opened();
  const book = [entry(connection, 'ann'), entry(connection, 'bob')];
  const first = await importContacts(repository, connection, book);
  // Time moves on so that a timestamp renewed in the identity would break the equality below.
  clock.now += 5;
  const again = await importContacts(repository, connection, book, { checkpoint: '2' });
  expect(again.identity).toEqual(first.identity);
  expect(again.connections).toMatchObject([{ checkpoint: '2', generation: 3 }]);
});

test('a selection of contacts is remembered as what can be seen', async () => {
  const { memory, repository, connection } = await opened();
  const book = ['ann', 'bob', 'carl'].map((id) => entry(connection, id));
  const whole = await importContacts(repository, connection, book, { checkpoint: '1' });
  const [ann, bob] = whole.identity.sources.map((source) => source.id);

  // Beginning alone already narrows the view: the stored connection loses its checkpoint and sees
  // nothing until a commit fills the list.
  await repository.beginDevice(connection, 'limited');
  const [begun] = memory.json().connections;
  expect(begun).toMatchObject({ permission: 'limited', visibleSourceIds: [] });
  expect(begun).not.toHaveProperty('checkpoint');
  expect(memory.json().needsRefresh).toBe(true);

  const limited = { permission: 'limited' } as const;
  const selected = await importContacts(repository, connection, book.slice(1, 2), limited);
  expect(selected.connections[0]?.visibleSourceIds).toEqual([bob]);
  // A broken-off limited read adds to the visible IDs instead of replacing them, so Bob stays
  // ahead of Ann.
  const more = await importContacts(repository, connection, book.slice(0, 1), {
    ...limited,
    truncated: true,
  });
  expect(more.connections[0]?.visibleSourceIds).toEqual([bob, ann]);
});

test.each([
  ['one contact twice', ['ann', 'ann'], {}],
  ['a contact of another device', ['ann'], { deviceId: 'other' }],
  ['a field that contacts don’t have', ['ann'], { colour: 'red' }],
])('%s spoils the whole import', async (_, records, reference) => {
  const { memory, repository, connection } = await opened();
  const token = await repository.beginDevice(connection, 'granted');
  // Taken after `beginDevice`, which writes to the storage itself. The comparison at the end
  // therefore covers the commit alone.
  const before = memory.value;
  const book = records.map((id) => {
    const good = entry(connection, id);
    return { ...good, reference: { ...good.reference, ...reference } };
  });
  await expect(
    repository.commitDevice(token, { records: book, permission: 'granted', truncated: false }),
  ).rejects.toEqual(failure('InvalidSnapshot'));
  expect(memory.value).toBe(before);
});

// The pairing of connection ID and device is refused from both sides: a known ID with another
// device, and the known phone under another ID.
test('a connection keeps its device', async () => {
  const { repository, connection } = await opened();
  await expect(
    repository.beginDevice({ ...connection, deviceId: 'other' }, 'granted'),
  ).rejects.toEqual(failure('InvalidSnapshot'));
  await expect(repository.beginDevice({ ...phone, id: 'other' }, 'granted')).rejects.toEqual(
    failure('InvalidSnapshot'),
  );
});

test('withdrawing access to an unknown connection only settles whose contacts count', async () => {
  const { repository, connection } = await opened();
  // Nothing matches the ID, so the existing connection comes back as it was, while
  // `deviceBaseline` is true without a snapshot being committed here.
  const document = await repository.revokeDevice('unknown');
  expect(document).toMatchObject({ deviceBaseline: true, connections: [connection] });
});
