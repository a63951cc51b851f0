// Only a service runs this, never the app.

import {
  normalizePasswordAccountEmail,
  passwordAccountEmailProblem,
} from './password-accounts/passwordAccountRequest';

/** The one address that alerts may go to. Every doubt gives none. */
export function ownerAlertEmail([user, ...others]: readonly {
  email?: unknown;
  emailVerified?: unknown;
}[]): string | null {
  if (others.length > 0 || user?.emailVerified !== true || typeof user.email !== 'string')
    return null;
  const email = normalizePasswordAccountEmail(user.email);
  return passwordAccountEmailProblem(email) ? null : email;
}
