/*
 * Runs typed numbers, e-mail addresses and failed answers through the sign-in rules and compares
 * the result with the sentence a person would read.
 */
import {
  authenticationError,
  normalizeLoginVizezNumber,
  passwordSignInError,
  passwordSignInProblem,
} from './signInRules';

const noCode = 'Enter your phone number with a + country code.';
const invalid = 'Enter a valid international phone number.';

// After the plus, 8 to 15 digits pass, so the cases with 7 and 16 fail. A missing plus is noticed
// first, which is why empty text gets noCode.
test.each([
  [' +49 (151) 234-56.78 ', '+491512345678'],
  ['+12345678', '+12345678'],
  ['\u202a+1 202\u2011555\u20110143\u202c', '+12025550143'],
  ['0151 2345678', noCode],
  ['', noCode],
  ['+0151234567', invalid],
  ['+1234567', invalid],
  ['+1234567890123456', invalid],
  ['+4915x2345678', invalid],
])('the typed number "%s" is read as "%s"', (typed, expected) => {
  const read = () => normalizeLoginVizezNumber(typed);
  // An expected text with a plus is a result; any other is the message of a thrown error.
  if (expected.startsWith('+')) expect(read()).toBe(expected);
  else expect(read).toThrow(expected);
});

test.each<[string, string, string | null]>([
  [' maya@zandle.example ', 'secret', null],
  ['maya@zandle.example', '', 'Enter your password.'],
  ...['maya@zandle', 'maya@.example', 'maya@zandle.', 'ma ya@zandle.example', 'a@b@c.example'].map(
    (email): [string, string, string] => [
      email,
      'secret',
      'Enter the email address for your account.',
    ],
  ),
])('e-mail "%s" with the password "%s": %s', (email, password, problem) => {
  expect(passwordSignInProblem(email, password)).toBe(problem);
});

test('a failed sign-in is told in one sentence', () => {
  const told = (error: unknown) => authenticationError(error, 'Try again.');
  expect(told({ message: ' ', statusText: 'Bad Gateway' })).toBe('Bad Gateway');
  expect([told({ message: '' }), told('text'), told(null)]).toEqual(Array(3).fill('Try again.'));
  // 429 and 401 have sentences of their own, while 403 gets the general one, as does null below.
  const sentences = [429, 401, 403].map((status) => passwordSignInError({ status }));
  expect(new Set(sentences).size).toBe(3);
  expect(passwordSignInError(null)).toBe(sentences[2]);
});
