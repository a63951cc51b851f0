/*
 * Runs workspace commands as pure steps from one state to the next and checks the refusals as well
 * as the resulting states. Most cases start from the frozen family at time 100, where Olga is
 * owner, Adam admin, Mia and Max members, and Lena has left. A helper builds the context, so a
 * case names just the actor, the command and, where it matters, the state and time. Longer cases
 * feed each returned state into the next call, and the last test covers creation.
 */
import { changeSharedWorkspace } from './changeSharedWorkspace';
import { createSharedWorkspace } from './createSharedWorkspace';
import { family } from './family.fixture';
import type { SharedWorkspaceState } from './sharedWorkspace';
import type { WorkspaceCommand } from './workspaceCommand';

/**
 * In milliseconds, the unit of the timestamps, so that an expiry can be written as 100 + 7 * day.
 */
const day = 24 * 60 * 60 * 1000;
/**
 * Grows with each call of the helper. Commands chained on one state would otherwise reuse an
 * identity that the state already holds, and be refused as conflicts.
 */
let ids = 0;

/**
 * Unless told otherwise, a command happens at the very moment of the last change. That is allowed,
 * because only an earlier time is refused. The actor controls three lines, of which 'office' has
 * no allocation in the family; 'stranger' is left out on purpose, to be refused.
 */
function by(
  actor: string,
  command: WorkspaceCommand,
  state: SharedWorkspaceState = family,
  now = state.updatedAt,
): SharedWorkspaceState {
  return changeSharedWorkspace(state, command, {
    actorOwnerAccountId: actor,
    newId: `new-${++ids}`,
    now,
    controlledLineAssignmentIds: ['home', 'mobile', 'office'],
  });
}

const invite = (recipientOwnerAccountId: string, role: 'admin' | 'member' = 'member') =>
  ({ type: 'invite', recipientOwnerAccountId, role }) as const;
/**
 * Membership ids in the fixture are the person's name plus '-here', so 'mia' becomes 'mia-here'.
 * The same holds for the helpers below.
 */
const setRole = (person: string, role: 'owner' | 'admin' | 'member') =>
  ({ type: 'set_role', membershipId: `${person}-here`, role }) as const;
const remove = (person: string) =>
  ({ type: 'remove_member', membershipId: `${person}-here` }) as const;
/**
 * Without a membership the line is shared by the whole account.
 */
const allocate = (lineAssignmentId: string, membershipId?: string): WorkspaceCommand => ({
  type: 'allocate_line',
  lineAssignmentId,
  audience: membershipId ? { kind: 'member', membershipId } : { kind: 'shared' },
});
const profile = (person: string, name = '', expertise: string[] = []) =>
  ({
    type: 'set_call_profile',
    membershipId: `${person}-here`,
    profile: { name, expertise, acceptingCalls: true },
  }) as const;
/**
 * Relies on new invitations being appended. The family starts with none, so the state must come
 * from an invite first.
 */
const lastInvitation = (state: SharedWorkspaceState) => state.invitations.at(-1)!;
const accept = (state: SharedWorkspaceState) =>
  ({ type: 'accept_invitation', invitationId: lastInvitation(state).id }) as const;

const cannotManage = 'Your role cannot manage this account.';

// Each row breaks one rule against the untouched family. Lena's membership ended at 60, so she
// fails as an actor, as a target of a role and as a receiver of a line. 'home' is shared since 10
// and still running, hence the conflict, while 'mia-before' already ended at 50. Text can fail in
// two ways: a wrong shape, such as nine specialties or a name of 81 characters with its leading
// space, gives the general sentence; blank or direction-changing characters give the specific one.
test.each<[string, WorkspaceCommand, string, string]>([
  ['lena', invite('paul'), 'forbidden', 'Join this account before acting in it.'],
  ['mia', invite('paul'), 'forbidden', cannotManage],
  ['adam', invite('paul', 'admin'), 'forbidden', 'Your role cannot issue this invitation.'],
  ['olga', invite('mia'), 'conflict', 'This person is already a member or invited.'],
  ['adam', setRole('mia', 'admin'), 'forbidden', 'Only an owner can change roles.'],
  ['olga', setRole('lena', 'admin'), 'unavailable', 'This membership has ended.'],
  ['olga', setRole('olga', 'admin'), 'last_owner', 'Assign another owner before stepping down.'],
  ['olga', remove('olga'), 'last_owner', 'Assign another owner before leaving.'],
  ['mia', remove('max'), 'forbidden', cannotManage],
  ['adam', remove('olga'), 'forbidden', 'Your role cannot remove this member.'],
  ['mia', profile('max'), 'forbidden', "You cannot change this person's calling profile."],
  ['adam', profile('olga'), 'forbidden', "You cannot change this person's calling profile."],
  ['mia', profile('mia', '', [' ']), 'invalid', 'Use visible words for the name and specialties.'],
  [
    'mia',
    profile('mia', 'M\u202Eia'),
    'invalid',
    'Use visible words for the name and specialties.',
  ],
  ['mia', profile('mia', '', Array(9).fill('x')), 'invalid', 'Invalid request.'],
  ['mia', allocate('office'), 'forbidden', cannotManage],
  ['olga', allocate('stranger'), 'forbidden', 'This number is not controlled by this account.'],
  [
    'olga',
    allocate('office', 'lena-here'),
    'unavailable',
    'Choose someone who is in this account now.',
  ],
  [
    'olga',
    allocate('home'),
    'conflict',
    'End the current allocation before reassigning this line.',
  ],
  [
    'olga',
    { type: 'end_allocation', allocationId: 'mia-before' },
    'unavailable',
    'This line allocation has ended.',
  ],
  ['mia', { type: 'rename', name: 'Ours' }, 'forbidden', cannotManage],
  ['olga', { type: 'rename', name: '   ' }, 'invalid', 'Give the account a visible name.'],
  ['olga', { type: 'rename', name: ` ${'x'.repeat(80)}` }, 'invalid', 'Invalid request.'],
])('%s sending %j is refused: %s, %s', (actor, command, reason, message) => {
  // Both fields are compared, since many rules share a reason and differ only in their sentence.
  expect(() => by(actor, command)).toThrow(expect.objectContaining({ reason, message }));
});

test('each command raises the revision by one and keeps the name trimmed', () => {
  const renamed = by('adam', { type: 'rename', name: ' Novak & Co ' }, family, 120);
  // Spreading the family into the expected value also proves that members, invitations and
  // allocations stay as they were.
  expect(renamed).toEqual({ ...family, name: 'Novak & Co', revision: 8, updatedAt: 120 });
});

test('a command from before the last change, or under a used identity, is a conflict', () => {
  const rename = { type: 'rename', name: 'Ours' } as const;
  // The family was last changed at 100, so 99 is one too early.
  expect(() => by('olga', rename, family, 99)).toThrow(
    'This account changed. Refresh before trying again.',
  );
  // 'shared-now' is the id of an allocation, which shows that identities are compared across all
  // parts of the state. The time 100 passes the earlier check, so this one is reached.
  const context = {
    actorOwnerAccountId: 'olga',
    newId: 'shared-now',
    now: 100,
    controlledLineAssignmentIds: [],
  };
  expect(() => changeSharedWorkspace(family, rename, context)).toThrow(
    'This operation identity has already been used.',
  );
});

describe('an invitation', () => {
  const unavailable = 'This invitation is not available to accept.';

  test('brings its recipient in with its role, once', () => {
    const invited = by('olga', invite('paul', 'admin'));
    // Mia is an active member, but the invitation names Paul. Paul in turn can accept without
    // being a member yet.
    expect(() => by('mia', accept(invited), invited)).toThrow(unavailable);
    const joined = by('paul', accept(invited), invited, 200);
    expect(joined.memberships.at(-1)).toMatchObject({
      ownerAccountId: 'paul',
      role: 'admin',
      joinedAt: 200,
    });
    expect(lastInvitation(joined).status).toBe('accepted');
    expect(() => by('paul', accept(joined), joined)).toThrow(unavailable);
  });

  test('runs out after seven days; then the person can be invited again', () => {
    const invited = by('olga', invite('paul'));
    const { expiresAt, id } = lastInvitation(invited);
    expect(expiresAt).toBe(100 + 7 * day);
    // The expiry itself is already too late: accepting fails at that instant, and one millisecond
    // earlier the invitation still blocks a second one.
    expect(() => by('paul', accept(invited), invited, expiresAt)).toThrow(unavailable);
    expect(() => by('olga', invite('paul'), invited, expiresAt - 1)).toThrow(
      'This person is already a member or invited.',
    );
    const again = by('olga', invite('paul'), invited, expiresAt);
    // The expired invitation stays in the list and can still be revoked by its id, without
    // touching the newer one.
    const revoked = by('adam', { type: 'revoke_invitation', invitationId: id }, again);
    expect(revoked.invitations.map(({ status }) => status)).toEqual(['revoked', 'pending']);
  });

  test('an admin revokes only what is for members, and nothing twice', () => {
    const invited = by('olga', invite('paul', 'admin'));
    const revoke = { type: 'revoke_invitation', invitationId: lastInvitation(invited).id } as const;
    // Adam can invite members but not admins, and the same limit applies to revoking.
    expect(() => by('adam', revoke, invited)).toThrow('Your role cannot revoke this invitation.');
    const revoked = by('olga', revoke, invited);
    expect(() => by('olga', revoke, revoked)).toThrow('This invitation is no longer pending.');
  });

  // The expected statuses follow the order of the invitations: Olga's for an admin, Olga's for a
  // member, Adam's for a member. As an admin she could still issue the second, as a member
  // neither. Adam's is untouched, because only the issuer's own rights count.
  test.each([
    ['becomes admin', setRole('olga', 'admin'), ['revoked', 'pending', 'pending']],
    ['becomes member', setRole('olga', 'member'), ['revoked', 'revoked', 'pending']],
    ['stays owner', setRole('olga', 'owner'), ['pending', 'pending', 'pending']],
    ['leaves', remove('olga'), ['revoked', 'revoked', 'pending']],
  ])('what its issuer could not issue any more is revoked when they %s', (_case, command, left) => {
    // Max must become an owner first, or Olga's stepping down or leaving would be refused as the
    // last owner's.
    let state = by('olga', setRole('max', 'owner'));
    state = by('olga', invite('paul', 'admin'), state);
    state = by('olga', invite('petra'), state);
    state = by('adam', invite('piotr'), state);
    expect(by('olga', command, state).invitations.map(({ status }) => status)).toEqual(left);
  });
});

test('a removed member loses their lines at that moment, shared ones stay', () => {
  const { allocations, memberships } = by('adam', remove('max'), family, 300);
  expect(memberships.find(({ id }) => id === 'max-here')?.endedAt).toBe(300);
  // In fixture order: the shared line runs on, Mia's old allocation keeps its end at 50, and Max's
  // ends at 300 together with his membership.
  expect(allocations.map(({ endedAt }) => endedAt)).toEqual([undefined, 50, 300]);
});

test('a line goes from one person to another by way of being free', () => {
  // 'mobile' is held by Max, and allocating it to Mia directly would be a conflict. Ending his
  // allocation at 150 frees it for the one that starts at 160.
  const freed = by('adam', { type: 'end_allocation', allocationId: 'max-now' }, family, 150);
  const { allocations } = by('adam', allocate('mobile', 'mia-here'), freed, 160);
  expect(allocations.at(-1)).toMatchObject({
    lineAssignmentId: 'mobile',
    audience: { kind: 'member', membershipId: 'mia-here' },
    startedAt: 160,
  });
});

test('a calling profile is kept trimmed and may be empty', () => {
  const state = by('mia', profile('mia', ' Mia ', [' Garden ']));
  expect(state.memberships[2]?.callProfile).toEqual({
    name: 'Mia',
    expertise: ['Garden'],
    acceptingCalls: true,
  });
  // Index 2 is Mia in the fixture. An owner may change her profile, and the empty list replaces
  // 'Garden' instead of being merged with it.
  expect(by('olga', profile('mia'), state).memberships[2]?.callProfile?.expertise).toEqual([]);
});

test('a new workspace has its creator as its only owner', () => {
  const context = {
    actorOwnerAccountId: 'olga',
    newId: 'abc',
    now: 5,
    controlledLineAssignmentIds: [],
  };
  // One new identity serves twice, under different prefixes, so the workspace and its first
  // membership never share an id.
  expect(createSharedWorkspace({ kind: 'business', name: ' Shop ' }, context)).toEqual({
    id: 'workspace:abc',
    kind: 'business',
    name: 'Shop',
    revision: 0,
    createdAt: 5,
    updatedAt: 5,
    memberships: [{ id: 'creator:abc', ownerAccountId: 'olga', role: 'owner', joinedAt: 5 }],
    invitations: [],
    allocations: [],
  });
  // A zero-width space is a character, yet nothing anybody could see, so a check for an empty
  // string would let it through.
  const nameless = () => createSharedWorkspace({ kind: 'family', name: '\u200B' }, context);
  expect(nameless).toThrow('Give the account a visible name.');
});
