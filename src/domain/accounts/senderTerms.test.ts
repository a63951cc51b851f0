/*
 * Checks that accepting the terms again changes nothing, that owners are kept apart in one shared
 * history, and which status each refusal carries.
 */
import { acceptSenderTerms, senderTermsVersion } from './senderTerms';

const request = { version: senderTermsVersion, agreed: true };

test('an acceptance is recorded once for each owner', () => {
  const first = acceptSenderTerms('maya', request, undefined, 5);
  expect(first).toMatchObject({ changed: true, acceptance: { acceptedAt: 5 } });
  const { history } = first;
  // The repeat at time 9 gives back the acceptance made at 5, so the first date stands.
  expect(acceptSenderTerms('maya', request, history, 9)).toEqual({
    acceptance: first.acceptance,
    history,
    changed: false,
  });
  const other = acceptSenderTerms('jonas', request, history, 9);
  expect(other.history).toHaveLength(2);
});

// The first row is wrong in all three inputs yet expects 401, so the missing owner is checked
// before the answer and the history.
test.each([
  ['', {}, 'unreadable', 401, 'Sign in to accept the terms.'],
  ['maya', { ...request, version: '2020-01-01' }, [], 400, 'Agree to the current Zandle terms.'],
  ['maya', { ...request, agreed: false }, [], 400, 'Agree to the current Zandle terms.'],
  [
    'maya',
    request,
    [{ version: 1 }],
    503,
    'Your terms acceptance could not be read. Try again shortly.',
  ],
])('%j answering %j to %j is refused', (ownerAccountId, answer, history, status, message) => {
  const accept = () => acceptSenderTerms(ownerAccountId, answer, history, 5);
  expect(accept).toThrow(expect.objectContaining({ status, message }));
});
