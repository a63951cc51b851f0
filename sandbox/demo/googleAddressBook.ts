/**
 * What a connected Google account holds: Elena and Tom once more, a double, and three new people. As
 * everywhere, some numbers are written without their country.
 */
export const googleAddressBook = [
  {
    id: 'elena',
    displayName: 'Elena Moretti',
    phones: ['(202) 555-0119'],
    emails: ['elena@moretti.example'],
  },
  { id: 'tommy', displayName: 'Tommy O.', phones: ['202.555.0164'] },
  { id: 'ingrid', displayName: 'Ingrid Holm', phones: ['+1 617-555-0148'] },
  { id: 'aunt-ingrid', displayName: 'Aunt Ingrid', phones: ['+1 617-555-0148'] },
  {
    id: 'kenji',
    displayName: 'Kenji Watanabe',
    organization: 'Paper & Press',
    phones: ['(415) 555-0176'],
  },
  { id: 'sofia', displayName: 'Sofia Petrova', emails: ['sofia@petrova.example'] },
];
