import type { SharedWorkspaceState, WorkspaceMembership } from './sharedWorkspace';

/** A family for tests, at minute 100: Olga owns it, Adam helps, Mia and Max are members. */

const member = (
  id: string,
  role: WorkspaceMembership['role'],
  joinedAt: number,
): WorkspaceMembership => ({ id: `${id}-here`, ownerAccountId: id, role, joinedAt });

export const family: SharedWorkspaceState = deepFreeze({
  id: 'workspace:family',
  kind: 'family',
  name: 'The Novaks',
  revision: 7,
  createdAt: 0,
  updatedAt: 100,
  memberships: [
    member('olga', 'owner', 0),
    member('adam', 'admin', 10),
    member('mia', 'member', 20),
    member('max', 'member', 30),
    { ...member('lena', 'member', 30), endedAt: 60 },
  ],
  invitations: [],
  allocations: [
    { id: 'shared-now', lineAssignmentId: 'home', audience: { kind: 'shared' }, startedAt: 10 },
    {
      id: 'mia-before',
      lineAssignmentId: 'mobile',
      audience: { kind: 'member', membershipId: 'mia-here' },
      startedAt: 25,
      endedAt: 50,
    },
    {
      id: 'max-now',
      lineAssignmentId: 'mobile',
      audience: { kind: 'member', membershipId: 'max-here' },
      startedAt: 50,
    },
  ],
});

/** Rules must not change what they are given: here they would fail. */
function deepFreeze<T>(value: T): T {
  if (typeof value === 'object' && value !== null) Object.values(value).forEach(deepFreeze);
  return Object.freeze(value);
}

/** For tables of cases: what a rule gives, or the sentence of its refusal. */
export function outcomeOf<Result>(rule: () => Result): Result | string {
  try {
    return rule();
  } catch (error) {
    return (error as Error).message;
  }
}
