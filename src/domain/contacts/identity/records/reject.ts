import { ContactIdentityFailure, type ContactIdentityFailureReason } from './identityFailure';

export function reject(reason: ContactIdentityFailureReason): never {
  throw new ContactIdentityFailure({ reason });
}

/** A value that a sound state must hold. */
export function required<T>(value: T | undefined): T {
  return value === undefined ? reject('InvalidState') : value;
}
