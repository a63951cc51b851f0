/*
 * Gives the storage side of the contacts one tagged error: callers choose a reason that code can
 * tell apart, while the constructor sets the message itself.
 */
import { taggedError } from '../../../base/taggedError';

export type ContactSourceFailureReason =
  | 'Closed'
  | 'InvalidSnapshot'
  | 'InvalidState'
  | 'StaleGeneration'
  | 'StorageUnavailable';

/** Whatever went wrong, people read the same sentence. */
export class ContactSourceFailure extends taggedError('ContactSourceFailure')<{
  reason: ContactSourceFailureReason;
  message: string;
}> {
  constructor({ reason }: { reason: ContactSourceFailureReason }) {
    super({
      reason,
      message: 'Contact changes could not be saved on this device. Try again.',
    });
  }
}
