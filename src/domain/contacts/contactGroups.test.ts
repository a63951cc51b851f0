/*
 * Checks how group rules are reduced to the settings that take effect, how numbers join and leave
 * a group, and which group decides for a caller. The fixtures build rules and groups in place, so
 * a case states just the fields it changes. Many checks compare with toBe, because callers are
 * given back the same object when nothing changes.
 */
import {
  type ContactGroup,
  effectiveGroupRule,
  groupsForNumber,
  type GroupRule,
  mergeGroupRules,
  setGroupMembership,
} from './contactGroups';

const number = '+14155550199';
const other = '+14155550188';
/**
 * The repeated 'a' keeps this rule from being in effective form, so even the row that changes no
 * field expects a shorter disclosure list.
 */
const rule: GroupRule = {
  incoming: 'ring',
  whenAway: 'handle',
  disclosure: ['a', 'a', 'b'],
  ringThroughDnd: true,
};
const group = (id: string, fields: Partial<ContactGroup> = {}): ContactGroup => ({
  id,
  name: id,
  rule,
  numbers: [],
  ...fields,
});

test.each<[Partial<GroupRule>, Partial<GroupRule>]>([
  [{}, { disclosure: ['a', 'b'] }],
  [{ incoming: 'assistant_only' }, { disclosure: ['a', 'b'], ringThroughDnd: false }],
  [{ incoming: 'screen', whenAway: 'intake' }, { disclosure: [] }],
  [
    { incoming: 'blocked', assistantModels: { preset: 'economy' } },
    { whenAway: 'intake', disclosure: [], ringThroughDnd: false },
  ],
])('a rule with %j becomes one with %j', (fields, effective) => {
  // Later spreads win, so a row's second object names just what the reduction alters. For 'screen'
  // with 'intake' that is the disclosure list alone, and ringing through stays true.
  const result = { ...rule, ...fields, ...effective };
  expect(effectiveGroupRule({ ...rule, ...fields })).toEqual(result);
  // Reducing a reduced rule must return that very object, not an equal copy.
  expect(effectiveGroupRule(result)).toBe(result);
});

test('numbers join one group and leave it again', () => {
  const groups = { groups: [group('family', { numbers: [number] }), group('work')] };
  // Of the three, just `other` is added: '4155550188' lacks the plus sign and is dropped, and
  // `number` is already a member.
  const added = setGroupMembership(groups, 'family', ['4155550188', other, number], true);
  expect(added).toEqual({
    groups: [group('family', { numbers: [number, other] }), group('work')],
  });
  expect(setGroupMembership(added, 'family', [other], false)).toEqual(groups);
  expect(added.groups[1]).toBe(groups.groups[1]);
});

test.each([
  ['friends', [other], true],
  ['family', [number, '4155550188'], true],
  ['family', [other], false],
] as const)(
  'with nothing to change in %s for %j the document stays the same object',
  (id, numbers, add) => {
    const groups = { groups: [group('family', { numbers: [number] }), group('work')] };
    expect(setGroupMembership(groups, id, numbers, add)).toBe(groups);
  },
);

test("a caller's first group gives the rule", () => {
  const strict = { ...rule, incoming: 'blocked' as const };
  const groups = {
    groups: [
      group('family', { numbers: [other] }),
      group('work', { numbers: [number], rule: strict }),
      group('vip', { numbers: [other, number] }),
    ],
  };
  const found = groupsForNumber(groups, number);
  expect(found.map(({ id }) => id)).toEqual(['work', 'vip']);
  // The number is in 'work' and 'vip', and 'work' stands first, so its blocked rule wins whole;
  // nothing of the 'vip' rule is mixed in.
  expect(mergeGroupRules(found.map((each) => each.rule))).toEqual(effectiveGroupRule(strict));
  expect(groupsForNumber(groups, '4155550199')).toEqual([]);
  expect(groupsForNumber(groups, undefined)).toEqual([]);
  expect(mergeGroupRules([])).toBeUndefined();
});
