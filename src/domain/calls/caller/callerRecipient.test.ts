import { confirmCallerRecipient } from './callerRecipient';

// The name must equal the owner's once folded, and also occur in the caller's words as whole
// words, so "sample" does not contain "Sam". A "?" leaves no words to look for and is refused even
// though both names match.
test.each([
  ['Sam Lee', 'sam  lee', 'Hi, is Sam Lee there?', true],
  ['Sam Lee', 'Sam', 'Hi, is Sam there?', false],
  ['Sam', 'Sam', 'I have a sample for you', false],
  ['Sam', 'Sam', 'Is anybody there?', false],
  [undefined, 'Sam', 'Is Sam there?', false],
  ['?', '?', 'What?', false],
])('owner %s, asked for as %s: %s', (ownerName, recipient, words, confirmed) => {
  expect(confirmCallerRecipient({ ownerName }, recipient, words)).toBe(confirmed);
});

test.each([undefined, '  ', 'a'.repeat(61)])('refuses %j as a name', (recipient) => {
  expect(() => confirmCallerRecipient({ ownerName: 'Sam' }, recipient, '')).toThrow(
    'Supply the recipient name the caller gave.',
  );
});
