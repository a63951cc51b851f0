import { taggedError } from '../../base/taggedError';

/** The one refusal of the limits and guards of an account. */
export class AccountLimitError extends taggedError('AccountLimitError')<{
  /** The HTTP status the refusal stands for. */
  status: number;
  code: string;
  /** One whole sentence for people. */
  message: string;
  /** The refused operation started nothing. */
  unsent: boolean;
}> {}

export function refuseUsage(status: number, code: string, message: string): never {
  throw new AccountLimitError({ status, code, message, unsent: true });
}
