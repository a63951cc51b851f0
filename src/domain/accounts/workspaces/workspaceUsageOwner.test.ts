/*
 * Checks which of several memberships is chosen to pay, and that none is when no active owner
 * exists.
 */
import type { WorkspaceMembership } from './sharedWorkspace';
import { workspaceUsageOwner } from './workspaceUsageOwner';

const member = (
  ownerAccountId: string,
  joinedAt: number,
  rest: Partial<WorkspaceMembership> = {},
): WorkspaceMembership => ({
  id: ownerAccountId,
  ownerAccountId,
  role: 'owner',
  joinedAt,
  ...rest,
});

test('the first active owner pays, the account id deciding between two who joined together', () => {
  const gone = member('ada', 1, { endedAt: 2 });
  const admin = member('ben', 1, { role: 'admin' });
  // Only eva, dan and Cia are active owners; dan and Cia share the earliest time, 5, and the id
  // breaks the tie.
  expect(
    workspaceUsageOwner([gone, admin, member('eva', 9), member('dan', 5), member('Cia', 5)]),
  ).toBe('Cia');
  expect(workspaceUsageOwner([gone, admin])).toBeUndefined();
});
