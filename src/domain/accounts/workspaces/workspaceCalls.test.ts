/*
 * Checks who may go on with a call, handle a conversation or be handed a call, and how a long
 * workspace name is cut. The cases share one family fixture and vary the allocation, the member or
 * the time.
 */
import { claimWorkspaceThread } from './claimWorkspaceThread';
import { family, outcomeOf } from './family.fixture';
import { defaultWorkspaceAvailability } from './sharedWorkspaceDefaults';
import { authorizeWorkspaceActiveCall, type CallAssignment } from './workspaceActiveCall';
import { workspaceCallCandidates } from './workspaceCallCandidates';

const membershipEnded = "This call's membership has ended.";

// The second value is either the id of the allocation returned or the message of the refusal.
// Lena's row shows that an ended membership stops a call even though the shared allocation still
// runs.
test.each<[CallAssignment | undefined, string]>([
  [{ allocationId: 'shared-now' }, 'shared-now'],
  [{ allocationId: 'max-now', actorMembershipId: 'max-here' }, 'max-now'],
  [undefined, 'This call has no current assignment.'],
  [{ allocationId: 'mia-before' }, "This call's assignment has ended."],
  [{ allocationId: 'shared-now', actorMembershipId: 'lena-here' }, membershipEnded],
  [
    { allocationId: 'max-now', actorMembershipId: 'mia-here' },
    'This line allocation is not available to you.',
  ],
])('a call under %j goes on: %s', (assignment, outcome) => {
  expect(outcomeOf(() => authorizeWorkspaceActiveCall(family, assignment).id)).toBe(outcome);
});

// The third argument is the membership handling the conversation so far. Lena's has ended, so Mia
// may claim without more ado; Max's is active, so she needs the explicit takeover flag.
test('one member at a time handles a conversation', () => {
  expect(claimWorkspaceThread(family, 'mia', undefined)).toBe('mia-here');
  expect(claimWorkspaceThread(family, 'mia', 'lena-here')).toBe('mia-here');
  expect(claimWorkspaceThread(family, 'mia', 'max-here', true)).toBe('mia-here');
  expect(() => claimWorkspaceThread(family, 'mia', 'max-here')).toThrow(
    'Another member is handling this conversation. Review it before taking over.',
  );
});

test('a call can be handed to those who may use its line now', () => {
  // Mia declines calls here although her tablet is reachable, so her availability can turn false
  // only through the profile.
  const state = {
    ...family,
    memberships: family.memberships.map((member) =>
      member.id === 'mia-here'
        ? { ...member, callProfile: { name: 'Mia', expertise: ['garden'], acceptingCalls: false } }
        : member,
    ),
  };
  const devices = [
    { id: 'tablet', ownerAccountId: 'mia', reachable: true },
    { id: 'old phone', ownerAccountId: 'max', reachable: false },
    { id: 'phone', ownerAccountId: 'max', reachable: true },
  ];
  const candidates = (allocationId: string, occurredAt: number) =>
    workspaceCallCandidates({ state, scope: { allocationId, occurredAt }, devices });

  // Array matching also compares the length, so this proves that Max is left out. Olga owns none
  // of the devices and is therefore unavailable.
  expect(candidates('shared-now', 25)).toMatchObject([
    { actor: 'olga-here', available: false, deviceIds: [] },
    { actor: 'adam-here' },
    { actor: 'mia-here', name: 'Mia', expertise: ['garden'], available: false },
  ]);
  // Max has no profile name, so the workspace's name stands in. One reachable device of two is
  // enough to be available.
  expect(candidates('max-now', 70)).toEqual([
    {
      actor: 'max-here',
      name: 'someone at The Novaks',
      expertise: [],
      available: true,
      deviceIds: ['old phone', 'phone'],
      reachableDeviceIds: ['phone'],
    },
  ]);
  expect(candidates('mia-before', 30)).toEqual([]);
});

test('callers hear a long name cut, but never half a character', () => {
  // The emoji takes two UTF-16 units: 59 + 2 = 61 exceeds the limit of 60, so it is dropped whole
  // instead of leaving half a pair at the end.
  const { nameForCallers } = defaultWorkspaceAvailability({ name: `${'x'.repeat(59)}😀 and Co` });
  expect(nameForCallers).toBe('x'.repeat(59));
});
