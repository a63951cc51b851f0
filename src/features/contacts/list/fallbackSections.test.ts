/*
 * Checks how contacts, directory rows and favorite ids become sections, and how a row is put into
 * words for a screen reader. Small factories build the input, and `names` flattens sections into
 * strings that are easy to compare. The section tests start from a fresh cache; the one on
 * rebuilding shares its cache between two calls on purpose.
 */
import type { OwnerContactReplica } from '@/domain';
import type { DirectoryRow } from '@/workspace';
import { fallbackRow, fallbackSections, type RowCache } from './fallbackSections';
import { rowHint } from './listWording';

/**
 * The id equals the name, so favorites and rows can refer to a person by name.
 */
const person = (name: string, fields: Partial<OwnerContactReplica> = {}): OwnerContactReplica => ({
  id: name,
  name,
  detail: '+442079460321',
  source: 'Phone',
  ...fields,
});

/**
 * Returns an entry for the `Map` constructor; `fields` come last and override the defaults.
 */
const rowOf = (id: string, fields: Partial<DirectoryRow>): [string, DirectoryRow] => [
  id,
  { id, name: id, detail: 'Talked today', searchText: id, favorite: false, ...fields },
];

const names = (sections: ReturnType<typeof fallbackSections>) =>
  sections.map(({ title, data }) => `${title}: ${data.map(({ name }) => name).join(', ')}`);

// 'eli' and ' Eva' share a letter, so case and leading space don't count, while 'É' stays apart
// from 'E'. The nameless contact is shown by its formatted number and goes under '#', which comes
// last although that contact is first in the input.
test('letters come as they first occur, and all that is no letter comes last', () => {
  const contacts = ['', '🙂 Kim', '24h', 'eli', 'Émile', ' Eva', '李'].map((name) => person(name));
  expect(names(fallbackSections(contacts, new Map(), [], 'all', new WeakMap()))).toEqual([
    'E: eli,  Eva',
    'É: Émile',
    '李: 李',
    '#: +44 20 7946 0321, 🙂 Kim, 24h',
  ]);
});

test.each([
  ['favorites', ['B: Bo']],
  ['follow-up', ['C: Cy']],
  ['group:vip', ['A: Al']],
  ['group:gone', []],
  ['unheard-of', ['A: Al', 'B: Bo', 'C: Cy']],
])('the filter %s', (filter, shown) => {
  // Al is known by a group, Cy by a follow-up, and Bo has no row at all, just a favorite id. A
  // group nobody is in gives an empty list, but an unknown filter shows everyone.
  const rows = new Map([rowOf('Al', { groupIds: ['vip'] }), rowOf('Cy', { hasFollowUp: true })]);
  const contacts = ['Al', 'Bo', 'Cy'].map((name) => person(name));
  expect(names(fallbackSections(contacts, rows, ['Bo'], filter, new WeakMap()))).toEqual(shown);
});

test('only a row whose inputs changed is built again, and no detail is written for it', () => {
  const contacts = ['Al', 'Amy', 'Ann'].map((name) => person(name));
  const detail = jest.fn(() => '');
  const rows = new Map(contacts.map(({ id }) => rowOf(id, {})));
  // Replaces the plain value with a getter, so that merely reading a detail while rows are built
  // would be counted.
  rows.forEach((row) => Object.defineProperty(row, 'detail', { get: detail }));
  const cache: RowCache = new WeakMap();
  const [before] = fallbackSections(contacts, rows, [], 'all', cache);
  // Ann gets a new directory row and, in the next call, Amy becomes a favorite. Al has neither
  // change and must come back as the very same object.
  const changed = new Map([...rows, rowOf('Ann', { badge: '1 follow-up' })]);
  const [after] = fallbackSections(contacts, changed, ['Amy'], 'all', cache);
  expect(after!.data.map((row, place) => row === before!.data[place])).toEqual([
    true,
    false,
    false,
  ]);
  expect(detail).not.toHaveBeenCalled();
});

// An organization goes before a relationship, and the number is used when there is neither and no
// row. With a row, its own detail leads. 'Work' is spoken as "Work line", while ' HOTLINE ' is
// trimmed and gets no second "line".
test.each([
  [{ organization: 'Acme', relationship: 'Aunt' }, undefined, 'Acme. Favorite'],
  [{}, undefined, '+44 20 7946 0321. Favorite'],
  [{}, 'Work', 'Talked today. Work line. 1 follow-up. Favorite'],
  [{}, ' HOTLINE ', 'Talked today. HOTLINE. 1 follow-up. Favorite'],
])('a row is spoken with its marks: %j, %s', (fields, lineLabel, hint) => {
  const marks = { lineIcon: 'work', lineTone: 'lineWork', badge: '1 follow-up' } as const;
  const row = lineLabel ? rowOf('Al', { ...marks, lineLabel })[1] : undefined;
  expect(rowHint(fallbackRow(person('Al', fields), row, new Set(['Al'])))).toBe(hint);
});
