/*
 * Runs the two line checks and the account list against the shared family fixture. Each table row
 * compares what outcomeOf yields, either the id of the allocation granted or the sentence of the
 * refusal.
 */
import { family, outcomeOf } from './family.fixture';
import { authorizeWorkspaceLine, authorizeWorkspaceRecord } from './workspaceEntitlement';
import { workspacesForOwner } from './workspaceSummaries';

const notYours = 'This line allocation is not available to you.';

// An ended allocation still passes the entitlement step, so its own person hears that it has
// ended, not that it isn't available to her.
test.each([
  ['mia', 'shared-now', 'shared-now'],
  ['max', 'max-now', 'max-now'],
  ['olga', 'max-now', notYours],
  ['lena', 'shared-now', notYours],
  ['mia', 'unknown', notYours],
  ['mia', 'mia-before', 'This line allocation has ended.'],
])('%s uses the line of %s now: %s', (person, allocationId, outcome) => {
  const use = () => authorizeWorkspaceLine(family, person, allocationId).id;
  expect(outcomeOf(use)).toBe(outcome);
});

const outside = 'This record is outside your allocation or membership.';

// The start counts and the end does not: 25 and 49 are inside mia-before, 24 and 50 outside. A
// time of 30.5 fails validation before an allocation is looked up.
test.each([
  ['mia', 'mia-before', 25, 'mia-before'],
  ['mia', 'mia-before', 49, 'mia-before'],
  ['mia', 'mia-before', 24, outside],
  ['mia', 'mia-before', 50, outside],
  ['max', 'shared-now', 30, 'shared-now'],
  ['max', 'shared-now', 29, outside],
  ['max', 'mia-before', 30, notYours],
  ['max', 'shared-now', 30.5, 'Invalid request.'],
])('%s sees what happened under %s at %d: %s', (person, allocationId, occurredAt, outcome) => {
  const see = () => authorizeWorkspaceRecord(family, person, { allocationId, occurredAt }).id;
  expect(outcomeOf(see)).toBe(outcome);
});

test('people switch between their personal account and those they belong to', () => {
  const personal = { id: 'adam', kind: 'personal', name: 'Personal', role: 'owner' };
  expect(workspacesForOwner('adam', [family])).toEqual([
    personal,
    { id: 'workspace:family', kind: 'family', name: 'The Novaks', role: 'admin' },
  ]);
  // No active membership in the family leaves the personal entry alone.
  expect(workspacesForOwner('lena', [family])).toHaveLength(1);
});
