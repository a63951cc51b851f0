/*
 * Checks which pairs of contacts are suggested as duplicates and by which shared value. Contacts
 * are built with only the fields that matter, and most tests read the suggestions as short texts
 * of ids, reason and value, in the order they come.
 */
import type { ContactRecord } from '../contactRecord';
import { suggestContactDuplicates } from './duplicateSuggestions';

const google = { provider: 'google', accountId: 'a', externalId: 'x', updatedAt: 1 } as const;

function contact(id: string, fields: Partial<ContactRecord>): ContactRecord {
  return { id, ownerId: 'owner', displayName: id, phones: [], emails: [], sources: [], ...fields };
}

function suggested(...contacts: ContactRecord[]): string[] {
  return suggestContactDuplicates(contacts).map(
    ({ contactIds, reason, matchedValue }) => `${contactIds.join('+')} ${reason} ${matchedValue}`,
  );
}

test('two contacts are suggested once, by the best that they share', () => {
  // Identity, number and address are all shared, yet one suggestion comes out, as the external
  // identity outranks the other two.
  const shared = { sources: [google], phones: ['+1 415 555 0100'], emails: ['a@example.com'] };
  expect(suggestContactDuplicates([contact('1', shared), contact('2', shared)])).toEqual([
    {
      contactIds: ['1', '2'],
      reason: 'same_external_identity',
      matchedValue: 'google:a:x',
      sources: [google, google],
      requiresReview: true,
    },
  ]);
});

test('of two shared numbers the one counts that the first contact lists first', () => {
  // Contact 1 has the first number at place 1, in another spelling, and the second at place 3, so
  // the first wins for 1+2. That contact 2 lists them the other way round doesn't matter.
  const [first, second, third] = ['+14155550100', '+14155550101', '+14155550102'] as const;
  expect(
    suggested(
      contact('0', { phones: [second] }),
      contact('1', { phones: [third, '+1 (415) 555-0100', first, second] }),
      contact('2', { phones: [second, first] }),
    ),
  ).toEqual([`0+1 same_vizez ${second}`, `0+2 same_vizez ${second}`, `1+2 same_vizez ${first}`]);
});

test('numbers match without their extension, but not without their country', () => {
  // The shared 415 555 0199 names no country and therefore gives no match.
  expect(
    suggested(
      contact('1', { phones: ['+14155550100 ext. 5', '415 555 0199'] }),
      contact('2', { phones: ['+14155550100', '415 555 0199'] }),
    ),
  ).toEqual(['1+2 same_vizez +14155550100']);
});

test('only the domain of an address is the same in capitals', () => {
  const addresses = ['ann@example.com', ' ann@EXAMPLE.com', 'Ann@example.com', 'ann@', 'a b@c.d'];
  // Each address is given twice, which must not make a contact its own partner or repeat a pair.
  const contacts = addresses.map((email, index) =>
    contact(String(index), { emails: [email, email] }),
  );
  expect(suggested(...contacts)).toEqual(['0+1 same_email ann@example.com']);
});

test('owners are never mixed, and nobody is their own duplicate', () => {
  const shared = { emails: ['a@example.com'] };
  // The two entries with id 1 are not paired with each other, but each is paired with contact 3,
  // so the same text appears twice. Contact 2 has another owner and matches nobody.
  expect(
    suggested(
      contact('1', shared),
      contact('1', shared),
      contact('2', { ...shared, ownerId: 'other' }),
      contact('3', shared),
    ),
  ).toEqual(['1+3 same_email a@example.com', '1+3 same_email a@example.com']);
});
