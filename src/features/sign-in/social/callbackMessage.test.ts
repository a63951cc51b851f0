/*
 * Checks the message read from a returning sign-in's address, and that address once the message is
 * taken out.
 */
import { consumedSocialCallbackUrl, socialAuthCallbackMessage } from './callbackMessage';

// An empty `error` still counts as a failure, but a missing one doesn't. 'toString' is a name
// every plain object inherits, and must not pass for an action.
test.each([
  ['?authAction=sign-in&error=access_denied', 'Sign-in was cancelled.'],
  ['?authAction=sign-in&error=server_error', expect.stringMatching(/^We couldn't complete/)],
  ['?authAction=link&error=access_denied', 'Account linking was cancelled.'],
  ['?authAction=link&error=', expect.stringMatching(/^We couldn't link/)],
  ['?authAction=sign-in', null],
  ['?authAction=toString&error=no', null],
  ['?error=access_denied', null],
])('%s', (query, message) => {
  expect(socialAuthCallbackMessage(query)).toEqual(message);
});

test('the message leaves the address, and takes nothing else with it', () => {
  const page = 'https://zandle.example/?scheme=dark';
  const returned = `${page}&authAction=link&error=no&error_description=Not%20now`;
  expect(consumedSocialCallbackUrl(returned)).toBe(page);
  expect(consumedSocialCallbackUrl(page)).toBeNull();
});
