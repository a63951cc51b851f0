/*
 * Tests how contacts become rows, search results, filters and page counts. The first tests share
 * three contacts and one set of summaries, while the number and accent tests make contacts of
 * their own. Searches run through `createContactFallbackSearch` with the real search text, so
 * folding, number forms and order are tested together.
 */
import { call, contact, followUp, numberOf, summaryInputs } from '../directory.fixture';
import { createContactSummaries } from '../summaries/contactSummaries';
import { visibleContactCount } from './contactPages';
import { contactDirectorySnapshot } from './directoryDerivations';
import { appleDirectoryFilters, contactDirectoryFilters } from './directoryFilters';
import { contactDirectorySearchText, createContactFallbackSearch } from './directorySearch';

const contacts = [
  contact(1, { name: 'Zoë Adler', organization: 'Acme' }),
  contact(2, { name: '+12022000002' }),
  contact(3, { name: 'émile', detail: 'plumber', vizezNumber: undefined }),
];
/**
 * The call, the pending follow-up and the group all belong to the first contact, so only its row
 * is expected to carry marks.
 */
const summaries = createContactSummaries()(
  summaryInputs({
    contacts,
    calls: [call('a', 1)],
    followUps: [followUp('a', 'pending')],
    groups: [{ id: 'g', name: 'Family', numbers: [numberOf(1)] }],
  }),
);

test('a row travels with the fields that apply, and without the others', () => {
  const { rows } = contactDirectorySnapshot('scope', contacts, ['c1'], summaries);
  // `detail`, `searchText` and `number` are getters. Writing the rows as JSON reads them, as
  // enumerable properties, and leaves out fields that are undefined.
  const [full, numberOnly, nameOnly] = JSON.parse(JSON.stringify(rows));
  expect(full).toEqual({
    id: 'c1',
    name: 'Zoë Adler',
    detail: 'Acme · talked today',
    searchText: 'Zoë Adler +12022000001 (202) 200-0001 +1 202 200 0001 12022000001 Acme ',
    favorite: true,
    number: '(202) 200-0001',
    tone: expect.any(String),
    lineSymbol: 'briefcase.fill',
    lineIcon: 'work',
    lineTone: 'lineWork',
    lineLabel: 'Work',
    badge: '1 follow-up',
    badgeTone: 'warning',
    groupIds: ['g'],
    hasFollowUp: true,
  });
  // This contact's name is itself a number: it is shown formatted, and without initials there is
  // no avatar tone.
  expect(numberOnly).toMatchObject({ name: '(202) 200-0002', detail: '' });
  expect(numberOnly).not.toHaveProperty('tone');
  // The order counts here. `tone` comes last because it is assigned after the row literal, and
  // `number` is missing because it is only defined for a contact that has one.
  expect(Object.keys(nameOnly)).toEqual(['id', 'name', 'detail', 'searchText', 'favorite', 'tone']);
  expect(contactDirectorySnapshot('', contacts, []).rows).toEqual([]);
});

// The empty query finds everybody in collated order: the number first, then "émile" before "Zoë".
// The other cases cover case, accents, trailing spaces, and a number pasted with direction marks
// and special hyphens.
test.each([
  ['', ['c2', 'c3', 'c1']],
  ['ZOE ', ['c1']],
  ['Emile', ['c3']],
  ['PLUMBER', ['c3']],
  ['acme', ['c1']],
  ['(202) 200-0001', ['c1']],
  ['2022000002', ['c2']],
  ['\u202a202\u2011200\u20110002\u202c', ['c2']],
  ['nobody', []],
])('"%s" finds %j', (query, ids) => {
  const search = createContactFallbackSearch(contacts, contactDirectorySearchText);
  expect(search(query).map(({ id }) => id)).toEqual(ids);
  // `toBe` asks for the very same array. "ZOE " and its lower-case form with one more space both
  // normalize to "zoe", so the remembered result is returned.
  expect(search(`${query.toLowerCase()} `)).toBe(search(query));
});

// Each query writes a saved number another way: with a national leading zero, with a country code
// that was not saved, or in other digits. "07911 123" has to find +447911123456.
test.each([
  ['07911 123', ['c1']],
  ['+44 7911-123456', ['c1']],
  ['01512 3456', ['c2']],
  ['+1 202-555-0164', ['c3']],
  ['1-202-555-0164', ['c3']],
  ['\u0662\u0660\u0662 \u0665\u0665\u0665', ['c3']],
  ['0300 123', ['c4']],
])('a number that is written as "%s" elsewhere finds %j', (query, ids) => {
  const arabic = '\u0660\u0663\u0660\u0660 \u0661\u0662\u0663\u0664\u0665\u0666\u0667';
  const numbers = ['+447911123456', '+4915123456789', '(202) 555-0164', arabic];
  const abroad = numbers.map((vizezNumber, place) => contact(place + 1, { vizezNumber }));
  const search = createContactFallbackSearch(abroad, contactDirectorySearchText);
  expect(search(query).map(({ id }) => id)).toEqual(ids);
  // The native list looks through this text by itself.
  expect(contactDirectorySearchText(abroad[0]!)).toContain('07911 123456 447911123456 07911123456');
});

test('a letter without an accent of its own is found by its plain one, in the native list too', () => {
  const polish = contact(1, { name: 'Łukasz', organization: 'Ærø' });
  const search = createContactFallbackSearch([polish], contactDirectorySearchText);
  expect([search('lukasz'), search('ŁUKASZ'), search('aero')]).toEqual([
    [polish],
    [polish],
    [polish],
  ]);
  // "Ł", "Æ" and "ø" don't decompose into a letter and a mark, so stripping marks leaves them. The
  // folded words are therefore added to the text.
  expect(contactDirectorySearchText(polish)).toContain('lukasz aero');
});

test('the filters are those that some contact has', () => {
  const labels = (filters: { label: string }[]) => filters.map(({ label }) => label).join();
  expect(labels(contactDirectoryFilters())).toBe('All,Favorites');
  const filters = contactDirectoryFilters(summaries);
  // Groups are entered while the summaries are walked and "Follow-up" only afterwards, so Family
  // precedes it. The menu order then puts the built-in filters first.
  expect(labels(filters)).toBe('All,Favorites,Family,Follow-up');
  expect(labels(appleDirectoryFilters(filters))).toBe('All,Favorites,Follow-up,Family');
});

test('a paged list starts over for another query or account', () => {
  const page = { ownerId: 'maya', query: 'a', count: 300 };
  // The same list keeps its count of 300, cut to the 120 contacts there are. Another query or
  // account falls back to one page of 100.
  expect(visibleContactCount(page, 'maya', 'a', 120)).toBe(120);
  expect(visibleContactCount(page, 'maya', 'an', 120)).toBe(100);
  expect(visibleContactCount(page, 'jonas', 'a', 120)).toBe(100);
});
