/*
 * Checks how stored numbers are grouped into rows of people, who is offered for a list, and how
 * far a contact is on it. The saved contacts are read through accountNames with a US line, so
 * national spellings meet the listed numbers.
 */
import type { OwnerContactReplica } from '@/domain';
import { work } from '../records.fixture';
import { numberListCandidates, numberListRows, numberListState } from './numberLists';
import { accountNames } from './savedNames';

const [one, two, three] = ['+12025550111', '+12025550112', '+12025550113'] as const;

const person = (name: string, ...vizezNumbers: string[]): OwnerContactReplica => ({
  id: name.toLowerCase(),
  name,
  detail: '',
  source: '',
  vizezNumbers,
});

const contacts = [person('Zed', '(202) 555-0111', two), person('Ann', two), person('Nan', '*86')];

test('listed numbers gather under whom they belong to', () => {
  // Two people hold the first number, so its row is keyed by the number and names both. Zed alone
  // holds the last, so that row is keyed by his id.
  expect(numberListRows([two, three, one], accountNames({ contacts, lines: [work] }))).toEqual([
    { key: two, name: 'Ann, Zed', numbers: [two] },
    { key: three, numbers: [three] },
    { key: 'zed', name: 'Zed', numbers: [one] },
  ]);
});

// Zed stays on offer while one of his numbers is unlisted. Nan, saved only with *86, is never
// offered, not even for "AN". Digits find nobody, as only names are searched.
test.each([
  [[], '', ['Ann', 'Zed']],
  [[two], '', ['Zed']],
  [[], ' AN ', ['Ann']],
  [[], '0112', []],
])('beside %j, the query "%s" offers %j', (listed, query, people) => {
  const names = accountNames({ contacts, lines: [work] });
  const offered = numberListCandidates(contacts, names, listed, query, ['US']);
  expect(offered.map(({ contact }) => contact.name)).toEqual(people);
});

// Bo has a direct number, and only that is offered. Cy has just an extension at a number saved by
// itself, so nothing is left. Nobody saves Di's office by itself, so it stands for Di.
test.each([
  ['Bo', [two]],
  ['Cy', undefined],
  ['Di', [three]],
])('%s is put on a list by %j, never by an office that is saved', (name, numbers) => {
  const saved = [
    person('Bo', `${three} ext. 4`, two),
    person('Cy', `${one} ext. 7`),
    person('Di', `${three} ext. 5`),
    person('Hall Ltd', one),
    person('Reception', one),
  ];
  const names = accountNames({ contacts: saved, lines: [work] });
  const [offered] = numberListCandidates(saved, names, [], name, ['US']);
  expect(offered?.numbers).toEqual(numbers);
});

test('a contact without a number is on no list', () => {
  // With no numbers the count is 0, which would equal the length and read as "all" if "none"
  // weren't tested first.
  const states = [[], [three], [one, three], [one]].map((own) => numberListState([one, two], own));
  expect(states).toEqual(['none', 'none', 'some', 'all']);
});
