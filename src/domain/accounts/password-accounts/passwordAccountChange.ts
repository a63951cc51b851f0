/*
 * Decides which change a request for a password account leads to, or refuses it with one of the
 * listed reasons. passwordAccountChange judges by the state of the email address alone, while
 * vizezAccountAdoption fetches the account through the function it is given and checks it step by
 * step. Neither changes an account: each returns the name of the change for the caller to carry
 * out.
 */
import { taggedError } from '../../base/taggedError';

/** Ends the address that an account gets which was made by a texted code. */
export const vizezPlaceholderEmailSuffix = '@texted.zandle.invalid';

export const passwordAccountRejections = {
  'email-in-use': 'Another account already uses this email address.',
  'not-a-password-account': 'No password account uses this email address.',
  'not-adoptable':
    'The auth Worker does not list this user ID in VIZEZ_ADOPTABLE_USER_IDS, so it cannot be adopted.',
  'unknown-user': 'No account has this user ID.',
  'not-a-phone-account':
    'This account does not sign in with a phone number, so it cannot be adopted. A password account takes set-password instead.',
  'has-other-sign-in':
    'This account also signs in with Google, Apple or another provider, so it cannot be adopted.',
  'has-password': 'This account already has a password under another email address.',
};

export class PasswordAccountRejected extends taggedError('PasswordAccountRejected')<{
  reason: keyof typeof passwordAccountRejections;
}> {}

/**
 * The return type never lets the compiler treat the account as present after the checks in
 * vizezAccountAdoption.
 */
function reject(reason: PasswordAccountRejected['reason']): never {
  throw new PasswordAccountRejected({ reason });
}

export function passwordAccountChange(
  action: 'create' | 'set-password',
  emailState: string,
): 'create-account' | 'replace-password' {
  if (action === 'create')
    return emailState === 'unused' ? 'create-account' : reject('email-in-use');
  return emailState === 'password-account' ? 'replace-password' : reject('not-a-password-account');
}

export type AdoptionCandidate = {
  email: string;
  vizezSignIn: boolean;
  signIns: readonly ('password' | 'other')[];
};

export type AdoptionLookup = { account?: AdoptionCandidate; addressUsedByAnotherAccount: boolean };

/** Whether a phone account may be given an address and a password. Only listed ones are looked at. */
export async function vizezAccountAdoption(
  { userId, email }: { userId: string; email: string },
  adoptable: ReadonlySet<string>,
  lookUp: () => Promise<AdoptionLookup>,
): Promise<{ change: 'replace-password' | 'adopt-account'; account: AdoptionCandidate }> {
  if (!adoptable.has(userId)) reject('not-adoptable');
  const { account, addressUsedByAnotherAccount } = await lookUp();
  if (!account) reject('unknown-user');
  if (account.signIns.includes('other')) reject('has-other-sign-in');
  if (!account.vizezSignIn) reject('not-a-phone-account');
  // Adopting an account again under the same address just replaces its password. An account with a
  // password under another address is refused, so its address isn't swapped.
  if (account.signIns.includes('password')) {
    return account.email === email
      ? { change: 'replace-password', account }
      : reject('has-password');
  }
  if (addressUsedByAnotherAccount) reject('email-in-use');
  // The account must still have its placeholder address, or already have the requested one. The
  // second case lets an account with the address but no password be adopted.
  if (account.email !== email && !account.email.endsWith(vizezPlaceholderEmailSuffix))
    reject('not-a-phone-account');
  return { change: 'adopt-account', account };
}
