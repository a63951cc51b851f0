import type { OwnerContactReplica } from '@/domain';
import { numberListCandidates, numberListRows, numberListState } from './numberLists';

const [one, two, three] = ['+12025550111', '+12025550112', '+12025550113'] as const;

const person = (name: string, ...vizezNumbers: string[]): OwnerContactReplica => ({
  id: name.toLowerCase(),
  name,
  detail: '',
  source: '',
  vizezNumbers,
});

const contacts = [person('Zed', '(202) 555-0111', two), person('Ann', two), person('Nan', '*86')];

test('listed numbers gather under the first contact that holds them', () => {
  expect(numberListRows([two, three, one], contacts, ['US'])).toEqual([
    { key: 'zed', name: 'Zed', numbers: [two, one] },
    { key: three, numbers: [three] },
  ]);
});

test.each([
  [[], '', ['Ann', 'Zed']],
  [[two], '', ['Zed']],
  [[], ' AN ', ['Ann']],
  [[], '0112', []],
])('beside %j, the query "%s" offers %j', (listed, query, names) => {
  const offered = numberListCandidates(contacts, listed, query, ['US']);
  expect(offered.map(({ contact }) => contact.name)).toEqual(names);
});

test('a contact without a number is on no list', () => {
  const states = [[], [three], [one, three], [one]].map((own) => numberListState([one, two], own));
  expect(states).toEqual(['none', 'none', 'some', 'all']);
});
