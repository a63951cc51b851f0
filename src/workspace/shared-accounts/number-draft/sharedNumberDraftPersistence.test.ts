/*
 * Checks when the right to save an account's number choices ends: on a demotion, a new membership,
 * a departure or a refusal by the service. Both tests start from a confirmed membership with
 * choices already admitted, which shows that the right is looked at again when the save runs.
 */
import {
  emptyNumberDiscoveryDraft,
  type WorkspaceDirectoryView,
  type WorkspaceOverview,
} from '@/domain';
import { createSharedNumberDraftPersistence } from './sharedNumberDraftPersistence';

const NO_ACCESS = 'These number choices no longer have access to this account.';

const listed = (role: string, id = 'family') =>
  ({ workspaces: [{ id, role }], invitations: [] }) as unknown as WorkspaceDirectoryView;
const seenAs = (id: string, role: string, workspaceId = 'family') =>
  ({ workspace: { id: workspaceId }, members: [{ id, role, isYou: true }] }) as WorkspaceOverview;

/**
 * Starting comes first, since confirm() does nothing before start().
 */
function confirmed() {
  const save = jest.fn(async () => emptyNumberDiscoveryDraft());
  const persistence = createSharedNumberDraftPersistence('maya', save);
  persistence.start();
  persistence.confirm('family', 'me');
  const scope = persistence.getSnapshot().get('family')!;
  return { save, persistence, scope, admitted: scope.admit(emptyNumberDiscoveryDraft()) };
}

test.each([
  ['was demoted in the directory', listed('member'), null],
  ['was demoted in the overview', listed('admin'), seenAs('me', 'member')],
  ['has joined anew', listed('admin'), seenAs('me-again', 'admin')],
  ['has left', listed('admin', 'other'), null],
])('choices of a member who %s are not sent', async (_, directory, overview) => {
  const { save, persistence, admitted } = confirmed();
  persistence.reconcile(directory, overview);
  await expect(admitted()).rejects.toThrow(NO_ACCESS);
  expect(save).not.toHaveBeenCalled();
});

test('the right outlasts a look at another account, but not a refusal', async () => {
  const { save, persistence, scope, admitted } = confirmed();
  // The overview is of 'business', so being a mere member there says nothing about 'family', and
  // confirming the same membership again keeps the same scope.
  persistence.reconcile(listed('admin'), seenAs('other', 'member', 'business'));
  persistence.confirm('family', 'me');
  // After the 500 the same admitted save can run again; the 404 takes the right away, and then
  // even admitting throws.
  save.mockRejectedValueOnce({ status: 500 }).mockRejectedValueOnce({ status: 404 });
  await expect(admitted()).rejects.toEqual({ status: 500 });
  expect(scope.isCurrent()).toBe(true);
  await expect(admitted()).rejects.toEqual({ status: 404 });
  expect(() => scope.admit(emptyNumberDiscoveryDraft())).toThrow(NO_ACCESS);
});
