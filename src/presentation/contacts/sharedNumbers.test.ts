/*
 * Checks the saved names, the projected contact list and the duplicate suggestions against plain
 * searches over the same 200 contacts. The contacts draw their numbers from one fixed list of
 * spellings, so that many of them collide. Each test works out what it expects by comparing the
 * contacts pair by pair or one by one, and also checks that the data really reached the cases it
 * is about.
 */
import {
  type ContactRecord,
  type OwnerContactReplica,
  resolveContactNumber,
  resolveContactNumbers,
  suggestContactDuplicates,
} from '@/domain';
import { contact, london, work } from '../records.fixture';
import { projectContacts } from './contactList';
import { accountNames } from './savedNames';

/** Many end alike, and every number is written in each of these ways. */
const numbers = ['202555', '303555', '415556'].flatMap((area) =>
  Array.from(
    { length: 12 },
    (_, index) => `${area}01${10 + (index % 6) * 13 + (index > 5 ? 1 : 0)}`,
  ),
);
/**
 * The last three ways leave out the first three digits, so two areas meet in them: 2025550110 and
 * 3035550110 both become "020 75550110", and both end up as "50110".
 */
const waysOfWriting = [
  (number: string) => `+1${number}`,
  (number: string) => `(${number.slice(0, 3)}) ${number.slice(3, 6)}-${number.slice(6)}`,
  (number: string) => ` +1 ${number.slice(0, 3)}.${number.slice(3)} `,
  (number: string) => `+1${number} ext. 7`,
  (number: string) => `+44 (0)20 7${number.slice(3, 6)} ${number.slice(6)}`,
  (number: string) => `020 7${number.slice(3)}`,
  (number: string) => number.slice(5),
];
const texts = numbers.flatMap((number) => waysOfWriting.map((write) => write(number)));

const contacts = Array.from({ length: 200 }, (_, index): OwnerContactReplica => {
  // Neither 37 nor 53 has a factor in common with the 252 texts, so no two contacts take their
  // first text from the same place. Contact 1 gets places 37 and 53, " +1 202.5550175 " and "+44
  // (0)20 7555 0124"; contact 0 gets the same text twice.
  const [first, second] = [
    texts[(index * 37) % texts.length]!,
    texts[(index * 53) % texts.length]!,
  ];
  return contact(`Person ${index}`, { vizezNumber: first, vizezNumbers: [first, second] });
});

/** As `canonicalVizezNumber` reads a contact's number. */
const readSaved = (text: string) => resolveContactNumbers({ vizezNumber: text }, ['US'])[0];

test.each([work, london])('a number is everybody’s who saved it, read as for %j', (line) => {
  const read = (text: string) => resolveContactNumber(text, line.country);
  const names = accountNames({ contacts, lines: [line] });
  let found = 0;
  for (const text of texts) {
    const number = read(text);
    if (number === undefined) continue;
    const holders = contacts.filter(({ vizezNumbers }) =>
      vizezNumbers!.some((saved) => read(saved) === number),
    );
    // Holders count again for each spelling of their number. The total keeps the test from passing
    // when hardly anything could be read.
    found += holders.length;
    // Sorted as text, "Person 10" comes before "Person 2". Three holders give two names "and 1
    // more".
    const [first, second, ...more] = holders.map(({ name }) => name).toSorted();
    const joint =
      second && `${first}, ${second}${more.length > 0 ? ` and ${more.length} more` : ''}`;
    expect(names.of(text)?.name).toBe(joint ?? first);
    expect(names.of(number)?.contact).toBe(second ? undefined : holders[0]);
    expect(names.isShared(number)).toBe(holders.length > 1);
  }
  expect(found).toBeGreaterThan(100);
});

test('a number counts as shared when others read as the same one', () => {
  const preferences = contacts.slice(0, 50).flatMap(({ id, vizezNumber }) => {
    const number = readSaved(vizezNumber!);
    return number ? { contactId: id, vizezNumber: number, assistantLanguage: 'fr' } : [];
  });
  const read = contacts.map(({ vizezNumber }) => readSaved(vizezNumber!));
  // Only first numbers are compared here, and sharing wins over a preference that the contact has
  // itself.
  const expected = contacts.map((one, place) => {
    const number = read[place];
    if (number && read.indexOf(number) !== read.lastIndexOf(number)) return 'shared';
    return preferences.find(({ contactId }) => contactId === one.id)?.assistantLanguage;
  });
  const projected = projectContacts(contacts, [], preferences, '', readSaved);
  expect(
    projected.map((one) => (one.assistantLanguageShared ? 'shared' : one.assistantLanguage)),
  ).toEqual(expected);
  // All three outcomes must occur, or the comparison above would leave one of them untested.
  expect(new Set(expected)).toEqual(new Set(['shared', 'fr', undefined]));
});

test('everyone with the same number is suggested as one person', () => {
  const people = contacts.map(({ id, name, vizezNumbers }): ContactRecord => ({
    id,
    ownerId: 'maya',
    displayName: name,
    phones: [...vizezNumbers!],
    emails: [],
    sources: [],
  }));
  // An extension is cut off first, so a number with one matches the same number without it.
  const keys = people.map(({ phones }) =>
    phones.map((phone) => phone.replace(/ ext.*/, '')).map((phone) => resolveContactNumber(phone)),
  );
  const pairs = people.flatMap((one, place) =>
    people.slice(place + 1).flatMap((other, index) => {
      // `index` counts from the contact after `place`, hence the offset. `find` stops at the first
      // match, so two contacts with both numbers in common still make one pair.
      const shared = keys[place]!.find((key) => key && keys[place + 1 + index]!.includes(key));
      return shared ? `${one.id} ${other.id} ${shared}` : [];
    }),
  );
  expect(
    suggestContactDuplicates(people).map((one) => [...one.contactIds, one.matchedValue].join(' ')),
  ).toEqual(pairs);
  expect(pairs.length).toBeGreaterThan(50);
});
