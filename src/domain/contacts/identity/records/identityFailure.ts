/*
 * Defines the error for contact identity operations, which carries one reason from a closed list
 * so that callers can tell cases apart.
 */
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
