import {
  type ContactGroup,
  type ContactGroups,
  type GroupRule,
  defaultContactGroups,
  SettingReviewRequired,
} from '@/domain';
import {
  addGroup,
  changeGroup,
  type GroupsChange,
  orderGroups,
  raiseGroup,
  removeGroup,
  renameGroup,
  setGroupRule,
} from './groupChanges';
import { groupSummary } from './groupWording';
import { awayGroups } from './storedGroups';

const stored = defaultContactGroups;
const family = stored.groups[0]!;
const ids = (groups: ContactGroup[]) => groups.map(({ id }) => id);
const group = (id: string, name = id) => ({ ...family, id, name, numbers: ['+12025550119'] });

test('a chosen order moves groups without bringing back their old content', () => {
  expect(raiseGroup('family')(stored)).toBe(stored);
  const order = raiseGroup('vip')(stored).groups;
  const newer = { groups: [group('new'), group('family', 'Kin'), ...stored.groups.slice(1)] };
  const { groups } = orderGroups(order)(newer);
  expect(ids(groups)).toEqual(['family', 'vip', 'work', 'new']);
  expect(groups[0]!.name).toBe('Kin');
});

test('a new group never takes the id of the seeded clients', () => {
  expect(addGroup(' VIP ')({ groups: [] }).groups).toMatchObject([{ id: 'vip-2', name: 'VIP' }]);
});

test('a declined group hears nothing of the brief', () => {
  const blocked = setGroupRule({ incoming: 'blocked', disclosure: ['back'] })(family);
  expect(blocked.rule).toMatchObject({ whenAway: 'intake', disclosure: [] });
  expect(groupSummary(blocked, 1)).toBe('1 person · Declined');
});

test('a name that changed elsewhere is not written over', () => {
  expect(() => renameGroup('Kin', 'Folks')(family)).toThrow(SettingReviewRequired);
  expect(renameGroup('Family', 'Folks')(family)).toBe(family);
});

test('with two groups that could be the clients, each is listed once', () => {
  const blocked = setGroupRule({ incoming: 'blocked' })(group('pests'));
  const groups = [group('vip', 'Clients'), family, blocked, group('clients', 'Customers')];
  expect(ids(awayGroups({ groups }))).toEqual(['clients', 'vip']);
});

test.each<[string, GroupsChange]>([
  ['a new group', addGroup('Club')],
  ['a group less', removeGroup('work')],
  ['an order', orderGroups([...stored.groups].reverse())],
  ['a raised group', raiseGroup('vip')],
  ['a rule', changeGroup('family', setGroupRule({ whenAway: 'intake' }))],
])('%s keeps what only a newer app knows', (_, change) => {
  const newer = { ringtone: 'bells', whenAway: 'voicemail', disclosure: ['back'] };
  const groups = stored.groups.map((one) => ({
    ...one,
    colour: 'red',
    rule: { ...one.rule, ...newer } as GroupRule,
  }));
  const changed = change({ groups, version: 2 } as ContactGroups);
  expect(changed).toMatchObject({ version: 2 });
  const family = changed.groups.find(({ id }) => id === 'family');
  expect(family).toMatchObject({ colour: 'red', rule: { ringtone: 'bells' } });
  expect(changed.groups.find(({ id }) => id === 'vip')).toBe(groups.at(-1));
});
