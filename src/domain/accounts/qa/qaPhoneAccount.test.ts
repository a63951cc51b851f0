/*
 * Checks when a QA pair's account is left alone, when its password is to be converted, and when it
 * is refused.
 */
import { qaVizezAccountChange } from './qaPhoneAccount';

const pair = { ownerAccountId: 'owner', email: 'qa@example.com', vizezNumber: '+1' };
const password = { id: 'credential', providerId: 'credential', userId: 'user', accountId: 'user' };
/**
 * The found user matches the pair by default, so a row names only what differs.
 */
const change = (fields: object) =>
  qaVizezAccountChange(pair, {
    ...pair,
    id: 'user',
    vizezHeldByAnotherUser: false,
    signIns: [],
    ...fields,
  });

test('an account is left as it is, or loses its one password', () => {
  expect([change({}).kind, change({ vizezNumber: null, signIns: [password] }).kind]).toEqual([
    'vizez-only',
    'convert',
  ]);
});

// An account with neither a number nor a sign-in is refused, since it has no password to convert;
// two passwords are refused too.
test.each([
  [{ email: 'other@example.com' }, 'unknown-qa-owner'],
  [{ vizezHeldByAnotherUser: true }, 'vizez-in-use'],
  [{ vizezNumber: '+2' }, 'unexpected-phone'],
  [{ vizezNumber: null }, 'other-sign-in'],
  [{ signIns: [password, password] }, 'other-sign-in'],
])('with %j it is not touched', (fields, reason) => {
  expect(() => change(fields)).toThrow(expect.objectContaining({ reason }));
});
