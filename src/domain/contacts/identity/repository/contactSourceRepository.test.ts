/*
 * Runs the repository as a whole: imports from the address book, cloud reads, decisions, undoing,
 * revocation and what is stored of them. Results are mostly judged by people(), which projects a
 * document and names each person by its contacts, as in "ann+g-ann". For operations that overlap,
 * gate() holds a modification at a chosen point, settle() lets the rest run up to it, and
 * outcome() catches a failure until the test asks for it. The last tests write stored text by hand
 * to see how unknown or unreadable content is treated.
 */
import { projectContactIdentity } from '../contactIdentityEngine';
import { owner, refusal } from '../identityState.fixture';
import type { ContactSourceDocument } from './contactSourceDocument';
import {
  createMemoryStorage,
  entry,
  failure,
  googleContact,
  importContacts,
  openPhone,
  openRepository,
} from './contactSourceRepository.fixture';

const ann = { displayName: 'Ann', phones: ['+14155550100'] };
const bob = { displayName: 'Bob', phones: ['+14155550101'] };

/** The people of a document, each by the contacts that they are made of. */
function people({ identity }: ContactSourceDocument): string[] {
  // Device contacts are named by their record and cloud contacts by their contact id, so the names
  // don't depend on generated ids.
  const names = new Map(
    identity.sources.map(({ id, reference }) => [
      id,
      reference._tag === 'Device' ? reference.recordId : reference.contactId,
    ]),
  );
  return projectContactIdentity(owner, identity)
    .people.map((person) =>
      person.sourceIds
        .map((id) => names.get(id))
        .sort()
        .join('+'),
    )
    .sort();
}

/** What becomes of an operation that others overtake: its result or its failure. */
function outcome(operation: Promise<unknown>): Promise<unknown> {
  // The handler is attached at once, so a failure that comes before the test awaits it isn't
  // reported as unhandled.
  return operation.catch((error: unknown) => error);
}

/** A promise with its key: settled from outside, to hold up what waits for it. */
function gate() {
  let open = () => {};
  const passed = new Promise<void>((resolve) => {
    open = resolve;
  });
  // The wrapper looks the function up when it is called, after the promise has put its resolve
  // there.
  return { passed, open: () => open() };
}

test('people are one whose number some books write without its country, whichever came first', async () => {
  const { repository } = openRepository(createMemoryStorage());
  const connection = await openPhone(repository);
  const national = { ...ann, phones: ['(415) 555-0100'] };
  // Ann's number lacks its country in the cloud and Bob's lacks it in the address book, so each
  // kind of writing comes first once.
  const abroad = { ...bob, phones: ['+447911123456'] };
  const cloud = [googleContact('g-ann', national), googleContact('g-bob', abroad)];
  const book = [
    entry(connection, 'ann', ann),
    entry(connection, 'bob', { ...bob, phones: ['07911 123456'] }),
    entry(connection, 'carl', { phones: ['020 7946 0312'] }),
    entry(connection, 'dora', { phones: ['(415) 555-0100 ext. 4'] }),
  ];
  await repository.replaceCloudSources(cloud, [], 1);
  const first = await importContacts(repository, connection, book);
  // Carl's number has no counterpart with a country, and Dora's extension keeps her apart from Ann
  // although the rest of the number is the same.
  expect(people(first)).toEqual(['ann+g-ann', 'bob+g-bob', 'carl', 'dora']);
  // Such numbers stay as they were written.
  const phones = first.identity.sources.flatMap(({ data }) => data.phones);
  expect(phones).toEqual(expect.arrayContaining(['020 7946 0312', '(415) 555-0100 ext. 4']));

  // What is read again unchanged is no news.
  const again = await importContacts(repository, connection, book);
  // Compared as the same object, which is stricter than equal content: no new identity may be
  // made.
  expect(again.identity).toBe(first.identity);
  expect((await repository.replaceCloudSources(cloud, [], 2)).identity).toBe(first.identity);
});

test('import, merge, separate, undo, review, revoke and import again', async () => {
  const memory = createMemoryStorage();
  const { repository } = openRepository(memory);
  const connection = await openPhone(repository);
  const book = [entry(connection, 'ann', ann), entry(connection, 'bob', bob)];
  expect(people(await importContacts(repository, connection, book))).toEqual(['ann', 'bob']);

  const cloud = [googleContact('g-ann', ann), googleContact('g-carl')];
  const merged = await repository.replaceCloudSources(cloud, [], 1);
  expect(people(merged)).toEqual(['ann+g-ann', 'bob', 'g-carl']);
  expect(merged.sourceLabels.map(({ label }) => label)).toEqual([
    'Phone',
    'Phone',
    'ann@example.com',
    'ann@example.com',
  ]);

  // Sources stand in the order in which they came in: the two of the address book, then the two of
  // the cloud. The empty defaults are there for the type checker.
  const [deviceAnn = '', deviceBob = '', googleAnn = '', carl = ''] = merged.identity.sources.map(
    (source) => source.id,
  );
  const separated = await repository.command({
    _tag: 'Separate',
    left: [deviceAnn],
    right: [googleAnn],
  });
  expect(people(separated.document)).toEqual(['ann', 'bob', 'g-ann', 'g-carl']);
  // One side is a device source, so the decision isn't queued for the service, unlike a separation
  // between two Google contacts.
  expect(separated.document.cloudOutbox).toBeUndefined();

  // A change elsewhere doesn't stand in the way of undoing it.
  const item = {
    id: 'item',
    components: [[deviceBob], [carl]],
    sources: [deviceBob, carl].map((sourceId) => ({ sourceId, revision: 1 })),
    decision: 'same' as const,
  };
  // Bob and Carl share no number; the owner's answer alone makes them one.
  const reviewed = await repository.command({ _tag: 'Review', items: [item] });
  expect(people(reviewed.document)).toEqual(['ann', 'bob+g-carl', 'g-ann']);
  const { revision } = separated.document.identity;
  // The revision passed is that of the document right after the separation, and it still holds
  // although the review came in between.
  const undone = await repository.undoSeparation(separated.commandId, revision);
  expect(people(undone.document)).toEqual(['ann+g-ann', 'bob+g-carl']);

  const revoked = await repository.revokeDevice(connection.id);
  // Both pairs lose their device half and are left with the cloud contact.
  expect(people(revoked)).toEqual(['g-ann', 'g-carl']);
  expect(revoked.connections).toMatchObject([{ status: 'revoked', permission: 'unavailable' }]);
  // Bob's number came from the address book alone, so it must be gone from the text. Ann's would
  // prove nothing, as her cloud contact has it too.
  expect(memory.value).not.toContain(bob.phones[0]);

  // The owner's answer outlasts the absence of the address book.
  const restarted = openRepository(memory, 'later').repository;
  const reopened = await openPhone(restarted);
  expect(people(await importContacts(restarted, reopened, book))).toEqual([
    'ann+g-ann',
    'bob+g-carl',
  ]);
});

describe('operations in flight together', () => {
  async function opened() {
    const memory = createMemoryStorage();
    const { repository } = openRepository(memory);
    const connection = await openPhone(repository);
    await importContacts(repository, connection, [entry(connection, 'ann', ann)]);
    // The book holds Bob without Ann, so a commit of it shows as people changing from "ann" to
    // "bob".
    return { memory, repository, connection, book: [entry(connection, 'bob', bob)] };
  }

  test('an import that another one overtook is not committed', async () => {
    const { memory, repository, connection, book } = await opened();
    const first = await repository.beginDevice(connection, 'granted');
    // The second begin outdates the first token, even though nothing has been committed yet.
    const second = await repository.beginDevice(connection, 'granted');
    const before = memory.value;
    const snapshot = { records: book, permission: 'granted', truncated: false } as const;
    await expect(repository.commitDevice(first, snapshot)).rejects.toEqual(
      failure('StaleGeneration'),
    );
    expect(memory.value).toBe(before);
    expect(people(await repository.commitDevice(second, snapshot))).toEqual(['bob']);
    // The token has been used by now; offered again with another permission it is refused as
    // stale.
    await expect(
      repository.commitDevice(second, { ...snapshot, permission: 'limited' }),
    ).rejects.toEqual(failure('StaleGeneration'));
  });

  test('a withdrawal that meets a commit purges what it wrote', async () => {
    const { memory, repository, connection, book } = await opened();
    const token = await repository.beginDevice(connection, 'granted');
    const { passed, open } = gate();
    // Holds the commit after it has stored its text and before it can report so.
    memory.beforeDone = passed;
    const commit = repository.commitDevice(token, {
      records: book,
      permission: 'granted',
      truncated: false,
    });
    const refused = outcome(commit);
    // Without this pause the commit might not have written yet, and the next check would look at
    // the old text.
    await settle();
    expect(memory.value).toContain(bob.phones[0]);
    // Asked for while the commit still has its turn, so the revocation's own change has to wait
    // until the gate opens.
    const revocation = repository.revokeDevice(connection.id);
    open();
    // The commit fails although its text was stored, because access was withdrawn before it could
    // finish.
    expect(await refused).toEqual(failure('StaleGeneration'));
    expect(people(await revocation)).toEqual([]);
    expect(memory.value).not.toContain(bob.phones[0]);
    await expect(
      repository.commitDevice(token, { records: book, permission: 'granted', truncated: false }),
    ).rejects.toEqual(failure('StaleGeneration'));
    // Withdrawal isn't final: a new import through the same connection gets a fresh token and
    // succeeds.
    expect(people(await importContacts(repository, connection, book))).toEqual(['bob']);
  });

  test('access that comes back isn’t withdrawn again by what runs beside it', async () => {
    const { repository, connection, book } = await opened();
    await repository.revokeDevice(connection.id);
    // repairContactSources revokes any connection whose id it is given as revoked and whose status
    // says otherwise. The new import must therefore no longer count as revoked when the other
    // operation runs.
    const [token] = await Promise.all([
      repository.beginDevice(connection, 'granted'),
      repository.touchCloud(),
    ]);
    const snapshot = { records: book, permission: 'granted', truncated: false } as const;
    expect(people(await repository.commitDevice(token, snapshot))).toEqual(['bob']);
  });

  test('a withdrawal that was cut short is finished by the next operation, of anyone', async () => {
    const { memory, repository, connection } = await opened();
    // Taken out before it is replaced, so that the substitute can pass calls on to the real one.
    const { modify } = memory.storage;
    let calls = 0;
    memory.storage.modify = (change) => {
      calls += 1;
      // The first modification notes the revocation and the second one should finish it, so
      // failing the second leaves it half done.
      return calls === 2 ? Promise.reject(new Error('disk full')) : modify(change);
    };
    await expect(repository.revokeDevice(connection.id)).rejects.toEqual(
      failure('StorageUnavailable'),
    );
    expect(memory.json().connections).toMatchObject([{ status: 'revoking' }]);
    const { repository: next } = openRepository(memory, 'next');
    // A plain read by a new repository, which never heard of the withdrawal, is enough to finish
    // it.
    expect((await next.read()).connections).toMatchObject([{ status: 'revoked' }]);
  });

  test('closing stops what has not written yet, and keeps what has', async () => {
    const { memory, repository } = await opened();
    const before = memory.value;
    const reading = gate();
    // The modification has its turn but hasn't read the text when the repository closes.
    memory.beforeRead = reading.passed;
    const late = outcome(repository.touchCloud());
    repository.close();
    reading.open();
    expect(await late).toEqual(failure('Closed'));
    expect(memory.value).toBe(before);
    await expect(repository.read()).rejects.toEqual(failure('Closed'));

    const { repository: other } = openRepository(memory, 'other');
    const done = gate();
    // Here the text is already stored when the repository closes, and just the answer is
    // outstanding.
    memory.beforeDone = done.passed;
    const written = outcome(other.touchCloud());
    await settle();
    other.close();
    done.open();
    expect(await written).toEqual(failure('Closed'));
    // The caller got a failure, yet the write stays: 1,000 is the time that the test clock starts
    // with.
    expect(memory.json().cloudSyncedAt).toBe(1_000);
  });

  test('two repositories on one storage build on each other’s changes', async () => {
    const { memory, repository, connection, book } = await opened();
    const { repository: other } = openRepository(memory, 'other');
    // An import is a begin and a commit, so the cloud reads of the other repository can fall
    // between the two. Just the result of the last read is looked at.
    const [, , after] = await Promise.all([
      importContacts(repository, connection, [entry(connection, 'ann', ann), ...book]),
      other.replaceCloudSources([googleContact('g-ann', ann)], [], 1),
      other.replaceCloudSources([googleContact('g-bob', bob)], [], 2),
    ]);
    expect(after.cloudRevision).toBe(2);
    // The second cloud read lacks g-ann, who becomes unavailable, and Bob's two contacts meet
    // through their number although different repositories wrote them.
    expect(people(await repository.read())).toEqual(['ann', 'bob+g-bob']);
  });
});

test('only the last 64 receipts are stored', async () => {
  const memory = createMemoryStorage();
  const { repository } = openRepository(memory);
  for (let index = 0; index < 64; index += 1) await repository.command({ _tag: 'Recompute' });
  const { document } = await repository.command({ _tag: 'Recompute' });
  // The returned document still has the receipt that the stored text leaves out.
  expect(document.identity.receipts).toHaveLength(65);
  const { receipts } = memory.json().identity;
  expect(receipts).toHaveLength(64);
  // Of revisions 1 to 65 the oldest is dropped, so the stored list begins with 2.
  expect(receipts[0].revision).toBe(2);
});

test('what a later version of the app stored survives, but not with its source', async () => {
  const memory = createMemoryStorage();
  const first = openRepository(memory).repository;
  const connection = await openPhone(first);
  await importContacts(first, connection, [entry(connection, 'ann'), entry(connection, 'bob')]);
  const stored = memory.json();
  // Unknown fields are planted at four depths: in a source's data, on a source, on a connection
  // and, first of its keys, on the document.
  stored.identity.sources[0].data.pronouns = 'she';
  stored.identity.sources[1].starred = true;
  stored.connections[0].battery = 'low';
  memory.value = JSON.stringify({ theme: 'dark', ...stored });

  const { repository } = openRepository(memory, 'next');
  // Ann's data changes and Bob is missing from the book, so one source is updated while the other
  // becomes unavailable.
  await importContacts(repository, connection, [entry(connection, 'ann', ann)]);
  const kept = memory.json();
  // Even the position of the unknown key is kept.
  expect(Object.keys(kept)[0]).toBe('theme');
  expect(kept.connections[0]).toMatchObject({ battery: 'low', generation: 3 });
  expect(kept.identity.sources[0].data).toMatchObject({ ...ann, pronouns: 'she' });
  // Bob's source is emptied, and what the later version noted on it has to go with it.
  expect(kept.identity.sources[1]).not.toHaveProperty('starred');
});

test.each([
  ['no JSON', '{'],
  ['another version', '{"version":2}'],
])('a stored text with %s is left alone', async (_, text) => {
  const memory = createMemoryStorage(text);
  await expect(openRepository(memory).repository.read()).rejects.toEqual(failure('InvalidState'));
  // A text that can't be read must not be replaced by an empty document, or the contacts in it
  // would be lost.
  expect(memory.value).toBe(text);
});

test('a document of another owner is refused as the engine refuses it', async () => {
  const memory = createMemoryStorage();
  // Reading an empty storage already stores a document, which gives the next line a text to alter.
  await openRepository(memory).repository.read();
  // With its quotes the pattern finds the owner's value and not the key "ownerId". The first match
  // is the one replaced.
  memory.value = memory.value?.replace('"owner"', '"other"') ?? null;
  // The refusal arrives as the engine's own error and isn't turned into a storage failure.
  await expect(openRepository(memory).repository.read()).rejects.toEqual(refusal('WrongOwner'));
});

/** Lets everything run that waits for nothing but its turn. */
function settle(): Promise<void> {
  // A timer fires after the promise callbacks that are already queued and those they queue in
  // turn, so by then the operations have come as far as a closed gate lets them.
  return new Promise((resolve) => {
    setTimeout(resolve, 0);
  });
}
