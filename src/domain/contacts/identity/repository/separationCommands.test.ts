/*
 * Drives separations through a repository over storage in memory, from the command to what is
 * stored and queued. Each test starts from opened(), which imports three phone contacts, adds two
 * Google ones and hands out their source ids. The tests then separate pairs of them, and clear or
 * undo the result. Which refusal comes back matters as much as that one does, since it shows which
 * check was reached first.
 */
import { refusal } from '../identityState.fixture';
import {
  createMemoryStorage,
  entry,
  failure,
  googleContact,
  importContacts,
  openPhone,
  openRepository,
} from './contactSourceRepository.fixture';

async function opened() {
  const memory = createMemoryStorage();
  const { repository } = openRepository(memory);
  const connection = await openPhone(repository);
  const book = ['ann', 'bob', 'carl'].map((id) => entry(connection, id));
  await importContacts(repository, connection, book, { checkpoint: '1' });
  const { identity } = await repository.replaceCloudSources(
    [googleContact('g-ann'), googleContact('g-bob')],
    [],
    1,
  );
  const ids = identity.sources.map((source) => source.id);
  // Sources are told apart by position alone, so the phone import has to come before the cloud
  // one.
  const [ann = '', bob = '', carl = '', googleAnn = '', googleBob = ''] = ids;
  const separate = (left: string, right: string) =>
    repository.command({ _tag: 'Separate', left: [left], right: [right] });
  return { memory, repository, connection, book, separate, ann, bob, carl, googleAnn, googleBob };
}

test('the service hears only of decisions that are all about its contacts', async () => {
  const { repository, separate, ann, googleAnn, googleBob } = await opened();
  // One side is a phone contact, so this decision is stored but never queued.
  await separate(ann, googleAnn);
  const { commandId } = await separate(googleAnn, googleBob);
  const separationId = `separation:${commandId}`;
  const cleared = await repository.command({ _tag: 'ClearSeparation', separationId });
  // Clearing twice is a NoOp that hands back the document unchanged, so the queue holds two
  // entries and not three.
  const again = await repository.command({ _tag: 'ClearSeparation', separationId });
  expect(again).toMatchObject({ status: 'NoOp', document: cleared.document });
  expect(again.document.cloudOutbox).toEqual([
    { id: commandId, kind: 'separate', left: [googleAnn], right: [googleBob] },
    { id: cleared.commandId, kind: 'clear', separationId },
  ]);
});

test('no more than 512 decisions wait', async () => {
  const { memory, separate, googleAnn, googleBob } = await opened();
  const waiting = { kind: 'clear', separationId: 'old' };
  const full = Array.from({ length: 512 }, (_, index) => ({ ...waiting, id: String(index) }));
  // The full queue is written straight into the storage, so that the next cloud decision would be
  // number 513.
  memory.value = JSON.stringify({ ...memory.json(), cloudOutbox: full });
  const before = memory.value;
  await expect(separate(googleAnn, googleBob)).rejects.toEqual(failure('StorageUnavailable'));
  // The refusal comes before anything is saved, so the separation itself is not kept either.
  expect(memory.value).toBe(before);
});

test('a separation can be undone until anything around it changes', async () => {
  const { repository, connection, book, separate, ann, bob, carl } = await opened();
  const { commandId, document } = await separate(ann, bob);
  const { revision } = document.identity;
  // Bob now stands in a second separation, so the fingerprint taken for the first no longer fits.
  await separate(carl, bob);
  await expect(repository.undoSeparation(commandId, revision)).rejects.toEqual(
    refusal('RevisionConflict'),
  );

  const later = await separate(ann, carl);
  const at = later.document.identity.revision;
  // A revision ahead of the document is a conflict, before any receipt is looked up.
  await expect(repository.undoSeparation(later.commandId, at + 1)).rejects.toEqual(
    refusal('RevisionConflict'),
  );
  // This revision is not ahead, but the receipt of the command carries another one, so none is
  // found.
  await expect(repository.undoSeparation(later.commandId, at - 1)).rejects.toEqual(
    refusal('NotFound'),
  );
  // A new name for one of the separated contacts is change enough to rule out the undo.
  const renamed = [...book.slice(0, 2), entry(connection, 'carl', { displayName: 'Carla' })];
  await importContacts(repository, connection, renamed);
  await expect(repository.undoSeparation(later.commandId, at)).rejects.toEqual(
    refusal('RevisionConflict'),
  );
});

test('contacts that can’t be seen any more can’t be linked again', async () => {
  const { repository, connection, separate, ann, googleAnn } = await opened();
  const { commandId, document } = await separate(ann, googleAnn);
  await repository.revokeDevice(connection.id);
  const separationId = `separation:${commandId}`;
  await expect(repository.command({ _tag: 'ClearSeparation', separationId })).rejects.toEqual(
    refusal('SourceUnavailable'),
  );
  // Revoking the phone also changed what the fingerprint covers, and that is compared before
  // visibility, hence a conflict here and not SourceUnavailable.
  await expect(repository.undoSeparation(commandId, document.identity.revision)).rejects.toEqual(
    refusal('RevisionConflict'),
  );
});

test('a separation made of contacts that can’t be seen is not undone', async () => {
  const { repository, connection, separate, ann, googleAnn } = await opened();
  await repository.revokeDevice(connection.id);
  // Here the phone was revoked before the separation, so the fingerprint still fits and only the
  // check of visibility refuses.
  const { commandId, document } = await separate(ann, googleAnn);
  await expect(repository.undoSeparation(commandId, document.identity.revision)).rejects.toEqual(
    refusal('SourceUnavailable'),
  );
});
