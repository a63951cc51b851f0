/*
 * Checks the two merges that keep a confirmed setting on screen: a receipt laid over the workspace
 * held, and a network read laid over the latest one. Each workspace blocks a single name, so the
 * name that is left tells which side won.
 */
import type { WorkspaceSnapshot } from '@/domain';
import { emptyWorkspace } from '../sync/workspaceState';
import { retainConfirmedWorkspaceSettings, withConfirmedSetting } from './confirmedSettings';

const blocking = (name: string, revision: number, ownerAccountId = 'maya'): WorkspaceSnapshot => ({
  ...emptyWorkspace,
  ownerAccountId,
  callerBlockList: { numbers: [name] },
  settingRevisions: { callerBlockList: revision },
});

const receipt = (revision: number) =>
  ({
    accountId: 'maya',
    key: 'callerBlockList',
    document: { settings: { numbers: ['confirmed'] as string[] }, revision },
  }) as const;

// Equal revisions (5 and 5) let the receipt in, since only a higher one held counts as newer. In
// the last row 5 beats 1, but the workspace is another owner's.
test.each([
  [blocking('held', 5), 4, 'held'],
  [blocking('held', 5), 5, 'confirmed'],
  [blocking('held', 1, 'jonas'), 5, 'held'],
])('a receipt never replaces a newer value, nor another owner’s (%#)', (held, revision, shown) => {
  expect(withConfirmedSetting(held, receipt(revision)).callerBlockList?.numbers).toEqual([shown]);
});

// The read is at revision 2 throughout. The latest value survives only at 3, for the same owner,
// and against a network read.
test.each([
  ['network', blocking('confirmed', 3), 'confirmed'],
  ['network', blocking('confirmed', 2), 'read'],
  ['network', blocking('confirmed', 3, 'jonas'), 'read'],
  ['cache', blocking('confirmed', 3), 'read'],
] as const)('a read from before a save does not take it back (%#)', (source, latest, shown) => {
  const workspace = retainConfirmedWorkspaceSettings(blocking('read', 2), latest, source, 'maya');
  // Compares whole workspaces, so a kept value must bring its revision along: 'confirmed' with 3,
  // 'read' with 2.
  expect(workspace).toEqual(blocking(shown, shown === 'read' ? 2 : 3));
});

test('restored markers only ever move a conversation forward', () => {
  const marker = (peer: string, through: number, ...idsAtThrough: string[]) => ({
    lineId: 'line',
    peer,
    through,
    idsAtThrough,
  });
  const conversationReads = [marker('+1', 5, 'a'), marker('+2', 5, 'b'), marker('+3', 5, 'c')];
  // One marker for each case: +4 is new, +3 moves from 5 to 6, +2 ties at 5 and joins the ids, and
  // +1 lies behind at 4 and is ignored.
  const reads = [marker('+4', 1), marker('+3', 6), marker('+2', 5, 'x', 'b'), marker('+1', 4)];
  expect(
    withConfirmedSetting({ ...emptyWorkspace, conversationReads }, { ...receipt(1), reads })
      .conversationReads,
  ).toEqual([marker('+1', 5, 'a'), marker('+2', 5, 'b', 'x'), marker('+3', 6), marker('+4', 1)]);
});
