/*
 * Checks the two ways in which a document of groups is read, one that falls back to the defaults
 * and one that throws, and the tidying that they share. It also covers the renaming of the old
 * seeded group and the withdrawal of grants for brief items that no longer exist.
 */
import { type ContactGroup, defaultContactGroups } from './contactGroups';
import { acceptContactGroups, keepBriefGrants, storedContactGroups } from './contactGroupsDocument';

const number = '+14155550199';
const group = (id: string, name: string, numbers: string[] = []): ContactGroup => ({
  id,
  name,
  rule: { incoming: 'ring', whenAway: 'handle', disclosure: ['a', 'b'], ringThroughDnd: false },
  numbers,
});
const storedNames = (...groups: ContactGroup[]) =>
  storedContactGroups({ groups }).groups.map(({ name }) => name);

describe('the seeded group of older accounts', () => {
  // The match on 'VIP' ignores outer spaces but not case, so ' VIP ' is renamed and 'Vip' is taken
  // as the owner's own wording. The check for a rival 'Clients' ignores both.
  test.each([
    ['gets its present name', [group('vip', ' VIP ', [number])], ['Clients']],
    ['keeps a name that the owner wrote', [group('vip', 'Vip')], ['Vip']],
    [
      'stays beside another of that name',
      [group('vip', 'VIP', [number]), group('a', 'clients')],
      ['VIP', 'clients'],
    ],
    [
      'goes when it is empty beside another of that name',
      [group('a', 'CLIENTS '), group('vip', 'VIP')],
      ['CLIENTS'],
    ],
  ])('%s', (_name, groups, names) => {
    expect(storedNames(...groups)).toEqual(names);
  });
});

test('an accepted document is tidied', () => {
  const given = { groups: [group('a', ' Friends ', [number, number])] };
  expect(acceptContactGroups(given)).toEqual({ groups: [group('a', 'Friends', [number])] });
});

const unreadable = "Check each group's name and rules.";
// Length is checked before trimming, so a space and 40 letters are refused. The row of blank names
// also repeats its id, which shows that the missing name is reported first.
test.each([
  [undefined, unreadable],
  [[group('a', ` ${'x'.repeat(40)}`)], unreadable],
  [[group('a', 'A', ['4155550199'])], unreadable],
  [Array.from({ length: 21 }, (_, index) => group(`a${index}`, `A${index}`)), unreadable],
  [[group('a', '   '), group('a', '   ')], 'Give every group a name.'],
  [[group('a', 'Work'), group('a', 'work ')], 'Each group needs its own name.'],
  [[group('a', 'Work'), group('a', 'Home')], 'Each group needs its own identity.'],
])('groups %# are refused', (groups, message) => {
  expect(() => acceptContactGroups({ groups })).toThrow(message);
  if (message === unreadable) expect(storedContactGroups({ groups })).toBe(defaultContactGroups);
});

test('groups hear only of brief items that are there', () => {
  // The name keeps its spaces because taking back grants doesn't normalize the document.
  const kept = keepBriefGrants({ groups: [group('a', ' A ')] }, ['b', 'c']);
  expect(kept.groups[0]).toMatchObject({ name: ' A ', rule: { disclosure: ['b'] } });
  expect(keepBriefGrants(kept, ['b'])).toBe(kept);
});
