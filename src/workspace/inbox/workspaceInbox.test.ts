/*
 * Checks which inbox is dropped when a seventh is shown.
 */
import { createKeptInboxes } from './workspaceInbox';

test('the six inboxes shown last are found as they were left', () => {
  const kept = createKeptInboxes();
  // Showing "1" again makes it the newest, so "7" pushes out "2".
  for (const namespace of '1234561') kept.show(namespace).actions.setQuery(namespace);
  kept.show('7');
  expect(['1', '2'].map((namespace) => kept.show(namespace).session.get().query)).toEqual([
    '1',
    '',
  ]);
});
