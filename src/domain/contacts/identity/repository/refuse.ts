/*
 * Throws a ContactSourceFailure with the given reason; returning never lets callers narrow types
 * after it.
 */
import { ContactSourceFailure, type ContactSourceFailureReason } from './contactSourceFailure';

export function refuse(reason: ContactSourceFailureReason): never {
  throw new ContactSourceFailure({ reason });
}
