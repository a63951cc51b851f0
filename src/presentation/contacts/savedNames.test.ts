/*
 * Checks whom a number is shown as when several address books, several people or several spellings
 * meet in it. Each test builds contacts, passes them to accountNames with lines and sometimes an
 * account, and asks for a name, an entry or a label. Several cases run in both orders of the
 * contacts, because the answer must not depend on which book comes first.
 */
import type { OwnerContactReplica } from '@/domain';
import { contact, london, work } from '../records.fixture';
import { personWith } from '../conversations/projectPeople';
import { accountNames, firstName } from './savedNames';

/**
 * An entry as the phone's address book gives it. Its first number fills both fields, so the same
 * number stands twice in one entry; called with a name alone, it has no number at all.
 */
const onPhone = (name: string, ...vizezNumbers: string[]) =>
  contact(name, {
    id: `android:${name}`,
    source: 'Phone',
    vizezNumber: vizezNumbers[0],
    vizezNumbers,
    assistantPreferenceScope: 'device',
  });
const own = (name: string, vizezNumber: string) => contact(name, { vizezNumber });

const maya = { vizezNumber: '+12025550191' };

/**
 * One household for several tests, with numbers spelt as people type them. The entries overlap on
 * purpose: one person in two books, a landline of two people, a number of four, a misspelt double,
 * a number saved as a name, and a blank name.
 */
const family: OwnerContactReplica[] = [
  own('Elena Moretti', '+12025550101'),
  onPhone('Elena', '(202) 555-0101', '202-555-0102'),
  onPhone('Mom', '(617) 555-0153', '(617) 555-0154'),
  onPhone('Dad', '617 555 0153', '+44 7911 123456'),
  {
    ...onPhone('Tom Okafor', '(773) 555-0164', '(773) 555-0165', '773.555.0166'),
    vizezLabels: [{ number: '(773) 555-0165', label: 'work' }],
  },
  own('Kate Lindt', '(312) 555-0110'),
  own('Kate Lindtt', '+13125550110'),
  onPhone('Aunt Ida', '(617) 555-0190'),
  onPhone('Bo', '(617) 555-0190'),
  own('Zoe', '(617) 555-0190'),
  onPhone('Uncle Al', '(617) 555-0190'),
  onPhone('+1 617-555-0198', '+1 617-555-0198'),
  onPhone('Sam', '617-555-0198'),
  onPhone('Bank', '72975'),
  onPhone('Lupe', '+52 1 55 1234 5678'),
  onPhone('Granny', '020 7946 0958'),
  onPhone(' ', '(617) 555-0199'),
];

// An empty name and undefined are different answers: the first is a number saved without a name,
// the second one that nobody saved. In the number of four, the owner's own entry comes before
// those of the phone, and the last two are only counted.
test.each<[string, string | undefined, string, string]>([
  ['+12025550101', 'Elena Moretti', 'Elena', 'one person in two books, by the own entry'],
  ['+12025550102', 'Elena Moretti', 'Elena', 'her other number, which only the phone has'],
  ['+16175550153', 'Dad, Mom', 'Dad or Mom', 'a landline for two'],
  ['+16175550154', 'Mom', 'Mom', 'a second number'],
  ['+447911123456', 'Dad', 'Dad', 'a number abroad'],
  ['+17735550164', 'Tom Okafor', 'Tom', 'the first of three'],
  ['+17735550166', 'Tom Okafor', 'Tom', 'the last of three'],
  ['+13125550110', 'Kate Lindt, Kate Lindtt', 'Kate', 'a misspelt name saved anew'],
  ['+16175550190', 'Zoe, Aunt Ida and 2 more', 'Zoe or others', 'a number of four'],
  ['+16175550198', 'Sam', 'Sam', 'saved without a name, and then with one'],
  ['72975', 'Bank', 'Bank', 'a short code'],
  ['+442079460958', 'Granny', 'Granny', 'one that is only a number where the second line is'],
  ['+525512345678', 'Lupe', 'Lupe', 'a mobile as Mexico wrote it until 2019'],
  ['+5215512345678', 'Lupe', 'Lupe', 'its old form, as a caller may still give it'],
  ['+16175550199', '', '', 'saved without a name'],
  ['+16175550111', undefined, '', 'nobody'],
  ['anonymous', undefined, '', 'a withheld number'],
])('%s is "%s", or "%s" for short: %s', (number, name, short) => {
  // The account's US number puts the US first among the countries for saved numbers. 020 7946 0958
  // is no number there, so it is read as British.
  const names = accountNames({ contacts: family, lines: [london, work], account: maya });
  // These numbers are complete or are short codes, so the line on which they turn up must not
  // change the name.
  for (const line of [undefined, work, london]) expect(names.of(number, line)?.name).toBe(name);
  // The short form is made from the joined name alone: "Dad, Mom" gives "Dad or Mom", while two
  // Kates give "Kate" once.
  expect(firstName(name ?? '')).toBe(short);
});

test('who is saved with an extension is named where the number is nobody else’s', () => {
  const ana = onPhone('Ana', '+1 202-555-0107 ext. 204');
  const bo = onPhone('Bo', '(202) 555-0107 x205');
  const hall = onPhone('Hall Ltd', '202 555 0107');
  const nameIn = (...contacts: OwnerContactReplica[]) =>
    accountNames({ contacts, lines: [work] }).of('+12025550107')?.name;
  // With extensions only, those who have them are named, in alphabetical order whatever the order
  // of the book. As soon as someone saves the number by itself, that name stands alone.
  expect([nameIn(ana), nameIn(bo, ana), nameIn(ana, hall, bo)]).toEqual([
    'Ana',
    'Ana, Bo',
    'Hall Ltd',
  ]);
});

test('the first number is the first that is their own', () => {
  const lee = onPhone('Dr. Lee', '202-555-0174 x3', '202-555-0175');
  const names = accountNames({ contacts: [lee], lines: [work] });
  // The key with the contact's id goes to one number of a person. The office with extension x3 is
  // listed first, but a direct number is saved too, so the direct one gets it.
  const isFirst = (number: string) => personWith(names, number).key === `contact:${lee.id}`;
  expect(['+12025550174', '+12025550175'].map(isFirst)).toEqual([false, true]);
});

test('a number is read where its line is, and a saved one where its owner is from', () => {
  const names = accountNames({ contacts: family, lines: [london], account: maya });
  expect(names.of('(773) 555-0164', work)?.name).toBe('Tom Okafor');
  expect(names.of('07911 123456', london)?.name).toBe('Dad');
  // Without an account the lines decide, in their order. London is first, so (773) 555-0164 is
  // read as +447735550164.
  const abroad = accountNames({ contacts: family, lines: [london, work] });
  expect(abroad.of('+447735550164')?.name).toBe('Tom Okafor');
  // 347 523 4567 is a possible number in Italy and in the US, so the result shows which country
  // was tried first.
  const atHome = (account: object) =>
    accountNames({ contacts: family, lines: [work], account }).numberOf('347 523 4567');
  const verifiedCell = '+393401234567';
  expect(atHome({ verifiedCell })).toBe('+393475234567');
  // The account's vizezNumber goes before its verifiedCell, so the US reading wins although the
  // cell is Italian.
  expect(atHome({ ...maya, verifiedCell })).toBe('+13475234567');
});

// The first and third entries have no number in common. They are one person only through the
// second, which shares 01 with the one and 02 with the other.
test('one person in three books, which meet in two numbers, is one person at each of them', () => {
  const contacts = [
    own('Zoé Lind', '+12025550101'),
    onPhone('Zoe', '(202) 555-0101', '(202) 555-0102'),
    { ...onPhone('Zoe', '(202) 555-0102', '(202) 555-0103'), id: 'google', source: 'Google' },
  ];
  for (const saved of [contacts, contacts.toReversed()]) {
    const names = accountNames({ contacts: saved, lines: [work] });
    const shown = ['01', '02', '03'].map((end) => names.of(`+120255501${end}`)?.name);
    expect(shown).toEqual(['Zoé Lind', 'Zoé Lind', 'Zoé Lind']);
    // Each of the three leads to the owner's own entry, also when it comes last.
    expect(saved.map((entry) => names.entryOf(entry))).toEqual(saved.map(() => contacts[0]));
  }
});

test('people who share a number have no entry to open, and a further number says which it is', () => {
  const names = accountNames({ contacts: family, lines: [work] });
  const shown = (number: string) => {
    const { contact: entry, numberLabel } = names.of(number)!;
    return [entry?.id, numberLabel];
  };
  // Two people share the landline, so there is neither one entry to open nor a label.
  expect(shown('+16175550153')).toEqual([undefined, undefined]);
  expect(shown('+12025550101')).toEqual(['elena moretti', undefined]);
  // A person's first number goes without a label. A further one shows its saved label or, as here,
  // its last four digits.
  expect(shown('+12025550102')).toEqual(['elena moretti', '••0102']);
  expect(shown('+17735550164')).toEqual(['android:Tom Okafor', undefined]);
  expect(shown('+17735550165')).toEqual(['android:Tom Okafor', 'work']);
  expect(names.entryOf(family[1]!)).toBe(family[0]);
});

test('two people of one name are told apart by their endings, and their rows stay their own', () => {
  // The first and third entries share a number and are one Mike; the second has other numbers and
  // is another. The last Zoe has no number.
  const mikes = [
    onPhone('Mike', '202 555 0101'),
    { ...onPhone('mike ', '202 555 0102', '202 555 0103'), id: 'android:other' },
    own('Mike', '+12025550101'),
    onPhone('Zoe', '202 555 0104'),
    { ...onPhone('Zoe'), id: 'android:mail' },
  ];
  // The label is there to be passed over: "home" wouldn't say which Mike is meant, so the ending
  // is expected all the same.
  mikes[1]!.vizezLabels = [{ number: '202 555 0103', label: 'home' }];
  const names = accountNames({ contacts: mikes, lines: [work] });
  const rows = ['01', '02', '03', '04'].map((end) => {
    const { key, numberLabel } = personWith(names, `+120255501${end}`);
    return [key, numberLabel];
  });
  // Only the first number of each person is keyed by contact, and the other Mike's second number
  // has a row of its own. Zoe needs no ending, since her namesake has no number to be confused
  // with.
  expect(rows).toEqual([
    ['contact:mike', '••0101'],
    ['contact:android:other', '••0102'],
    ['number:+12025550103', '••0103'],
    ['contact:android:Zoe', undefined],
  ]);
});

test('two numbers of one person with the same label are told apart by their endings', () => {
  const ana = onPhone('Ana', '202 555 0101', '202 555 0102', '202 555 0103', '202 555 0104');
  const labelled = (entry: OwnerContactReplica, ...labels: [string, string][]) => ({
    ...entry,
    vizezLabels: labels.map(([number, label]) => ({ number, label })),
  });
  const google = { ...onPhone('Ana', '202 555 0101', '202 555 0105'), id: 'google:Ana' };
  // The labels clash only once case and outer spaces are ignored: "mobile" with "Mobile" in one
  // book, and "work" with "Work " across two.
  const contacts = [
    labelled(ana, ['202 555 0102', 'mobile'], ['202 555 0103', 'Mobile'], ['202 555 0104', 'work']),
    labelled(google, ['202 555 0105', 'Work ']),
  ];
  const names = accountNames({ contacts, lines: [work] });
  const labels = ['02', '03', '04', '05'].map((end) => names.of(`+120255501${end}`)?.numberLabel);
  // A label that occurs twice is dropped for both numbers, not just for the second.
  expect(labels).toEqual(['••0102', '••0103', '••0104', '••0105']);
});

test('people whom the owner tells apart are two, though their names say one', () => {
  const apart = (one: OwnerContactReplica, other: OwnerContactReplica) =>
    accountNames({
      contacts: [
        { ...one, differentFrom: [other.id] },
        { ...other, differentFrom: [one.id] },
      ],
      lines: [work],
    }).of('+12025550101');
  const elena = own('Elena', '+12025550101');
  // By their words the two names would be one person. The owner's word goes before that, so both
  // are named and there is no entry to open.
  expect(apart(onPhone('Elena Moretti', '(202) 555-0101'), elena)).toEqual({
    name: 'Elena, Elena Moretti',
  });
  // Two people of the same name are named once, but the contact is still missing, which shows that
  // they weren't merged.
  expect(apart(onPhone('Elena', '(202) 555-0101'), elena)).toEqual({ name: 'Elena' });
});

describe('names that one address book lists side by side are two people', () => {
  // The first number is shared, and the other two belong to one person each. Asking for those
  // shows whether father and son were kept apart.
  const [home, his, sons] = ['+12025550130', '+12025550131', '+12025550132'];
  const father = onPhone('Jim Hall', his, home);
  const son = onPhone('Jim Hall Jr.', sons, home);
  // The copy needs its own source, because names count as listed together only within one book.
  const onGoogle = (entry: OwnerContactReplica, name = entry.name) => ({
    ...entry,
    name,
    id: `google:${name}`,
    source: 'Google',
  });

  // By words alone, "Jim Hall" is the beginning of "Jim Hall Jr." and would pass for the same
  // person. A book that has both names rules that out for all books, also when a third entry,
  // "Jim", would fit either of them.
  it.each<[string, OwnerContactReplica[], string[]]>([
    ['in one book', [father, son], ['Jim Hall', 'Jim Hall Jr.']],
    ['in both books', [father, son, onGoogle(father), onGoogle(son)], ['Jim Hall', 'Jim Hall Jr.']],
    [
      'in the other book, which has only their shared number of the son',
      [father, onPhone('Jim Hall Jr.', sons), { ...onGoogle(son), vizezNumbers: [home] }],
      ['Jim Hall', 'Jim Hall Jr.'],
    ],
    [
      'beside somebody who may be either',
      [father, son, own('Jim', home)],
      ['Jim Hall', 'Jim Hall Jr.'],
    ],
    [
      'though the other book writes one of them otherwise',
      [father, son, onGoogle(father, 'jim hall')],
      ['Jim Hall', 'Jim Hall Jr.'],
    ],
    [
      'with a couple under one name',
      [onPhone('Mom', his, home), onPhone('Mom & Dad', home), own('Mom', his)],
      ['Mom', ''],
    ],
  ])('%s', (_, contacts, expected) => {
    // Entries are joined one after another, so an entry that fits two people could link them in
    // one order and not in the other.
    for (const saved of [contacts, contacts.toReversed()]) {
      const names = accountNames({ contacts: saved, lines: [work] });
      expect([his, sons].map((number) => names.of(number)?.contact?.name ?? '')).toEqual(expected);
      // The shared number must not open either person's entry, whichever book it was found in.
      expect(names.of(home)?.contact).toBeUndefined();
    }
  });
});
