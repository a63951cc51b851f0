import { taggedError } from '../../../base/taggedError';

export type ContactIdentityFailureReason =
  | 'InvalidInput'
  | 'InvalidState'
  | 'WrongOwner'
  | 'WrongScope'
  | 'NotFound'
  | 'SourceConflict'
  | 'SourceRevisionConflict'
  | 'SourceUnavailable'
  | 'RevisionConflict'
  | 'CommandIdConflict';

export class ContactIdentityFailure extends taggedError('ContactIdentityFailure')<{
  reason: ContactIdentityFailureReason;
}> {}

export function reject(reason: ContactIdentityFailureReason): never {
  throw new ContactIdentityFailure({ reason });
}

/** A value that a sound state must hold. */
export function required<T>(value: T | undefined): T {
  return value === undefined ? reject('InvalidState') : value;
}
