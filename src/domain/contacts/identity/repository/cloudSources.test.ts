/*
 * Drives whole reads of the cloud contacts through a repository over a storage in memory, and
 * looks at the document that comes back. Nearly every test begins with synced(), which takes in
 * two Google contacts and a manual one at clock time 1,000 under cloud revision 5. The tests then
 * move the clock, send a different read or make a decision, and compare sources, separations,
 * labels and revisions with that first document. Where a read must be left aside or refused, they
 * also compare the stored text from before and after.
 */
import { dayMs } from '../../../base/days';
import type { ContactIdentitySourceRecord } from '../records/identityState';
import {
  createMemoryStorage,
  entry,
  failure,
  googleContact,
  importContacts,
  openPhone,
  openRepository,
} from './contactSourceRepository.fixture';

const ann = googleContact('ann', { emails: ['ann@example.com'] });
const bob = googleContact('bob');
/**
 * The id and the reference are replaced together, because a cloud source is refused unless its id
 * is made from its reference: here contact "desk" gives "manual:desk".
 */
const manual = googleContact('desk', undefined, {
  id: 'manual:desk',
  reference: { _tag: 'Manual', contactId: 'desk' },
});

async function synced() {
  const memory = createMemoryStorage();
  const opened = openRepository(memory);
  const document = await opened.repository.replaceCloudSources([ann, bob, manual], [], 5);
  return { memory, opened, repository: opened.repository, document };
}

function availability(sources: ContactIdentitySourceRecord[]): string[] {
  return sources.map((source) => source.availability);
}

test('Google contacts expire a day after the last comparison, the service’s own don’t', async () => {
  const { opened, repository, document } = await synced();
  // The age is now exactly one day, which still counts as fresh because the limit itself isn't
  // past it; one millisecond more expires the contacts.
  opened.now += dayMs;
  expect((await repository.read()).identity).toEqual(document.identity);

  opened.now += 1;
  const expired = await repository.read();
  expect(availability(expired.identity.sources)).toEqual(['unavailable', 'unavailable', 'active']);
  expect(expired.identity.sources[0]?.data).toEqual({ displayName: '', phones: [], emails: [] });
  // Without a cloud revision the document no longer claims to hold what the service had at
  // revision 5.
  expect(expired.cloudRevision).toBeUndefined();
  expect(expired.sourceLabels).toEqual([{ sourceId: 'manual:desk', label: 'ann@example.com' }]);
  // The second read finds no active Google contact left to expire, so it doesn't raise the
  // revision again.
  expect((await repository.read()).identity.revision).toBe(expired.identity.revision);
});

test('an unchanged read changes no contact', async () => {
  const { opened, repository, document } = await synced();
  opened.now += 5;
  const again = await repository.replaceCloudSources([ann, bob, manual], [], 6);
  // The identity stays as it was; just the cloud revision and the time of the comparison move on,
  // from 1,000 to 1,005.
  expect(again).toEqual({ ...document, cloudRevision: 6, cloudSyncedAt: 1_005 });
});

test('a contact that is missing and comes back stays itself', async () => {
  const { repository, document } = await synced();
  const without = await repository.replaceCloudSources([bob, manual], [], 6);
  expect(without.identity.sources[0]).toMatchObject({ availability: 'unavailable', revision: 2 });
  // The service sends another anchor and time for the same id; the stored ones must win, or the
  // contact would come back as someone new.
  const moved = { ...ann, source: { ...ann.source, anchorId: 'new', createdAt: 99 } };
  const back = await repository.replaceCloudSources([moved, bob, manual], [], 7);
  // Revision 1 on arrival, 2 when it went missing and 3 on its return.
  expect(back.identity.sources[0]).toEqual({ ...document.identity.sources[0], revision: 3 });
});

test('separations of the service replace their own and name only known contacts', async () => {
  const { repository } = await synced();
  const separation = (id: string, right: string) => ({
    id,
    left: [ann.source.id],
    right: [right],
    cleared: false,
    origin: 'not-same' as const,
    createdAt: 1,
  });
  const first = [separation('1', bob.source.id), separation('2', 'manual:desk')];
  await repository.replaceCloudSources([ann, bob, manual], first, 6);
  const changed = [
    separation('3', 'unknown'),
    { ...separation('1', bob.source.id), cleared: true },
  ];
  const { identity } = await repository.replaceCloudSources([ann, bob, manual], changed, 7);
  // Separation 1 is replaced in its place, 2 stays although this read didn't bring it, and 3 is
  // dropped because no source has the id "unknown".
  expect(identity.separations).toEqual([changed[1], first[1]]);
});

test('a separation can still be undone after the service has sent its copy of it', async () => {
  const { repository } = await synced();
  const { commandId, document } = await repository.command({
    _tag: 'Separate',
    left: [ann.source.id],
    right: [bob.source.id],
  });
  // The queue must be empty first, else the read below would be left aside and the copies never
  // compared.
  await repository.completeCloudDecision(commandId);
  // Another date alone must not replace the local separation, since its createdAt is part of the
  // undo fingerprint.
  const copies = document.identity.separations.map((made) => ({ ...made, createdAt: 99 }));
  await repository.replaceCloudSources([ann, bob, manual], copies, 6);
  await repository.undoSeparation(commandId, document.identity.revision);
  expect((await repository.read()).identity.separations).toMatchObject([{ cleared: true }]);
});

test('a decision on its way to the service holds the next read off', async () => {
  const { repository, memory } = await synced();
  const { commandId, document } = await repository.command({
    _tag: 'Separate',
    left: [ann.source.id],
    right: [bob.source.id],
  });
  const decision = {
    id: commandId,
    kind: 'separate',
    left: [ann.source.id],
    right: [bob.source.id],
  };
  expect(document.cloudOutbox).toEqual([decision]);
  const before = memory.value;
  await repository.replaceCloudSources([], [], 6);
  // Taken in, this empty read would have made the three contacts unavailable.
  expect(memory.value).toBe(before);

  await repository.completeCloudDecision('another');
  expect((await repository.completeCloudDecision(commandId)).cloudOutbox).toEqual([]);
  const { identity } = await repository.replaceCloudSources([], [], 6);
  // With the queue empty the same read counts, and it covers the manual contact too, so one
  // availability is left in the set.
  expect(new Set(availability(identity.sources))).toEqual(new Set(['unavailable']));
});

// Every row spoils one field of a good contact. The proper id for the second would be
// google:["google","ann"].
test.each([
  ['another owner', { ownerId: 'other' }],
  ['an id that isn’t made of its reference', { id: 'google:ann' }],
  ['a device reference', { reference: entry({ id: 'phone' }, 'ann').reference }],
])('a contact of %s spoils the whole read', async (_, fields) => {
  const { repository, memory } = await synced();
  const before = memory.value;
  const spoilt = { ...ann, source: { ...ann.source, ...fields } };
  await expect(repository.replaceCloudSources([bob, spoilt], [], 6)).rejects.toEqual(
    failure('InvalidSnapshot'),
  );
  // Bob is sound and comes first, yet he isn't taken in either.
  expect(memory.value).toBe(before);
});

test('device contacts keep their labels beside those of the cloud', async () => {
  const { repository } = await synced();
  const connection = await openPhone(repository);
  await importContacts(repository, connection, [entry(connection, 'carl')]);
  const { sourceLabels } = await repository.replaceCloudSources([ann], [], 6);
  // Labels of device sources are kept and come first; those of the cloud are rebuilt from the
  // read, so bob and desk lose theirs.
  expect(sourceLabels.map(({ label }) => label)).toEqual(['Phone', 'ann@example.com']);
});
