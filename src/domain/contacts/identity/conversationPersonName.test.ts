import { conversationPersonName } from './conversationPersonName';

const number = ' +14155550100';

test.each([
  ['the contact', ' Ann ', ['Bob'], 'Ann'],
  ['the first call with a name', ' ', [undefined, ' ', '+1 (415) 555-0100', ' Bob '], 'Bob'],
  ['a call whose name begins like no number', undefined, ['(415) 555-0100'], '(415) 555-0100'],
  ['nobody', undefined, undefined, number],
])('a conversation is named after %s', (_, contactName, callNames, expected) => {
  expect(conversationPersonName({ contactName, callNames, number })).toBe(expected);
});
