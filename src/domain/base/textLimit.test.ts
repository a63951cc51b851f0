/*
 * Checks that WorkspaceName counts UTF-16 units: 40 of these emoji make 80 and fit, 41 make 82 and
 * don't.
 */
import { WorkspaceName } from '../accounts/workspaces/sharedWorkspace';

test('an emoji counts as two', () => {
  const fits = (name: string) => WorkspaceName.safeParse(name).success;
  expect([fits('🙂'.repeat(40)), fits('🙂'.repeat(41))]).toEqual([true, false]);
});
