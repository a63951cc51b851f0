/*
 * Exercises the workspace directory from creation through commands to what each person sees,
 * against a store held in memory. Most cases send a request with an id and an expected revision,
 * then look at the answer or at the stored document. The pair of id and revision carries the main
 * rules: a repeated request is answered without being applied again, and a change based on an old
 * revision is refused. Each test builds its own store, so no state passes between them.
 */
import type { QaAccountPolicy } from '../qa/qaAccount';
import { WorkspaceOverview } from './directoryRecords';
import type { WorkspaceDirectoryStore, WorkspaceStoredDocument } from './directoryStore';
import { family } from './family.fixture';
import { listWorkspaceDirectory, workspaceOverview } from './workspaceDirectory';
import {
  createWorkspaceInDirectory,
  mutateWorkspaceInDirectory,
} from './workspaceDirectoryChanges';

const line = (id: string, number: string) => ({
  id,
  number,
  label: id,
  country: 'US',
  voice: true,
  sms: true,
  inbound: true,
});

/**
 * Hands out the map beside the store, so that a test can inspect what was really saved.
 */
function memoryStore(...initial: WorkspaceStoredDocument[]) {
  const documents = new Map(initial.map((document) => [document.state.id, document]));
  const store: WorkspaceDirectoryStore = {
    list: async () => [...documents.values()],
    load: async (id) => documents.get(id),
    people: async () => new Map([['olga', 'Olga Novak']]),
    // Ignores who asks, so every account has the same three lines in these tests.
    inventory: async () =>
      ['home', 'mobile', 'office'].map((id, index) => line(id, `+1202555010${index}`)),
    // Knows one exact contact. Any other, including the same one with spaces around it, finds
    // nobody.
    recipient: async (contact) => (contact === 'paul@zandle.example' ? 'paul' : undefined),
    save: async (document, expectedRevision) => {
      // Compares and writes without an await in between, so two saves cannot interleave: once the
      // first has moved revision 7 to 8, a second one expecting 7 gets false. An unknown id fails
      // the comparison too.
      if (documents.get(document.state.id)?.state.revision !== expectedRevision) return false;
      documents.set(document.state.id, document);
      return true;
    },
    create: async (document) => {
      if (documents.has(document.state.id)) return false;
      documents.set(document.state.id, document);
      return true;
    },
  };
  return { store, documents };
}

const familyDocument = { state: family, receipts: [], createFingerprint: '' };
/**
 * Pads the number to twelve digits, which keeps the shape of a UUID; requestId(1) ends in
 * 000000000001.
 */
const requestId = (number: number) => `00000000-0000-4000-8000-${String(number).padStart(12, '0')}`;
const rename = (name: string) => ({ type: 'rename', name });
/**
 * This is the form a client sends, with a contact as recipient; the stored invitation holds an
 * account id instead.
 */
const invite = (recipient: string, role = 'member') => ({ type: 'invite', recipient, role });
const qaPolicy: QaAccountPolicy = { destinations: [], callsPerDay: 1, messagesPerDay: 1 };

describe('a creation', () => {
  const body = { requestId: requestId(1), kind: 'family', name: 'Ours' };

  // Creation gives revision 0 and the rename makes it 1. Repeating the first body then answers
  // with the same workspace at its current revision, and no second document appears.
  test('is done once for each request', async () => {
    const { store, documents } = memoryStore();
    const made = await createWorkspaceInDirectory(store, 'olga', body, 5);
    await mutateWorkspaceInDirectory(
      store,
      'olga',
      made.workspaceId,
      { requestId: requestId(2), expectedRevision: 0, command: rename('Ours too') },
      6,
    );
    expect(await createWorkspaceInDirectory(store, 'olga', body, 7)).toEqual({
      workspaceId: made.workspaceId,
      revision: 1,
    });
    expect(documents.size).toBe(1);
    // The same request id with other content is no repetition, so it must be refused and not
    // answered with the first workspace.
    await expect(
      createWorkspaceInDirectory(store, 'olga', { ...body, name: 'Another' }, 8),
    ).rejects.toThrow('This creation request was already used. Refresh before trying again.');
    // Request ids count per person: Max may use the one that Olga used and gets a workspace of his
    // own.
    const byMax = await createWorkspaceInDirectory(store, 'max', body, 9);
    expect(byMax.workspaceId).not.toBe(made.workspaceId);
  });

  // The last two rows differ in where they fail: an empty name breaks the schema's minimum length,
  // while a single space passes it and is refused after trimming.
  test.each([
    [{ ...body, requestId: 'short' }, 'Check the account details and try again.'],
    [{ ...body, kind: 'personal' }, 'Check the account details and try again.'],
    [{ ...body, name: '' }, 'Invalid request.'],
    [{ ...body, name: ' ' }, 'Give the account a visible name.'],
  ])('%j is refused: %s', async (wrong, message) => {
    await expect(createWorkspaceInDirectory(memoryStore().store, 'olga', wrong, 5)).rejects.toThrow(
      message,
    );
  });
});

describe('a command', () => {
  const { id } = family;
  // Unless told otherwise, each call uses request 1 and expects revision 7, the fixture's own.
  // Sending twice with these defaults therefore repeats a request.
  const send = (
    store: WorkspaceDirectoryStore,
    person: string,
    command: unknown,
    { number = 1, expectedRevision = 7 } = {},
  ) =>
    mutateWorkspaceInDirectory(
      store,
      person,
      id,
      { requestId: requestId(number), expectedRevision, command },
      200,
    );

  // The two renames take the revision from 7 to 8 to 9. Olga's repeated request is answered with 9
  // and leaves the name at Two. With expected revision 9 the same id no longer matches its
  // receipt, because the fingerprint covers the revision as well as the command.
  test('is applied once: repeated whole it is answered, with a newer revision it is another', async () => {
    const { store, documents } = memoryStore(familyDocument);
    await send(store, 'olga', rename('One'));
    await send(store, 'adam', rename('Two'), { number: 2, expectedRevision: 8 });
    expect(await send(store, 'olga', rename('One'))).toEqual({ workspaceId: id, revision: 9 });
    expect(documents.get(id)?.state.name).toBe('Two');
    await expect(send(store, 'olga', rename('One'), { expectedRevision: 9 })).rejects.toThrow(
      'This request was already used for a different change.',
    );
  });

  test('loses to the one stored first, whether it comes late or at the same moment', async () => {
    const { store, documents } = memoryStore(familyDocument);
    // Both commands expect revision 7 and start before either is awaited. Waiting for all to
    // settle keeps the rejection as a result to compare.
    const results = await Promise.allSettled([
      send(store, 'olga', rename('One')),
      send(store, 'adam', { type: 'end_allocation', allocationId: 'max-now' }),
    ]);
    const conflict = expect.objectContaining({
      reason: 'conflict',
      message: 'This account changed on another device. Refresh before saving.',
    });
    expect(results).toMatchObject([
      { status: 'fulfilled' },
      { status: 'rejected', reason: conflict },
    ]);
    expect(documents.get(id)?.state).toMatchObject({ name: 'One', revision: 8 });
    // The late case: revision 8 is already stored when this request arrives expecting 7, and it
    // must fail in the same way as the simultaneous one.
    await expect(send(store, 'adam', rename('Two'), { number: 3 })).rejects.toEqual(conflict);
  });

  test('keeps the receipts of the last thousand', async () => {
    // The fingerprint has to equal what the directory computes for this request, the expected
    // revision followed by the command, or the repetition below would be refused as a different
    // change.
    const receipts = Array.from({ length: 1000 }, (_, index) => ({
      id: requestId(1000 + index),
      actorOwnerAccountId: 'olga',
      fingerprint: JSON.stringify([7, rename('Old')]),
    }));
    const { store, documents } = memoryStore({ ...familyDocument, receipts });
    await send(store, 'olga', rename('One'));
    const kept = documents.get(id)?.receipts ?? [];
    // The receipts start as 1000 to 1999. Adding request 1 pushes out the oldest, so 1001 comes
    // first and 1 last.
    expect([kept.length, kept[0]?.id, kept.at(-1)?.id]).toEqual([
      1000,
      requestId(1001),
      requestId(1),
    ]);
    // Receipt 1001 survived, so its request is answered with the current revision 8 and the old
    // rename is not applied.
    expect(await send(store, 'olga', rename('Old'), { number: 1001 })).toMatchObject({
      revision: 8,
    });
  });

  test('invites by a verified contact, and brings in who accepts', async () => {
    const { store, documents } = memoryStore(familyDocument);
    // The spaces around the contact must be trimmed before the lookup, since the store matches the
    // exact text.
    await send(store, 'adam', invite(' paul@zandle.example '));
    const { invitations } = await listWorkspaceDirectory(store, 'paul', 201);
    expect(invitations).toMatchObject([
      { workspaceName: 'The Novaks', revision: 8, role: 'member' },
    ]);
    const acceptance = { type: 'accept_invitation', invitationId: invitations[0]?.id };
    // The invitation raised the revision to 8. Paul reuses request number 1, which Adam has used,
    // and is not taken for a repetition because receipts belong to a person.
    await send(store, 'paul', acceptance, { expectedRevision: 8 });
    expect(documents.get(id)?.state.memberships.at(-1)?.ownerAccountId).toBe('paul');
    expect((await listWorkspaceDirectory(store, 'paul', 202)).invitations).toEqual([]);
  });

  // Clients may not name a recipient by account id, so that form is refused even for an account
  // that exists. The type "constructor" is a property name that plain objects inherit; it must be
  // refused like any unknown type and not find something by lookup.
  test.each([
    ['paul', rename('Mine'), 'Join this account before acting in it.'],
    [
      'paul',
      { type: 'accept_invitation', invitationId: 'x' },
      'This invitation is not available to you.',
    ],
    ['adam', invite('paul@zandle.example', 'admin'), 'Your role cannot issue this invitation.'],
    [
      'olga',
      invite('nobody@zandle.example'),
      'Ask this person to sign in to Zandle first, then invite their verified phone number or email.',
    ],
    [
      'olga',
      { type: 'invite', recipientOwnerAccountId: 'paul', role: 'member' },
      'Invite with a verified phone number or email.',
    ],
    ['olga', { type: 'constructor' }, 'Check the account details and try again.'],
    ['olga', undefined, 'Check the account details and try again.'],
  ])('%s sending %j is refused: %s', async (person, command, message) => {
    await expect(send(memoryStore(familyDocument).store, person, command)).rejects.toThrow(message);
  });

  // The revision sent is stale as well, so either rule could refuse. The membership message has to
  // win, which keeps an outsider from learning whether a revision is current.
  test('refuses a stranger before it looks at the revision', async () => {
    const { store } = memoryStore(familyDocument);
    await expect(send(store, 'paul', rename('Mine'), { expectedRevision: 1 })).rejects.toThrow(
      'Join this account before acting in it.',
    );
  });
});

// The overviews are read at 200. An invitation expiring at exactly 200 already counts as expired,
// so the manager sees just the one that runs until 300.
test('a manager sees everything that runs, a member what is open to them', async () => {
  const { store } = memoryStore({
    ...familyDocument,
    state: {
      ...family,
      invitations: [
        ['open', 300],
        ['expired', 200],
      ].map(([invited, expiresAt]) => ({
        id: String(invited),
        issuerMembershipId: 'olga-here',
        recipientOwnerAccountId: 'paul',
        role: 'member' as const,
        expiresAt: Number(expiresAt),
        status: 'pending' as const,
      })),
    },
  });
  const seen = async (person: string) => {
    const overview = await workspaceOverview(store, person, family.id, 200);
    // Parsing must give back an equal value, so the overview fits its record and carries no field
    // that the schema would drop or alter.
    expect(WorkspaceOverview.parse(overview)).toEqual(overview);
    return {
      members: overview.members.map(({ name, isYou }) => (isYou ? `${name} (you)` : name)),
      invitations: overview.invitations.map(({ id, name }) => `${id}: ${name}`),
      allocations: overview.allocations.map(({ id }) => id),
      lines: overview.lines.map(({ id }) => id),
    };
  };
  // The store knows only Olga's name; the others fall back to a general word.
  expect(await seen('adam')).toEqual({
    members: ['Olga Novak', 'Member (you)', 'Member', 'Member'],
    invitations: ['open: Invited member'],
    allocations: ['shared-now', 'max-now'],
    lines: ['home', 'mobile', 'office'],
  });
  // Mia does not see the allocation given to Max, and gets only the line behind the shared one,
  // where the manager gets the whole inventory.
  expect(await seen('mia')).toEqual({
    members: ['Olga Novak', 'Member', 'Member (you)', 'Member'],
    invitations: [],
    allocations: ['shared-now'],
    lines: ['home'],
  });
  await expect(workspaceOverview(store, 'lena', family.id, 200)).rejects.toThrow(
    'This account is not available to you.',
  );
});

test('the directory begins with the personal account', async () => {
  const { store } = memoryStore(familyDocument);
  expect((await listWorkspaceDirectory(store, 'max', 200)).workspaces).toEqual([
    {
      id: 'max',
      name: 'Personal',
      kind: 'personal',
      role: 'owner',
      revision: 0,
      memberCount: 1,
      lineCount: 0,
    },
    {
      id: family.id,
      name: 'The Novaks',
      kind: 'family',
      role: 'member',
      revision: 7,
      memberCount: 4,
      lineCount: 2,
    },
  ]);
});

// Under the policy Max keeps just his personal entry, although the test above lists the family for
// him without it. Olga still gets both.
test('a QA account reaches only workspaces it pays for', async () => {
  const { store } = memoryStore(familyDocument);
  const count = async (person: string) =>
    (await listWorkspaceDirectory(store, person, 200, qaPolicy)).workspaces.length;
  expect([await count('olga'), await count('max')]).toEqual([2, 1]);
  await expect(workspaceOverview(store, 'max', family.id, 200, qaPolicy)).rejects.toMatchObject({
    reason: 'forbidden',
    message: 'QA accounts can access only resources paid by their own account.',
  });
});
