import { failureMessage, taggedError } from '@/domain';

/** The purchase never left the device. */
export class NumberPurchaseNotSubmitted extends taggedError('NumberPurchaseNotSubmitted')<{
  message: string;
  cause: unknown;
}> {}

/** Runs a check that stands before a purchase. Whatever it fails with, nothing was sent. */
export function authorizeNumberPurchase(check: () => void): void {
  try {
    check();
  } catch (cause) {
    const message = failureMessage(cause, 'The order was not submitted.');
    throw new NumberPurchaseNotSubmitted({ message, cause });
  }
}

/**
 * Whether a purchase or another command may have taken effect although it failed. A time-out or a
 * fault of the service is no refusal, unless the service says that it started nothing.
 */
export function outcomeUnknown(failure: unknown): boolean {
  if (failure instanceof NumberPurchaseNotSubmitted) return false;
  const { status, unsent }: { status?: unknown; unsent?: unknown } = Object(failure);
  if (unsent === true) return false;
  return typeof status !== 'number' || status === 408 || status >= 500;
}
