/**
 * Builds the simulated phone's contact records from a short table of people. Each table row is
 * spread into deviceContact, which splits its label-to-number record into two lists and fills in
 * the account, while the row's position gives the record number. People who are in the table twice
 * stay separate records, as nothing here merges them.
 */
export type DeviceContact = {
  id: string;
  displayName: string;
  vizezNumbers: string[];
  vizezLabels?: string[];
  emailAddresses: string[];
  source: { accountLabel: string; accountId: string; recordId: string };
};

/**
 * The key named in a row's details decides both texts of the record's source; a row that names
 * none gets 'phone'.
 */
const accounts = {
  phone: { accountLabel: 'Phone', accountId: 'local' },
  work: { accountLabel: 'Work', accountId: 'work-profile' },
};

type Details = { email?: string; account?: keyof typeof accounts };

export function deviceContact(
  record: number,
  displayName: string,
  numbers: Record<string, string>,
  { email, account = 'phone' }: Details = {},
): DeviceContact {
  // Values and keys of one object come in the same order, so vizezLabels[i] belongs to
  // vizezNumbers[i]. A person without numbers gets two empty lists.
  return {
    id: String(record),
    displayName,
    vizezNumbers: Object.values(numbers),
    vizezLabels: Object.keys(numbers),
    emailAddresses: email ? [email] : [],
    source: { ...accounts[account], recordId: String(record) },
  };
}

/** An address book as people keep one: numbers in any form, and some people in it twice. */
const entries: [name: string, numbers: Record<string, string>, details?: Details][] = [
  // The sandbox's demo account knows these too.
  ['Elena Moretti', { mobile: '+1 202-555-0119' }, { email: 'elena@moretti.example' }],
  ['Tom Okafor', { mobile: '+12025550164' }],
  ['Jonas Lindqvist', { mobile: '+12025550192' }, { email: 'jonas@zandle.example' }],
  ['Harbor Dental', { work: '+1 (202) 555-0127' }],

  ['Amara Nwosu', { mobile: '+13125550102', work: '+13125550103' }],
  ['Amara Nwosu', { work: '+13125550103' }, { email: 'amara@nwosu.example', account: 'work' }],
  ['Ben Carter', { mobile: '+14155550111' }],
  ['Benjamin Carter', { mobile: '+1 415 555 0111' }, { account: 'work' }],
  ['Chloé Dubois', { mobile: '+33 6 39 98 12 34' }],
  ['Dr. Hana Sato', { work: '(617) 555-0145' }],
  ['Farid Haddad', { home: '+16175550152' }],
  ['Grandma Ingrid', { home: '+46 8 465 004 12' }],
  ['Kwame Mensah', { mobile: '+44 20 7946 0733' }, { account: 'work' }],
  ['Quinn Avery', {}, { email: 'quinn@avery.example' }],
  ['Riverside Vet', { work: '+13035550178' }],
  ['Wei Zhang', { mobile: '+12065550183' }, { email: 'wei@zhang.example', account: 'work' }],
  ['24h Locksmith', { work: '+13035550199' }],
];

/**
 * Ids follow the table's order from 101, so the last of its 17 rows gets 117, and a row put in the
 * middle renumbers those after it.
 */
export const demoAddressBook = (): DeviceContact[] =>
  entries.map((entry, index) => deviceContact(101 + index, ...entry));
