/*
 * Exercises three separate rules: how a request to put an email and password on a phone account is
 * decoded, what such a request does to the account it names, and which address the owner's alerts
 * go to. The refusal tables start from one valid request or account and change a few fields per
 * row, so each expected reason comes from that row's change.
 */
import { ownerAlertEmail } from '../ownerAlertEmail';
import {
  type AdoptionCandidate,
  vizezAccountAdoption,
  vizezPlaceholderEmailSuffix,
} from './passwordAccountChange';
import { decodePasswordAccountRequest } from './passwordAccountRequest';

const request = {
  action: 'adopt-phone-account',
  userId: 'u'.repeat(16),
  email: "o'neil+x@mail.example.com",
  password: 'p'.repeat(12),
};

// The row with both a short user id and a bad email expects the user id to be named, which fixes
// the order of the checks.
test.each<readonly [object, string]>([
  [{ userId: undefined }, 'malformed-request'],
  [{ userId: 'short', email: 'x' }, 'malformed-user-id'],
  ...['A@example.com', "a'@example.com", 'a..b@example.com', 'a@example.c0m'].map(
    (email) => [{ email }, 'malformed-email'] as const,
  ),
  [{ email: `1${vizezPlaceholderEmailSuffix}` }, 'reserved-email'],
  [{ password: 'p'.repeat(11) }, 'password-too-short'],
])('a request with %j', (change, reason) => {
  // The unchanged request must decode to itself, or a refusal below would prove nothing about the
  // change.
  expect(decodePasswordAccountRequest(request)).toEqual(request);
  expect(() => decodePasswordAccountRequest({ ...request, ...change })).toThrow(
    expect.objectContaining({ reason }),
  );
});

// With a password already there, the account's email decides: one equal to the requested email
// gives replace-password, while the placeholder gives has-password.
test.each<[Partial<AdoptionCandidate>, string]>([
  [{}, 'adopt-account'],
  [{ email: 'real@example.com' }, 'not-a-phone-account'],
  [{ signIns: ['password'], email: request.email }, 'replace-password'],
  [{ signIns: ['password'] }, 'has-password'],
  [{ signIns: ['password', 'other'] }, 'has-other-sign-in'],
])('adopting a listed account with %j: %s', async (fields, expected) => {
  const account = {
    email: `1${vizezPlaceholderEmailSuffix}`,
    vizezSignIn: true,
    signIns: [],
    ...fields,
  };
  const adopted = vizezAccountAdoption(request, new Set([request.userId]), async () => ({
    account,
    addressUsedByAnotherAccount: false,
  }));
  // Folds a resolved change and a rejected reason into one string, so a single table covers both
  // outcomes.
  expect(
    await adopted.then(
      ({ change }) => change,
      ({ reason }) => reason,
    ),
  ).toBe(expected);
});

test('an account that is not listed is not even looked up', async () => {
  const lookUp = jest.fn();
  await expect(vizezAccountAdoption(request, new Set(), lookUp)).rejects.toMatchObject({
    reason: 'not-adoptable',
  });
  expect(lookUp).not.toHaveBeenCalled();
});

test('alerts go to one verified address, or to none', () => {
  const user = { email: ' Maya@Example.com ', emailVerified: true };
  // Two entries give null even though they hold the same address, and the string 'true' does not
  // count as verified.
  expect(
    [[user], [user, user], [{ ...user, emailVerified: 'true' }], []].map(ownerAlertEmail),
  ).toEqual(['maya@example.com', null, null, null]);
});
