/*
 * Checks the order in which a name is chosen: the contact's, then the first call name that names
 * somebody, then the number, or a fixed text where that is withheld. The second table gives one
 * call name per case and no contact, so it shows which labels count as names.
 */
import { conversationPersonName } from './conversationPersonName';

const number = ' +14155550100';

// Names are trimmed, but the number comes back as it was given, with its leading space.
test.each([
  ['the contact', ' Ann ', ['Bob'], 'Ann'],
  ['the first call with a name', ' ', [undefined, ' ', '+1 (415) 555-0100', ' Bob '], 'Bob'],
  ['nobody', undefined, undefined, number],
])('a conversation is named after %s', (_, contactName, callNames, expected) => {
  expect(conversationPersonName({ contactName, callNames, number })).toBe(expected);
});

// A call name that is only a number is passed over, even with invisible direction marks around it,
// and the peer's own spelling is shown. A real name such as 'Dr. Ode' still wins over a withheld
// number.
test.each([
  ['+12025550164', '(202) 555-0164', '+12025550164'],
  ['+447911123456', '07911 123456', '+447911123456'],
  ['+4915112345678', '+49 1511 2345678', '+4915112345678'],
  ['+33612345678', '06 12 34 56 78', '+33612345678'],
  ['+12025550164', '\u202a+1 202\u2011555\u20110164\u202c', '+12025550164'],
  ['+12025550164', 'Caller', '+12025550164'],
  ['+12025550164', 'Unknown', '+12025550164'],
  ['anonymous', 'anonymous', 'Unknown caller'],
  ['Restricted', 'Caller', 'Unknown caller'],
  ['unknown', 'Other person', 'Unknown caller'],
  ['', '', 'Unknown caller'],
  ['anonymous', 'Dr. Ode', 'Dr. Ode'],
  ['72975', '72975', '72975'],
  ['HSBC', '', 'HSBC'],
])('the number "%s" with the call name "%s" is %s', (peer, callName, expected) => {
  expect(conversationPersonName({ callNames: [callName], number: peer })).toBe(expected);
});
