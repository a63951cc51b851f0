/*
 * Checks how far a number identifies a caller to the assistant. The base contact's number is in
 * national form, so it matches only once both sides are resolved with the line's country.
 */
import { assistantCallerContext } from './assistantCallerContext';

const number = '+12025550123';
const input = {
  number,
  lineCountry: 'US',
  contacts: [
    { id: 'ana', name: 'Ana Ruiz', vizezNumber: '(202) 555-0123' },
    { id: 'ben', name: 'Ben' },
  ],
  disputed: false,
  known: false,
  groups: [{ id: 'family', name: 'Family' }],
};

test('the one contact with the number is named', () => {
  expect(assistantCallerContext(input)).toStrictEqual({
    number,
    known: true,
    contact: { id: 'ana', name: 'Ana Ruiz' },
    groups: [{ id: 'family', name: 'Family' }],
  });
  // A blank name drops the contact entry, though the match still makes the caller known.
  const unnamed = { ...input, contacts: [{ id: 'ana', name: ' ', vizezNumber: number }] };
  expect(assistantCallerContext(unnamed)).not.toHaveProperty('contact');
});

test('a caller who may be somebody else is nobody known', () => {
  const uncertain = { number, known: false, groups: [] };
  expect(assistantCallerContext({ ...input, known: true, disputed: true })).toStrictEqual(
    uncertain,
  );
  // A second match makes the number ambiguous, so neither contact is named and the groups are
  // withheld too.
  const shared = { ...input, contacts: [...input.contacts, { id: 'eva', vizezNumber: number }] };
  expect(assistantCallerContext(shared)).toStrictEqual(uncertain);
  expect(assistantCallerContext({ ...input, number: 'anonymous' })).toStrictEqual({
    known: false,
    groups: [],
  });
});
